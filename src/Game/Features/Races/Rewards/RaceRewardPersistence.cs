using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>Pays the rewards of the races, each line exactly once. The main save holds one record per line.</summary>
public static class RaceRewardPersistence
{
    public static RaceRewardRecord? CurrentRecord => GrantInProgress.Claim as RaceRewardRecord;

    public static bool IsApplying => CurrentRecord is not null;

    /// <summary>A payment broke off. Only a restart can finish it.</summary>
    public static bool HasInterruptedGrant(GameData? save) =>
        save?.RaceRewards is { } records && records.Exists(record => record is { Interrupted: true });

    /// <summary>Refuses a record that no race can have written.</summary>
    public static void Validate(RaceRewardRecord? record)
    {
        var sound = record is { RewardIndex: >= 0, Count: >= 1, HeartAmountTarget: >= 0 }
            && !string.IsNullOrWhiteSpace(record.RaceId)
            && !string.IsNullOrWhiteSpace(record.TransactionId)
            && RewardDataExtensions.TryGetRewardType(record.RewardType, out var type)
            && ClaimRules.IsTime(record.HeartEndTicks)
            && (record.HeartEndTicks != 0 || type != RaceRewardTypes.HEARTH_WITH_SECONDS);

        if (!sound)
            throw new InvalidDataException("Invalid race reward record.");
    }

    /// <summary>
    /// Pays all lines of a claim but its card packs, with one save before and one after. Lines paid before, unpayable ones and those held
    /// back from an old claim are skipped. Returns false, paying nothing, if something isn't ready; calling again later is safe.
    /// </summary>
    public static bool TryDeliver(RewardTransaction claim)
    {
        if (!RewardClaimGuard.CanDeliver)
            return false;

        var flow = new Flow();
        var lines = Enumerable.Range(0, claim.rewards.Count).Where(index => IsOwed(claim, index)).ToList();
        if (lines.Exists(index => IsHeart(claim.rewards[index])) && HeartController.Instance is not { IsReadyForRewards: true })
            return false;

        var records = PrepareAll(flow, claim, lines);
        if (records.Count > 0 && !flow.TryClaimAll(records))
        {
            if (SaveLoadController.Instance is { RequiresApplicationRestart: true })
                records.ForEach(static record => record.Interrupted = true);

            return false;
        }

        CloudBackupRuntime.RequestLiveOpsBackup();
        return true;
    }

    static bool IsHeart(RewardData line) => line.GetRewardType() is RaceRewardTypes.HEARTH or RaceRewardTypes.HEARTH_WITH_SECONDS;

    static bool IsOwed(RewardTransaction claim, int index) =>
        claim.rewards[index] is { count: > 0 } line && RewardDataExtensions.IsPayable(line.raceRewardType) && !line.GetRewardType().IsPack()
        && !LegacyRaceRewardReview.Holds(claim, index);

    /// <summary>The records that aren't paid yet. A prize can have several lines of hearts, each of which adds to those before it.</summary>
    static List<RaceRewardRecord> PrepareAll(Flow flow, RewardTransaction claim, List<int> lines)
    {
        List<RaceRewardRecord> unpaid = [];
        foreach (var index in lines)
        {
            var type = claim.rewards[index].GetRewardType().ToString();
            var record = flow.Find(claim, index) ?? Prepare(claim, index, unpaid.Where(earlier => earlier.RewardType == type).Sum(static earlier => earlier.Count));
            if (!record.Applied)
                unpaid.Add(record);
        }

        return unpaid;
    }

    /// <summary>Hearts are kept outside the main save, so the record holds their final values, which are safe to apply twice.</summary>
    /// <param name="before">The hearts, or their seconds, of the lines that are paid before this one.</param>
    static RaceRewardRecord Prepare(RewardTransaction claim, int index, int before)
    {
        var (line, hearts) = (claim.rewards[index], HeartController.Instance);
        var type = line.GetRewardType();
        return new RaceRewardRecord
        {
            RaceId = claim.raceId!,
            TransactionId = claim.transactionId!,
            RewardIndex = index,
            RewardType = type.ToString(),
            Count = line.count,
            HeartAmountTarget = type == RaceRewardTypes.HEARTH ? checked(hearts!.currentHeartAmount + before + line.count) : 0,
            HeartEndTicks = type == RaceRewardTypes.HEARTH_WITH_SECONDS
                ? hearts!.NativePurchaseHeartBaseEndTicks + ((long)before + line.count) * TimeSpan.TicksPerSecond
                : 0,
        };
    }

    sealed class Flow : ClaimFlow<RaceRewardRecord>
    {
        protected override ClaimLabels Labels => new("RaceRewardSave", "RaceRewardSave", "RaceRewardInterrupted", "[Race] Reward remains pending: ");

        protected override List<RaceRewardRecord> Records => GlobalVariables.GameData.RaceRewards ??= [];

        public RaceRewardRecord? Find(RewardTransaction claim, int index) => Records.Find(record =>
            record.RaceId == claim.raceId && record.TransactionId == claim.transactionId && record.RewardIndex == index);

        protected override bool IsSame(RaceRewardRecord a, RaceRewardRecord b) =>
            (a.RaceId, a.TransactionId, a.RewardIndex) == (b.RaceId, b.TransactionId, b.RewardIndex);

        protected override void Validate(RaceRewardRecord claim) => RaceRewardPersistence.Validate(claim);

        protected override ClaimPayment PaymentOf(RaceRewardRecord claim) => new(claim.DeliveryId, [claim.ToItem()])
        {
            HeartTarget = claim.HeartAmountTarget,
            EndlessHearts = new("races", claim.HeartEndTicks, claim.Count, HeartUtcState.RaceId(claim)),
        };
    }
}
