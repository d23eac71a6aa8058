using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using MainSave = Quenmarsh.Vellacor.Endless.SaveLoadController;

namespace Quenmarsh.Calendar;

/// <summary>
/// Pays the gift boxes of the challenge calendar, each exactly once. A claim is prepared in the preferences and the main save, then
/// applied, then marked as presented.
/// </summary>
public static class CalendarClaimPersistence
{
    public const string InterruptedReason = "CalendarClaimInterrupted";

    const string PreparedReason = "CalendarClaimPrepared";

    /// <summary>The only cycle length that saves from before gift cycles can have had.</summary>
    const int LegacyCycleLength = 30;

    public static CalendarClaim? CurrentClaim => GrantInProgress.Claim as CalendarClaim;

    public static bool IsApplying => CurrentClaim is not null;

    static List<CalendarClaim> Claims => GlobalVariables.GameData.CalendarClaims ??= [];

    static SaveLoadController Calendar => SaveLoadController.Instance!;

    public static bool IsValid(CalendarClaim? claim) =>
        claim is { Milestone: > 0, Rewards: not null }
        && !string.IsNullOrWhiteSpace(claim.CycleId)
        && claim.Rewards.TrueForAll(gift => gift is { GiftCount: >= 0 } && Enum.IsDefined(gift.GiftType))
        && ClaimRules.AllPacks(claim.Packs)
        && ClaimRules.NoneNegative(claim.GoldTargets)
        && (claim.Applied || !claim.PresentationCompleted);

    /// <summary>Refuses a claim that this feature can't have written.</summary>
    public static void Validate(CalendarClaim? claim)
    {
        if (!IsValid(claim))
            throw new InvalidDataException("Invalid Calendar claim.");
    }

    /// <summary>The claim of a milestone in the current gift cycle, if it was prepared.</summary>
    public static CalendarClaim? Find(int milestone) => Claims.Find(claim => claim.Milestone == milestone && claim.CycleId == Calendar.GiftCycle);

    /// <summary>Makes sure that the save has a gift cycle. Returns true if claims may proceed; a full disk doesn't stop them.</summary>
    public static bool TryPrepareLegacyCycle()
    {
        if (MainSave.Instance is { RequiresApplicationRestart: true } || SaveLoadController.Instance is null)
            return false;
        if (Calendar.HasGiftCyclePreferences)
            return true;
        if (!MainSave.IsGameDataReady || GiftBoxController.Instance is not { } gifts)
            return false;
        if (Claims.Count > 0 || gifts.GiveReward4Level != LegacyCycleLength || Calendar.GetLevelCompleteCountForGift() < 0)
            return true;

        if (!RewardClaimGuard.CanDeliver)
            return false;

        // Nothing is paid here, so what the disk refuses goes out with the next save.
        if (!new Flow().TryWrite(() => StartLegacyCycle(gifts)))
            MainSave.Instance!.RequestGameDataSave();

        return MainSave.Instance is { RequiresApplicationRestart: false };
    }

    /// <summary>Finds or records the claim of a milestone in the current gift cycle. It pays nothing yet.</summary>
    public static bool TryPrepare(int milestone, IEnumerable<GiftData> rewards, [NotNullWhen(true)] out CalendarClaim? claim)
    {
        CalendarClaim? prepared = null;
        var isPrepared = RecoverPending() && new Flow().TryWrite(() => prepared = Find(milestone) ?? Record(milestone, rewards));
        claim = prepared;
        return isPrepared;
    }

    /// <summary>Restores a pending claim that the main save lost, and finishes every unfinished claim.</summary>
    public static bool RecoverPending() =>
        RewardClaimGuard.CanDeliver && SaveLoadController.Instance is not null && new Flow().TryWrite(RestorePendingClaim)
        && new Flow().FindPending().TrueForAll(TryClaim);

    /// <summary>Grants a prepared claim unless it was granted before, and finishes its book-keeping.</summary>
    public static bool TryClaim(CalendarClaim claim)
    {
        var flow = new Flow();
        if (!flow.TryDeliver(claim))
            return false;

        CloudBackupRuntime.RequestLiveOpsBackup();
        if (flow.Unseen.Count > 0)
            GiftBoxController.ReportRewards(claim.Rewards);

        return true;
    }

    /// <summary>Marks a granted claim as presented. Returns false while one of its packs is undelivered.</summary>
    public static bool CompletePresentation(CalendarClaim claim)
    {
        if (!RewardClaimGuard.CanDeliver || !claim.Applied || GetPendingPacks(claim, out _, out _))
            return false;

        if (claim.PresentationCompleted)
            return true;

        // If the disk refuses now, the next ordinary save writes it.
        claim.PresentationCompleted = true;
        return new Flow().TryWrite(static () => MainSave.Instance!.SaveRewardData("CalendarPresentationCompleted"));
    }

    /// <summary>The claim's packs that the collection hasn't received. Returns true if there are any.</summary>
    public static bool GetPendingPacks(CalendarClaim claim, out List<ItemName> packs, out List<string> deliveryIds)
    {
        var pending = Enumerable.Range(0, claim.Packs.Count)
            .Where(pack => The<IPackReceiver>()?.HasPackDelivery(claim.PackDeliveryId(pack)) != true).ToList();
        (packs, deliveryIds) = (pending.ConvertAll(pack => claim.Packs[pack]), pending.ConvertAll(claim.PackDeliveryId));
        return pending.Count > 0;
    }

    /// <summary>The milestones that such a save has passed were paid without a record; empty receipts keep them from being paid again.</summary>
    static void StartLegacyCycle(GiftBoxController gifts)
    {
        Calendar.PrepareLegacyGiftCycle(LegacyCycleLength);
        foreach (var milestone in gifts.Milestones.Where(static milestone => milestone <= Calendar.GetLevelCompleteCountForGift()))
            Claims.Add(new() { CycleId = Calendar.GiftCycle, Milestone = milestone, Applied = true, PresentationCompleted = true });

        if (Claims.Count > 0)
            MainSave.Instance!.SaveRewardData(PreparedReason);
        else
            SaveLoadController.SavePreferences();
    }

    static CalendarClaim Record(int milestone, IEnumerable<GiftData> rewards)
    {
        var claim = new CalendarClaim
        {
            CycleId = Calendar.GiftCycle,
            Milestone = milestone,
            FinalMilestone = milestone == GiftBoxController.Instance?.GiveReward4Level,
            Rewards = [.. rewards.Select(static gift => new GiftData(gift.GiftType, gift.GiftCount))],
            GoldTargets = MissionGold.CaptureTargets(),
            MissionEventId = MissionGold.CaptureEventId(),
        };
        Validate(claim);
        foreach (var pack in RewardsOf(claim).Where(static reward => reward.IsPack))
            claim.Packs.AddRange(Enumerable.Repeat(pack.Item, Math.Max(1, pack.Amount)));

        Calendar.SavePendingClaim(claim);
        Append(claim);
        return claim;
    }

    static void RestorePendingClaim()
    {
        if (Calendar.LoadPendingClaim() is { } pending && !Claims.Exists(claim => claim.DeliveryId == pending.DeliveryId))
            Append(pending);
    }

    /// <summary>If the save fails, the preferences still hold the claim, and the next recovery appends it.</summary>
    static void Append(CalendarClaim claim)
    {
        Claims.Add(claim);
        try
        {
            MainSave.Instance!.SaveRewardData(PreparedReason);
        }
        catch (Exception)
        {
            Claims.Remove(claim);
            throw;
        }
    }

    static bool EndsCurrentCycle(CalendarClaim claim) => claim.FinalMilestone && claim.CycleId == Calendar.GiftCycle;

    static bool IsFinished(CalendarClaim claim) => !EndsCurrentCycle(claim) && Calendar.LoadPendingClaim()?.DeliveryId != claim.DeliveryId;

    static List<ItemReward> RewardsOf(CalendarClaim claim) => claim.Rewards.ConvertAll(static gift => gift.ToReward());

    sealed class Flow : ClaimFlow<CalendarClaim>
    {
        protected override ClaimLabels Labels => new(PreparedReason, "CalendarClaimApplied", InterruptedReason, "[Calendar] Claim awaits restart: ");

        protected override List<CalendarClaim> Records => Claims;

        protected override bool IsSame(CalendarClaim a, CalendarClaim b) => a.DeliveryId == b.DeliveryId;

        protected override void Validate(CalendarClaim claim) => CalendarClaimPersistence.Validate(claim);

        protected override bool IsFinished(CalendarClaim claim) => CalendarClaimPersistence.IsFinished(claim);

        /// <summary>Gold and boosters. The presentation hands out the packs, and nothing takes a skipped ad.</summary>
        protected override ClaimPayment PaymentOf(CalendarClaim claim) =>
            new(claim.DeliveryId, RewardsOf(claim).FindAll(static reward => reward.Product is not null))
            {
                MissionEventId = claim.MissionEventId,
                GoldTargets = claim.GoldTargets,
            };

        protected override void Finish(CalendarClaim claim)
        {
            if (EndsCurrentCycle(claim))
                Calendar.ResetGiftData();

            Calendar.ClearPendingClaim(claim.DeliveryId);
        }
    }
}
