/*
 * Lists saves that show the offer at chosen steps. Show opens the panel, while the button exhibits
 * pass an empty action and leave it closed; both go through Prepare.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.RollingOffer;

/// <summary>The rolling offer's page in the gallery, in both layouts and segments.</summary>
public sealed class RollingOfferExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Show("rolling-offer", layout: 1, step: 2),
        Show("rolling-offer-gold", layout: 0, step: 2),
        Show("rolling-offer-high", layout: 1, step: 3, RollingOfferSegmentType.High),
        Show("rolling-offer-gold-high", layout: 0, step: 3, RollingOfferSegmentType.High),
        Show("rolling-offer-end", layout: 1, step: 26),
        Show("rolling-offer-gold-end", layout: 0, step: 48),
        Prepare("rolling-offer-button", layout: 1, step: 12, RollingOfferSegmentType.Low, static () => { }),
        Prepare("rolling-offer-button-high", layout: 0, step: 30, RollingOfferSegmentType.High, static () => { }),
    ];

    /// <summary>
    /// The panel opens only when the exhibit runs, after Prepare has set the player's state.
    /// </summary>
    static Exhibit Show(string name, int layout, int step, RollingOfferSegmentType segment = RollingOfferSegmentType.Low) =>
        Prepare(name, layout, step, segment, static () => RollingOfferPanel.Instance!.ChangeActivation(true));

    /// <summary>
    /// The layout arrives through a served setup whose sequence has just that entry, as "[1]" for
    /// layout 1. Segment and step are written straight to the player.
    /// </summary>
    static Exhibit Prepare(string name, int layout, int step, RollingOfferSegmentType segment, Action show) => Exhibit.InGame(
        name, new PreparedSave(45, "Monday 15:00").Serve("RollingOfferSetup", $$"""{ "layout_sequence": [{{layout}}] }"""), () =>
        {
            var player = GlobalVariables.GameData.Player;
            // Comes before the assignment below, so that the exhibit's segment and step replace
            // whatever the refresh leaves there.
            RollingOfferManager.Instance!.RefreshPeriod();
            (player.RollingOfferLockedSegmentType, player.RollingOfferCurrentStep) = ((int)segment, step);
            show();
        });
}
