/*
 * Builds the registered offers hidden, in their given order, in a column hanging from the sheet's
 * bottom edge. Show then activates the first ones that can be shown and lifts the sheet from its
 * remembered rest position.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The offers below the no-more-moves panel's sheet, which moves up if they need more room.</summary>
sealed class StuckOfferArea
{
    const int MaxOffers = 2;
    const float Gap = 36;

    readonly SceneObject sheet;
    readonly List<StuckOffer> offers;
    readonly Vector2 restPosition;

    public StuckOfferArea(SceneObject sheet)
    {
        this.sheet = sheet;
        restPosition = sheet.Transform.AnchoredPosition;
        var column = Kit.Column(sheet, Gap);
        column.Add<LayoutElement>(static element => element.IgnoresLayout = true);
        column.Transform.SetAnchor(0.5f, 0);
        column.Transform.Pivot = new Vector2(0.5f, 1);
        column.Transform.AnchoredPosition = new Vector2(0, -Gap);
        offers = [.. (LevelPanelSlots.Instance?.StuckOffers ?? [])
            .OrderBy(static entry => entry.Order)
            .Select(entry => RewardPanelParts.BuildHidden(column, entry.Build))];
    }

    public void Show(bool isShown)
    {
        // Take stops asking CanShow once two are found, and nothing is asked when isShown is
        // false.
        var shown = offers.Where(offer => isShown && offer.CanShow).Take(MaxOffers).ToList();
        foreach (var offer in offers)
            offer.Object.SetActive(shown.Contains(offer));

        // Measured after activation, because an offer sets its own size only then.
        var height = shown.Sum(static offer => offer.Object.Transform.Height + Gap);
        // With a screen height of 1920 and two offers of 500, height is 1072 and Y at least 1072 +
        // 36 - 960 = 148; the sheet never sinks below its rest position.
        sheet.Transform.AnchoredPosition = restPosition with { Y = Math.Max(restPosition.Y, height + Gap - Screen.Height / 2) };
    }
}
