/*
 * Shows the accepted coin value as a tinted ring and a coin seal. BuildLook creates the three
 * pictures that the other methods write to, so it has to run before them. SetState redraws ring
 * and seal and drops a running flash, while both feedback methods go through Flash, which fades
 * out a second ring.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A ring in the colour that the slot accepts, with that coin as a seal at its foot.</summary>
public sealed class ColoredSlotVisual : Component
{
    const float SealY = 172;
    const float SealRadius = 40;
    const float WrongMoveHoldSeconds = 0.18f;
    const float WrongMoveFadeSeconds = 0.08f;
    const float ColorChangeSeconds = 0.28f;

    WorldPicture ring = null!;
    WorldPicture flash = null!;
    WorldPicture seal = null!;

    /// <param name="vudoIndex">-1 hides the visual.</param>
    public void SetState(int vudoIndex)
    {
        Object.SetActive(vudoIndex >= 0);
        ring.Art = new SlotRingArt(CoinLook.Of(vudoIndex + 1).Color);
        seal.Art = new CoinArt(vudoIndex + 1, SealRadius);
        // The fade is stopped before the art is removed, so a flash for the previous colour does
        // not carry on.
        Tweens.KillOf(flash);
        flash.Art = null;
    }

    public void PlayColorChangeFeedback()
    {
        Flash(SKColors.White, 0, ColorChangeSeconds);
        Particles.PlayOnce(seal.Object, Effects.Sparkles).Order = BoardOrder.OverCoins;
    }

    public void PlayWrongMoveFeedback() => Flash(Palette.Red, WrongMoveHoldSeconds, WrongMoveFadeSeconds);

    protected override void BuildLook()
    {
        ring = Object.Add<WorldPicture>(static picture => picture.Order = BoardOrder.SlotCovers);
        flash = Object.AddChild("Flash").Add<WorldPicture>(static picture => picture.Order = BoardOrder.SlotCovers);
        seal = WorldPicture.Add(Object, new CoinArt(1, SealRadius), Camera.Area(0, SealY), "Seal");
        seal.Order = BoardOrder.SlotCounters;
    }

    void Flash(SKColor color, float holdSeconds, float fadeSeconds)
    {
        // An older fade left running would also dim the new flash and remove its art early.
        Tweens.KillOf(flash);
        (flash.Art, flash.Color) = (new SlotRingArt(color), SKColors.White);
        // A wrong move holds for 0.18 s and fades for 0.08 s, so its art goes after 0.26 s.
        flash.FadeTo(0, fadeSeconds).After(holdSeconds).OnComplete(() => flash.Art = null);
        seal.Pulse();
    }
}
