using static Quenmarsh.Vellacor.Endless.NoMoreMovesSpecialOfferCarousel.OfferPageType;
using Page = Quenmarsh.Vellacor.Endless.NoMoreMovesSpecialOfferCarousel.OfferPageType;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Which special offers are available, and the rules that choose at most two of them.</summary>
public readonly record struct SpecialOfferPages(bool HasLifeSaver, bool HasDrillOffer, bool HasSeasonPass)
{
    const int DrillOfferCompanionChance = 75;
    const int DrillOfferFirstChance = 20;
    const int SeasonPassFirstChance = 10;

    /// <summary>The segmented shop's rule: the life saver and one random companion, in random order.</summary>
    public (Page First, Page Second) RollSegmented()
    {
        if (!HasLifeSaver)
            return (None, None);

        if (!HasDrillOffer && !HasSeasonPass)
            return (LifeSaver, None);

        var companion = HasDrillOffer && (!HasSeasonPass || Roll(DrillOfferCompanionChance)) ? DrillOffer : SeasonPassLifesaver;
        return Roll(companion == DrillOffer ? DrillOfferFirstChance : SeasonPassFirstChance) ? (companion, LifeSaver) : (LifeSaver, companion);
    }

    /// <summary>The rule without the segmented shop.</summary>
    public (Page First, Page Second) ChooseLegacy(bool isDrillPrimary)
    {
        var lifeSaver = HasLifeSaver ? LifeSaver : None;
        if (!HasDrillOffer)
            return HasSeasonPass ? (SeasonPassLifesaver, lifeSaver) : (lifeSaver, None);

        var other = HasSeasonPass ? SeasonPassLifesaver : lifeSaver;
        return isDrillPrimary ? (DrillOffer, other) : (other, DrillOffer);
    }

    /// <summary>The rule without swiping: there is room for one offer.</summary>
    public (Page First, Page Second) ChooseSingle(bool isDrillPrimary)
    {
        if (HasDrillOffer && (isDrillPrimary || !HasLifeSaver))
            return (DrillOffer, None);

        return (HasLifeSaver ? LifeSaver : HasSeasonPass ? SeasonPassLifesaver : None, None);
    }

    static bool Roll(int percent) => Chance.Range(0, 100) < percent;
}
