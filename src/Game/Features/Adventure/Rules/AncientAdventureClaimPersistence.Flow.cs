using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.AncientAdventure;

/// <summary>
/// Preparing, paying and finishing a stage's reward. It is prepared as soon as the tiles have decided, and paid when the player takes it,
/// or at the next start.
/// </summary>
partial class AncientAdventureClaimPersistence
{
    static AncientAdventureSaveManager Save => AncientAdventureSaveManager.Instance!;

    static AncientAdventureSaveData Data => Save.CurrentData;

    static List<AncientAdventureClaim> Claims => GlobalVariables.GameData.AncientAdventureClaims ??= [];

    /// <summary>The ids of the rewards that the player hasn't taken.</summary>
    public static IReadOnlyCollection<string> PreparedIds => [.. Claims.Where(static claim => claim is { PreparedOnly: true, Applied: false }).Select(static claim => claim.Id)];

    /// <summary>The claim's stage is the one that the player is on.</summary>
    public static bool Matches(AncientAdventureClaim? claim, AncientAdventureSaveData? data) =>
        claim is not null && data is not null && claim.Id == Identity(data.LastEventDay, data.AnalyticsMissionID, data.CurrentStageIndex);

    /// <summary>Records the pending reward in the main save. Repeating the call gives the same claim; null if it can't be recorded now.</summary>
    public static AncientAdventureClaim? TryPrepare()
    {
        if (!RewardClaimGuard.CanDeliver || !Save.CanUseCatalog || Data is not { HasPendingReward: true, IsEventCompleted: false })
            return null;

        if (Claims.Find(static known => Matches(known, Data)) is { } prepared)
            return prepared;

        if (RewardClaimGuard.HasPendingClaim || !ClaimPayment.CanPay(new ItemReward(ItemName.money, Data.PendingRewardAmount)))
            return null;

        var claim = new AncientAdventureClaim
        {
            Id = Identity(Data.LastEventDay, Data.AnalyticsMissionID, Data.CurrentStageIndex),
            EventDay = Data.LastEventDay,
            MissionId = Data.AnalyticsMissionID,
            StageIndex = Data.CurrentStageIndex,
            StageCount = Data.StageRewardsClaimed.Count,
            Amount = Data.PendingRewardAmount,
            TileType = Data.PendingRewardTileType,
            PreparedOnly = true,
            MissionEventId = MissionGold.CaptureEventId(),
            GoldTargets = MissionGold.CaptureTargets(),
        };
        Validate(claim);
        Claims.Add(claim);
        if (new Flow().TryWrite(static () => SaveLoadController.Instance!.SaveRewardData("AncientRewardPrepared")))
            return claim;

        Claims.Remove(claim);
        return null;
    }

    /// <summary>Pays the pending reward. Returns the claim, or null if it can't be paid now.</summary>
    /// <param name="delay">Seconds until the gold lands on its counter.</param>
    public static AncientAdventureClaim? TryClaim(float delay) =>
        TryPrepare() is { } claim && new Flow { Delay = delay }.TryDeliver(claim) ? claim : null;

    /// <summary>Finishes interrupted payments. Returns false if one has to wait.</summary>
    /// <param name="completed">Called for each reward of the current stage, unless it was reported before.</param>
    /// <param name="preparedIds">Rewards to pay although the player hasn't taken them.</param>
    public static bool RecoverPending(Action<AncientAdventureClaim> completed, IReadOnlyCollection<string> preparedIds) =>
        RewardClaimGuard.CanDeliver && new Flow { PreparedIds = preparedIds, Completed = completed }.RecoverPending();

    /// <summary>Moves on to the next stage, or ends the day's event after the last one.</summary>
    static bool TryAdvance(AncientAdventureClaim claim)
    {
        var next = EventSnapshotJson.Copy(Data);
        next.StageRewardsClaimed[claim.StageIndex] = true;
        (next.HasPendingReward, next.PendingRewardAmount) = (false, 0);
        next.AnalyticsTotalGainedCurrency = (int)Math.Min(int.MaxValue, (long)next.AnalyticsTotalGainedCurrency + claim.Amount);
        if (claim.StageIndex + 1 == next.StageRewardsClaimed.Count)
        {
            next.IsEventCompleted = true;
        }
        else
        {
            (next.CurrentStreakCount, next.LastSeenStreak, next.AnalyticsStageAttempt, next.LastOfferRejectedUtcTicks) = (0, 0, 1, 0);
            next.CurrentStageIndex++;
        }

        return Save.TryReplaceData(next);
    }

    sealed class Flow : ClaimFlow<AncientAdventureClaim>
    {
        public float Delay { get; init; }

        public IReadOnlyCollection<string> PreparedIds { get; init; } = [];

        public Action<AncientAdventureClaim>? Completed { get; init; }

        protected override ClaimLabels Labels =>
            new("AncientRewardPrepared", "AncientRewardApplied", "AncientRewardInterrupted", "[AncientAdventure] Claim awaits restart: ");

        protected override List<AncientAdventureClaim> Records => Claims.FindAll(claim => !claim.PreparedOnly || PreparedIds.Contains(claim.Id));

        protected override bool IsSame(AncientAdventureClaim a, AncientAdventureClaim b) => a.Id == b.Id;

        /// <summary>The claim decides, also if the event's own record was damaged since: what is paid counts as paid.</summary>
        protected override void Validate(AncientAdventureClaim claim) => AncientAdventureClaimPersistence.Validate(claim);

        protected override ClaimPayment PaymentOf(AncientAdventureClaim claim) => new(claim.Id, [new(ItemName.money, claim.Amount)])
        {
            MissionEventId = claim.MissionEventId,
            GoldTargets = claim.GoldTargets,
            GoldDelay = Delay,
        };

        protected override void CountPaid(AncientAdventureClaim claim) => claim.PreparedOnly = false;

        protected override bool IsFinished(AncientAdventureClaim claim) => !Data.HasPendingReward || !Matches(claim, Data);

        protected override void OnRecovered(IReadOnlyList<AncientAdventureClaim> claims) =>
            RecoveredRewards.Show(claims.Select(static claim => new ItemReward(ItemName.money, claim.Amount)));

        protected override bool TryFinishAll(IReadOnlyList<AncientAdventureClaim> claims)
        {
            CloudBackupRuntime.RequestLiveOpsBackup();
            foreach (var claim in claims)
            {
                if (!TryAdvance(claim))
                    return false;

                if (UnseenClaims.Contains(claim.Id))
                    Completed?.Invoke(claim);
            }

            return true;
        }
    }
}
