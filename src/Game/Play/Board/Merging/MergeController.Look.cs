/*
 * Prepares the art for presenting a new coin value. The rays are built once, hidden, and reused:
 * the Show sequence turns them on and off through Shine, while PaintNextCoin runs ahead of time on
 * events.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class MergeController
{
    WorldPicture rays;

    protected override void BuildLook()
    {
        rays = WorldPicture.Add(Object, new RaysArt(420, Palette.Glow, Strength: 0.8f), name: "Rays");
        rays.Order = BoardOrder.BehindNewCoin;
        rays.Object.SetActive(false);
    }

    /// <summary>Pre-renders the next value's coin, which any merge may show large.</summary>
    void PaintNextCoin(object? parameter)
    {
        // With 7 as the last opened number, this paints coin 8.
        var coin = new StandingCoinArt(GlobalVariables.CurrentLevelData.LastOpenedVudoNumber + 1, Front: true);
        Screen.PaintSoon(coin, rays.Art!);
        Screen.PaintLargeSoon(coin);
    }

    /// <summary>Rays turn behind the coin in the middle of the screen.</summary>
    void Shine(bool on)
    {
        // Stops a fade-out still running, whose completion would hide rays that were just shown
        // again.
        Tweens.KillOf(rays);
        if (!on)
        {
            rays.FadeTo(0, FadeSeconds).OnComplete(() => rays.Object.SetActive(false));
            return;
        }

        rays.Object.Transform.Position = Camera.Main!.ToWorld(Screen.Size / 2);
        rays.Object.Transform.Scale = Vector3.Zero;
        // An earlier fade-out left the rays transparent.
        rays.Color = SKColors.White;
        rays.Object.SetActive(true);
        rays.ScaleTo(1, 2 * FadeSeconds).With(Ease.OutBack);
        rays.TurnBy(new Vector3(0, 0, 40), 3).With(Ease.Linear);
        Tweens.Later(rays, FadeSeconds, () => Particles.PlayOnce(Object, Effects.Sparkles, rays.Object.Transform.Position).Order = BoardOrder.NewCoin);
    }
}
