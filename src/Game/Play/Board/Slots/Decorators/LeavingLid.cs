/*
 * Covers a newly opened slot with a lid and padlock and takes both off in one tween row. TakeOff
 * builds the two objects and starts the row, which rattles the padlock, releases it through
 * SpringOff, slides the lid by raising share through Show, and ends with the light effects. Draw
 * turns share into the lid's offset.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The unlock animation: the padlock rattles and drops, and the lid slides away. The slot
/// is usable immediately; the next tap completes the animation.
/// </summary>
public sealed class LeavingLid : WorldVisual
{
    const float RattleSeconds = 0.28f;
    const float SlideSeconds = 0.2f;
    const float LockSeconds = 0.55f;

    static readonly SlotArt art = new(SlotLook.Lid);
    static readonly ParticleEffect light = Effects.Twinkling with { Rate = 30, Duration = 0.3f };
    /// <summary>
    /// Lock counts from the slot's top edge, while the object's origin is the slot's middle, so
    /// half the height is taken off.
    /// </summary>
    static readonly Vector3 lockPosition = Camera.Area(0, SlotPlan.Lock - SlotPlan.Height / 2);

    readonly SKRoundRect hollow = new(SKRect.Create(SlotPlan.Width, SlotPlan.Height), SlotPlan.Radius);

    /// <summary>How much of the slot is free, from 0 to 1.</summary>
    float share;

    /// <param name="isUnlocked">The padlock hung open already.</param>
    public static void TakeOff(SlotOpened slot, bool isUnlocked)
    {
        // Order -10 + 1 = -9 lies above the slot but below coins at 0, so coins placed during the
        // slide cover the lid.
        var lid = slot.Object.AddChild("Lid").Add<LeavingLid>(lid => lid.Order = BoardOrder.Slots + 1);
        var padlock = WorldPicture.Add(lid.Object, LockArt(isUnlocked), lockPosition, "Padlock");
        padlock.Order = BoardOrder.OverCoins;
        new TweenRow(lid)
            .Append(padlock.PunchAngles(new Vector3(0, 0, 14), RattleSeconds, vibrations: 8))
            .Call(() => SpringOff(padlock, slot))
            .Append(Tweens.Value(lid, 0, 1, SlideSeconds, lid.Show).With(Ease.InQuad))
            .Call(() => PlayOpenedEffects(slot))
            .UntilTap()
            .OnKill(lid.Object.Destroy);
    }

    protected override void Draw(Pen pen)
    {
        var canvas = pen.Canvas;
        canvas.Save();
        canvas.Translate(-SlotPlan.Width / 2, -SlotPlan.Height / 2);
        // Clipping starts with the slide, so the lid vanishes at the slot's upper edge instead of
        // passing over the board.
        if (share > 0)
            canvas.ClipRoundRect(hollow, SKClipOperation.Intersect, antialias: true);

        pen.Draw(art, 0, -share * SlotPlan.Height);
        canvas.Restore();
    }

    static IconArt LockArt(bool isOpen) => new(isOpen ? Icon.OpenLock : Icon.Lock, SlotPlan.LockLength, 0.35f);

    /// <summary>The padlock falls over the board and fades out.</summary>
    static void SpringOff(WorldPicture padlock, SlotOpened slot)
    {
        padlock.Art = LockArt(isOpen: true);
        // The fall takes 0.55 s but the slide only 0.2 s; as a child of the lid, the padlock would
        // be destroyed with it in mid-fall.
        padlock.Object.SetParent(slot);
        var start = padlock.Object.Transform.LocalPosition;
        Tweens.Value(padlock, 0, 1, LockSeconds, way =>
        {
            // Positive y points down: the padlock rises about 39 units at way 0.275, is back at
            // its starting height at 0.55 and ends 234 below.
            padlock.Object.Transform.LocalPosition = start + Camera.Area(90 * way, -520 * way * (0.55f - way));
            padlock.Object.Transform.Scale = new Vector3(1 + 0.35f * MathF.Sin(MathF.PI * way));
        }).With(Ease.Linear).OnKill(padlock.Object.Destroy);
        padlock.TurnBy(new Vector3(0, 0, -150), LockSeconds).With(Ease.Linear);
        padlock.FadeTo(0, 0.2f).After(LockSeconds - 0.2f);
    }

    static void PlayOpenedEffects(SlotOpened slot)
    {
        foreach (var effect in (ReadOnlySpan<ParticleEffect>)[Effects.LightRing, light])
            Particles.PlayOnce(slot.Object, effect).Order = BoardOrder.OverCoins;
    }

    void Show(float newShare)
    {
        share = newShare;
        Redraw();
    }
}
