/*
 * Turns requests for rewards into stored claims and pays them. TryClaimSteps is the main path: it
 * checks the season, finishes older claims, drops steps already claimed, refuses unreached ones,
 * and lets Prepare fix the final values before Flow pays the whole batch. TryClaimBonusBank takes
 * the same path with a single request, and RecoverPending runs only the recovery. Flow tells the
 * general ClaimFlow where the records are, when a claim is finished and what it pays. The records
 * are part of the game data, so they outlast the call that made them.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>Preparing, paying and finishing claims.</summary>
partial class SeasonPassClaimPersistence
{
    const string HeartOwner = "season-pass";

    /// <summary>The running season's id; null without one.</summary>
    public static string? CurrentCycleId => SeasonPassSaveManager.Instance?.Data.CycleId;

    /// <summary>A claim can be opened now.</summary>
    public static bool CanDeliver =>
        RewardClaimGuard.CanDeliver && !RewardClaimGuard.BlocksOtherGrants && SeasonPassSaveManager.Instance is { CanSave: true };

    /// <summary>
    /// Needs the save manager. The callers here check CanDeliver or the instance before they get
    /// this far.
    /// </summary>
    static SeasonPassSaveData Season => SeasonPassSaveManager.Instance!.Data;

    /// <summary>
    /// Creates the list on first use, so the game data must be loaded.
    /// </summary>
    static List<SeasonPassClaim> Claims => GlobalVariables.GameData.SeasonPassClaims ??= [];

    /// <summary>
    /// Finished claims count too while they are in the list. Unlike Claims, this accepts missing
    /// game data and creates nothing.
    /// </summary>
    public static bool HasClaims(string cycleId) => GlobalVariables.GameData?.SeasonPassClaims?.Exists(claim => claim.CycleId == cycleId) == true;

    /// <summary>Pays steps with one save before and one after: all of them or none. Steps that are claimed already are skipped.</summary>
    /// <param name="expectedCycleId">The season that the player sees; another one refuses.</param>
    /// <param name="claims">What this call has paid.</param>
    public static bool TryClaimSteps(string? expectedCycleId, IEnumerable<SeasonPassClaimRequest> requests, out List<SeasonPassClaim> claims)
    {
        claims = [];
        if (expectedCycleId is null || expectedCycleId != CurrentCycleId || !CanDeliver || !new Flow().RecoverPending())
            return false;

        // Filtered only after the recovery above, because finishing an older claim can mark its
        // step as claimed. The bank has no such mark and is left to IsReached.
        var due = requests.Where(static request => request.StepIndex == SeasonPassClaim.BonusBank || !Season.IsClaimed(request.StepIndex, request.IsPaidTrack)).ToList();
        // A single unreached request refuses the whole batch, before anything is prepared or paid.
        if (!due.TrueForAll(IsReached))
            return false;

        // Shared by the whole batch, so each claim's heart target builds on the one before it.
        var hearts = new HeartTotals();
        List<SeasonPassClaim> prepared = [.. due.Select(request => Prepare(expectedCycleId, request, hearts))];
        // If every requested step was claimed already, nothing is paid and the result is still
        // true, with an empty list.
        if (prepared.Count > 0 && !new Flow().TryClaimAll(prepared))
            return false;

        claims = prepared;
        return true;
    }

    /// <summary>Pays the gold in the bonus bank, which closes the season.</summary>
    public static bool TryClaimBonusBank(string? expectedCycleId, out SeasonPassClaim? claim)
    {
        // Without a save manager the amount is 0, and the call refuses because there is no current
        // season. The claim is null whenever this returns false.
        var isPaid = TryClaimSteps(expectedCycleId, [SeasonPassClaimRequest.ForBank(SeasonPassSaveManager.Instance?.Data.BonusBankMoney ?? 0)], out var claims);
        claim = claims.FirstOrDefault();
        return isPaid;
    }

    /// <summary>Finishes what an interrupted claim left open. Returns true if nothing is left.</summary>
    public static bool RecoverPending() =>
        RewardClaimGuard.CanDeliver && SeasonPassSaveManager.Instance is not null && (Claims.Count == 0 || new Flow().RecoverPending());

    /// <summary>
    /// Season.StepIndex is the first step not yet reached: at 5, steps 0 to 4 can be claimed. The
    /// paid track also needs the golden pass. The bank needs the pass and some gold, and must be
    /// requested as the free track. A layout that requires review blocks them all.
    /// </summary>
    static bool IsReached(SeasonPassClaimRequest request) =>
        !Season.RewardLayoutRequiresReview
        && (request.StepIndex == SeasonPassClaim.BonusBank
            ? Season is { IsVip: true, BonusBankMoney: > 0 } && !request.IsPaidTrack
            : request.StepIndex >= 0 && request.StepIndex < Season.StepIndex && (Season.IsVip || !request.IsPaidTrack));

    /// <summary>Hearts are kept outside the main save, so a claim holds their final values, which are safe to apply twice.</summary>
    static SeasonPassClaim Prepare(string cycleId, SeasonPassClaimRequest request, HeartTotals hearts)
    {
        // Mission gold and hearts are fixed now and stored with the claim, so a payment after a
        // restart uses these values and not those of that later moment.
        var claim = SeasonPassClaim.Of(cycleId, request);
        (claim.MissionEventId, claim.GoldTargets) = (MissionGold.CaptureEventId(), MissionGold.CaptureTargets());
        foreach (var reward in request.Rewards)
        {
            if (reward.Item == ItemName.heart_with_second)
                claim.HeartEndTicks = hearts.AddSeconds(reward.Amount);
            else if (reward.Item == ItemName.heart)
                claim.HeartCountTarget = hearts.AddHearts(reward.Amount);
        }

        return claim;
    }

    /// <summary>The hearts after all claims prepared so far.</summary>
    sealed class HeartTotals
    {
        /// <summary>
        /// 0 here and -1 below mean that the player's hearts have not been read yet. The first
        /// reward of a kind reads them, later ones add to the total.
        /// </summary>
        long endTicks;
        int count = -1;

        public long AddSeconds(int seconds)
        {
            endTicks = endTicks == 0 ? HeartController.Instance!.NativePurchaseHeartBaseEndTicks : endTicks;
            // Rewards of 1800 and 3600 seconds in one batch give ends 30 and 90 minutes after the
            // base. The cap keeps the result a valid date.
            return endTicks = Math.Min(DateTime.MaxValue.Ticks, endTicks + (seconds * TimeSpan.TicksPerSecond));
        }

        public int AddHearts(int hearts)
        {
            var owner = HeartController.Instance!;
            count = count < 0 ? owner.currentHeartAmount : count;
            // Fills up to the maximum but never takes hearts away: with a maximum of 5, 4 plus 3
            // gives 5, while 7 plus 1 stays at 7. The sum is a long so that it cannot overflow
            // before the cap.
            return count = (int)Math.Min((long)count + hearts, Math.Max(count, owner.GetMaxHeartAmount()));
        }
    }

    sealed class Flow : ClaimFlow<SeasonPassClaim>
    {
        protected override ClaimLabels Labels =>
            new("SeasonPassClaimsPrepared", "SeasonPassClaimsApplied", "SeasonPassClaimInterrupted", "[SeasonPass] Claim awaits restart: ");

        protected override List<SeasonPassClaim> Records => Claims;

        /// <summary>
        /// The player sees the recovered rewards at once, but the packs are not opened at this
        /// moment.
        /// </summary>
        protected override void OnRecovered(IReadOnlyList<SeasonPassClaim> claims)
        {
            RecoveredRewards.Show(claims.SelectMany(static claim => claim.Rewards).Select(static reward => reward.ToReward()));
            SeasonPassRewardController.Instance?.PresentClaims(claims, opensPacksNow: false);
        }

        /// <summary>
        /// Step, track and season identify a claim; its amounts are not compared.
        /// </summary>
        protected override bool IsSame(SeasonPassClaim a, SeasonPassClaim b) =>
            a.StepIndex == b.StepIndex && a.IsPaidTrack == b.IsPaidTrack && a.CycleId == b.CycleId;

        protected override void Validate(SeasonPassClaim claim) => SeasonPassClaimPersistence.Validate(claim);

        /// <summary>The claims of earlier seasons are only kept as receipts.</summary>
        protected override bool IsFinished(SeasonPassClaim claim) =>
            claim.CycleId != CurrentCycleId
            || (claim.StepIndex == SeasonPassClaim.BonusBank
                ? Season is { BonusBankMoney: 0, IsVip: false, CurrentState: SeasonPassState.Disable }
                : Season.IsClaimed(claim.StepIndex, claim.IsPaidTrack));

        protected override bool TryFinishAll(IReadOnlyList<SeasonPassClaim> claims) => SeasonPassSaveManager.Instance!.TryCompleteClaims(claims);

        /// <summary><see cref="SeasonPassRewardController"/> opens the packs.</summary>
        protected override ClaimPayment PaymentOf(SeasonPassClaim claim)
        {
            // All values come from the stored claim, so paying it again names the same delivery id
            // and the same targets.
            var rewards = claim.Rewards.ConvertAll(static reward => reward.ToReward());
            return new(claim.DeliveryId, rewards)
            {
                MissionEventId = claim.MissionEventId,
                GoldTargets = claim.GoldTargets,
                HeartTarget = claim.HeartCountTarget,
                EndlessHearts = new(HeartOwner, claim.HeartEndTicks, ItemReward.HeartSecondsOf(rewards)),
            };
        }
    }
}
