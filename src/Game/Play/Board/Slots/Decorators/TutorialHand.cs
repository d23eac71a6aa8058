/*
 * Draws a pointing finger above the coins and, whenever it is activated, scales it to 0.85 and
 * back until it is hidden.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>A hand that taps where the player should.</summary>
public sealed class TutorialHand : Component
{
    protected override void BuildLook() =>
        WorldPicture.Add(Object, new IconArt(Icon.PointingFinger, 130), Camera.Area(30, 196)).Order = BoardOrder.OverCoins;

    protected override void WhenActive() =>
        Object.Children[0].ScaleTo(0.85f, 0.45f).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden();
}
