using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Preparing, paying and finishing a claim.</summary>
partial class DailyBonusClaimPersistence
{
    const string HeartOwner = "daily-rewards";

    public static readonly TimeSpan HourlyWait = TimeSpan.FromHours(1);

    static DailyBonusController? Controller => DailyBonusController.Instance;

    static List<DailyBonusClaim> Claims => GlobalVariables.GameData.DailyBonusClaims ??= [];

    /// <summary>Records and delivers one claim. Refusals are silent and record nothing.</summary>
    /// <param name="bonusIndex">0 for the hourly reward.</param>
    /// <param name="dayTicks">Midnight of the claim day.</param>
    /// <param name="claim">The new record, if one was made.</param>
    public static bool TryClaim(int bonusIndex, DailyBonusRewardType type, int amount, long dayTicks, [NotNullWhen(true)] out DailyBonusClaim? claim)
    {
        claim = null;
        var isDay = dayTicks > 0 && dayTicks <= CloudEventClock.Today.Ticks && dayTicks % TimeSpan.TicksPerDay == 0;
        if (bonusIndex < 0 || amount < 0 || !Enum.IsDefined(type) || !isDay || !RecoverPending() || !IsNext(bonusIndex, dayTicks)
            || !OwnersReady(type, amount) || HeartEndOf(type, amount) is not { } heartEnd)
            return false;

        var created = new DailyBonusClaim
        {
            Id = bonusIndex == 0 ? $"daily:hourly:{Guid.NewGuid():N}" : string.Create(CultureInfo.InvariantCulture, $"daily:{dayTicks}:{bonusIndex}"),
            DayTicks = dayTicks,
            BonusIndex = bonusIndex,
            RewardType = type,
            Amount = amount,
            TimerEndTicks = bonusIndex == 0 ? (CloudEventClock.Now + HourlyWait).Ticks : 0,
            HeartEndTicks = heartEnd,
            MissionEventId = MissionGold.CaptureEventId(),
            GoldTargets = MissionGold.CaptureTargets(),
        };
        var isDelivered = new Flow().TryClaim(created);
        claim = Claims.Contains(created) ? created : null;
        return isDelivered && claim is not null;
    }

    public static bool TryDeliver(DailyBonusClaim claim) => new Flow().TryDeliver(claim);

    /// <summary>Finishes every claim that isn't done. Returns true if none is left.</summary>
    public static bool RecoverPending() => Controller is not null && new Flow().RecoverPending();

    public static bool OwnersReady(DailyBonusRewardType type, int amount) =>
        ClaimPayment.CanPay(new DailyRewardBonus(type, amount).ToReward());

    /// <summary>True if the preferences show the claim's effect, or it no longer has one.</summary>
    public static bool FeatureCompleted(DailyBonusClaim claim)
    {
        if (Controller is not { } controller || claim.DayTicks != controller.ClaimDayTicks)
            return true;

        if (claim.BonusIndex > 0)
            return controller.GetCurrentBonusIndex() >= claim.BonusIndex;

        // A longer wait comes from a wrong clock, and is over. The stored text keeps whole seconds only.
        var wait = claim.TimerEndTicks - CloudEventClock.Now.Ticks;
        return wait <= 0 || wait > HourlyWait.Ticks
            || (controller.IsTimerActive && controller.GetDate(DailyBonusController.TimerEndKey)?.Ticks >= claim.TimerEndTicks - TimeSpan.TicksPerSecond);
    }

    /// <summary>The highest linked bonus paid for a day; above 0 for the current day only if the clock came back to it.</summary>
    internal static int HighestBonusIndexOf(long dayTicks) =>
        Claims.Where(claim => claim.Applied && claim.DayTicks == dayTicks).Select(static claim => claim.BonusIndex).DefaultIfEmpty().Max();

    /// <summary>A linked bonus of an earlier day, whose ad ran over midnight, isn't compared with today's index.</summary>
    static bool IsNext(int bonusIndex, long dayTicks) => bonusIndex == 0
        ? !Controller!.IsTimerActive
        : dayTicks != Controller!.ClaimDayTicks || bonusIndex == Controller.GetCurrentBonusIndex() + 1;

    /// <summary>0 if the claim pays no hearts; null if their end can't be represented.</summary>
    static long? HeartEndOf(DailyBonusRewardType type, int seconds)
    {
        if (type != DailyBonusRewardType.Hearts || seconds == 0)
            return 0;

        var end = HeartController.Instance!.NativePurchaseHeartBaseEndTicks + seconds * TimeSpan.TicksPerSecond;
        return ClaimRules.IsTime(end) ? end : null;
    }

    sealed class Flow : ClaimFlow<DailyBonusClaim>
    {
        protected override ClaimLabels Labels =>
            new("DailyBonusPrepared", "DailyBonusApplied", "DailyBonusInterrupted", "[DailyBonus] Claim awaits restart: ");

        protected override List<DailyBonusClaim> Records => Claims;

        protected override bool IsSame(DailyBonusClaim a, DailyBonusClaim b) => a.Id == b.Id;

        protected override void Validate(DailyBonusClaim claim) => DailyBonusClaimPersistence.Validate(claim);

        protected override void OnRecovered(IReadOnlyList<DailyBonusClaim> claims)
        {
            RecoveredRewards.Show(claims.Select(static claim => claim.ToReward()));
            foreach (var claim in claims)
                Controller!.SendClaimEvents(claim);
        }

        protected override bool IsFinished(DailyBonusClaim claim) => FeatureCompleted(claim);

        protected override void Finish(DailyBonusClaim claim) => Controller!.CompleteClaim(claim);

        protected override ClaimPayment PaymentOf(DailyBonusClaim claim) => new(claim.Id, [claim.ToReward()])
        {
            MissionEventId = claim.MissionEventId,
            GoldTargets = claim.GoldTargets,
            EndlessHearts = new(HeartOwner, claim.HeartEndTicks, claim.Amount),
        };

        protected override void CountPaid(DailyBonusClaim claim)
        {
            var player = GlobalVariables.GameData.Player;
            player.DailyRewardTotal++;
            if (claim.DayTicks == Controller?.ClaimDayTicks)
                player.DailyRewardLevel++;
        }
    }
}
