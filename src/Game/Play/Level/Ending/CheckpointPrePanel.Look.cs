/*
 * Creates the layers of the celebration and moves the new coin from its slot to the prize
 * position. The dimming fills the screen and doubles as the button behind OnTapped. The other part
 * picks the coin's picture and calls RiseFrom only if it found the coin on the board.
 */
using Scripts.Utility;

namespace Quenmarsh.Vellacor.Endless;

partial class CheckpointPrePanel
{
    /// <summary>The height at which the reward panel shows the same coin.</summary>
    internal const float PrizePlace = 440;

    /// <summary>
    /// Half of it also delays the glow.
    /// </summary>
    const float RisingSeconds = 0.5f;
    /// <summary>
    /// Size at which the coin starts its rise, relative to its full size here.
    /// </summary>
    const float ScaleOnBoard = 0.47f;

    SceneObject light;
    Picture coin;
    Particles fireworks;
    CurvedTypewriterText praise;

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this, outSeconds: 0.06f);
        var dimming = Picture.Add(Object, new DimmingArt(DimmingArt.UnderRays), "Dimming").Object;
        dimming.Transform.Fill();
        dimming.Add<Button>(button => button.Clicked = OnTapped);
        light = Object.AddChild("Light");
        light.Transform.AnchoredPosition = new Vector2(0, PrizePlace);
        Kit.PrizeGlow(light);
        fireworks = Fireworks.Add(Object);
        fireworks.Object.Add<UnclippedContent>();
        foreach (var star in fireworks.Object.AllInChildren<Particles>())
            star.PlaysWhenShown = true;

        // A first picture only; ShowNewestCoin sets the real art and size.
        coin = Kit.Picture(Object, RingedCoinArt.Prize(1));
        coin.Object.Transform.AnchoredPosition = new Vector2(0, PrizePlace);
        var label = Label.Add(Object, "", ButtonArt.Text(170, Palette.Orange), "Praise");
        (label.Wraps, label.SmallestSize, label.Object.Transform.Width) = (false, 100, 980);
        praise = label.Object.Add<CurvedTypewriterText>();
        Kit.Confetti(Object, seconds: 1);
    }

    /// <summary>The glow grows as the coin reaches it.</summary>
    void RiseFrom(VudoBase made)
    {
        // Starting values come before the motions. The glow begins after 0.25 seconds, halfway
        // through the coin's rise.
        light.Transform.Scale = Vector3.Zero;
        light.ScaleTo(1, RisingSeconds).With(Ease.OutBack, Motions.Overshoot).After(RisingSeconds / 2).UntilTap();
        coin.Object.Transform.AnchoredPosition = this.FromScreen(made.OnScreen());
        coin.Object.Transform.Scale = new Vector3(ScaleOnBoard);
        coin.SlideTo(new Vector2(0, PrizePlace), RisingSeconds).With(Ease.InOutSine).UntilTap();
        coin.ScaleTo(1, RisingSeconds).With(Ease.OutBack, Motions.Overshoot).UntilTap();
    }
}
