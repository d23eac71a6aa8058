/*
 * Plays the rolling offer, a chain of free and paid steps, for the wrong-clock tests. Begin
 * remembers the period it played in, and PlayOnWrongClock keeps apart the gold earned in any other
 * period. Finish subtracts that gold, so its text can match a game in which the clock was never
 * wrong. Begin has to run first, as it sets both fields.
 */
using Quenmarsh.RollingOffer;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Clock;

public sealed class RollingOfferOnWrongClock : EventOnWrongClock
{
    /// <summary>
    /// Start of the period in which Begin played, in UTC ticks; a different saved value means
    /// another week's offer.
    /// </summary>
    long period;

    /// <summary>What the free steps of another week have paid, which is that week's.</summary>
    int goldOfOtherWeeks;

    public override PreparedSave Player => new(45, "Tuesday 12:00", Gold: 100);

    static RollingOfferManager Offer => RollingOfferManager.Instance!;

    static int Gold => GetSetPlayerDataValues.GetMoney();

    static PlayerData Saved => GlobalVariables.GameData.Player;

    public override void Begin(PlayedLevel level)
    {
        (period, goldOfOtherWeeks) = (Saved.RollingOfferLockedPeriodStartUtcTicks, 0);
        ClaimFreeSteps();
        level.Buy(IAPProductType.rolling_offer_gold_treasure_1);
        level.Advance(0.1f);
        IAPSuccessUI.Instance!.OnClickCloseButton();
        // The free steps and the one purchase must lead to index 4, or the later steps would start
        // from another place.
        Assert.Equal(4, Offer.CurrentClaimIndex);
    }

    public override void PlayOnWrongClock(PlayedLevel level)
    {
        var before = Gold;
        ClaimFreeSteps();
        // The period is compared after claiming. If it differs and gold went from 100 to 150, 50
        // is added here and taken off again in Finish.
        if (Saved.RollingOfferLockedPeriodStartUtcTicks != period)
            goldOfOtherWeeks += Gold - before;
    }

    public override string Finish(PlayedLevel level)
    {
        ClaimFreeSteps();
        return $"{Offer.Config.ActiveLayoutType} {Offer.Config.ActiveSegmentType}, step {Offer.CurrentClaimIndex}, {Offer.GetRemainingTime():d\\.hh} left, "
            + $"high chain next {Saved.RollingOfferHighSegmentUnlocked}, {Gold - goldOfOtherWeeks} gold";
    }

    static void ClaimFreeSteps()
    {
        // The loop stops at a paid step, at the end of the chain or when the offer is unavailable,
        // and each claim must succeed.
        while (Offer.IsAvailable() && Offer.CurrentStep is { IsFree: true })
            Assert.True(Offer.ClaimCurrentStep(Offer.CurrentClaimIndex));
    }
}
