/*
 * Builds the stage scene and moves its ring of hats along an ellipse. BuildLook stacks the
 * backdrop, hats, rabbit and curtains, and PlaceHats sets the whole ring from one number, the
 * share of a round. WhenActive runs that number from 0 to 1 over and over until hidden.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The stage of the hat rush's pages, on which hats circle the rabbit.</summary>
public sealed class MagicShow : Component
{
    const float RabbitLength = 520;
    const float HatLength = 124;
    const float RoundSeconds = 36;
    const float MaxHatTilt = 30;

    static readonly Vector2 orbitCentre = new(540, 410);
    static readonly Vector2 orbitRadius = new(315, 150);
    static readonly SKColor[] hatColors = [Palette.Green, Palette.Orange, Palette.Blue, Palette.Red, Palette.Pink, Palette.Teal];

    readonly List<Picture> hats = [];

    Picture rabbit = null!;

    public bool IsWorried
    {
        // Swaps the whole picture, so it needs the rabbit that BuildLook creates.
        set => rabbit.Art = new MagicRabbitArt(RabbitLength, value);
    }

    protected override void BuildLook()
    {
        Object.Transform.Fill();
        Kit.Surround(Object, HatRushColors.Curtain);
        Picture.Add(Object, new MagicStageArt(), "Stage").Object.Transform.Fill();
        foreach (var color in hatColors)
        {
            hats.Add(Kit.Picture(Object, new HatArt(HatLength, color, Palette.Gold.Light(0.2f))).CentredAt(0, 0));
            hats[^1].IsDrifting = true;
        }

        // Added after the hats and before the curtains, so that the hats pass behind the rabbit.
        rabbit = Kit.Picture(Object, new MagicRabbitArt(RabbitLength)).CentredAt(Screen.Width / 2, 475);
        Kit.Picture(Object, new StageCurtainsArt()).At(0, 0);
        // The hats were all created at 0, 0; this spreads them out before the tween first runs.
        PlaceHats(0);
    }

    /// <summary>
    /// Shares 0 and 1 give the same places, so with a linear ease the loop has no visible seam.
    /// </summary>
    protected override void WhenActive() => Tweens.Value(this, 0, 1, RoundSeconds, PlaceHats).With(Ease.Linear).Forever().UntilHidden();

    void PlaceHats(float round)
    {
        for (var i = 0; i < hats.Count; i++)
        {
            // Six hats stand 60 degrees apart; the half step puts the first at -30 degrees when
            // the round starts.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (round + (i - 0.5f) / hats.Count));
            var hat = hats[i].Object.Transform;
            // Anchored positions count upwards, so the centre's distance from the top is
            // subtracted. The first hat starts at about 813, -485.
            hat.AnchoredPosition = new Vector2(orbitCentre.X + orbitRadius.X * cos, orbitRadius.Y * sin - orbitCentre.Y);
            // The tilt is 30 degrees at the far sides and none at the top and bottom of the
            // ellipse.
            hat.Angles = new Vector3(0, 0, -MaxHatTilt * cos);
        }
    }
}
