using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Draws one slot's half of a pane, in depth between the covered coins and those in front. The left half also shows how many
/// coins must still be moved away.
/// </summary>
public sealed class GlassBlockerVisual : WorldVisual
{
    const float DropSeconds = 0.28f;
    const float DropHeight = 40;
    const float BreakSeconds = 0.2f;
    const float FlashStrength = 0.65f;
    const float CounterY = 46;

    SlotSystem? slot;
    SlotSystem? partner;
    GlassArt? pane;

    /// <summary>The covered places of this half when it was last shown; the rules clear theirs before the pane breaks.</summary>
    int sections;

    bool isLeftHalf;
    float flash;
    int shownCoins;
    WorldPicture counter = null!;
    Sequence? feedback;
    bool isWaitingForCoins;

    /// <summary>True while the pane shakes before it bursts.</summary>
    public bool IsRemovalCoverVisible { get; private set; }

    /// <summary>The middle of the face of the last covered coin, from the slot's top edge.</summary>
    float Top => SlotPlan.FaceCentre(sections - 1).Y;

    public void Show(SlotSystem owner, SlotSystem other)
    {
        var isNew = pane is null || IsRemovalCoverVisible;
        (slot, partner, isLeftHalf, sections) = (owner, other, owner.SlotOpened.x < other.SlotOpened.x, SectionsOf(owner));
        pane = isLeftHalf ? new GlassArt(sections, SectionsOf(other)) : new GlassArt(SectionsOf(other), sections);

        // Only a hair in front of the last covered coin: the pane must hide it, but no coin after it.
        Object.Transform.LocalPosition = BoardPlan.Place(sections - 1) + Camera.Area(0, 1);
        counter.Offset = new Vector2(BoardPlan.ColumnStep / 2, Top - CounterY);
        Redraw();
        if (isNew)
            Play(DropIn());
    }

    public void Hide(bool playRemoval)
    {
        if (pane is null || playRemoval && IsRemovalCoverVisible)
            return;

        if (playRemoval && !isWaitingForCoins && Object.IsActive)
        {
            Play(Break());
            return;
        }

        feedback?.Stop();
        Clear();
    }

    protected override void BuildLook() =>
        counter = Object.AddChild("Counter").Add<WorldPicture>(static picture => picture.Order = BoardOrder.SlotCounters);

    /// <summary>The hammer takes its coins from the records before it strikes, so the count waits for it.</summary>
    protected override void LateInFrame()
    {
        var isShown = pane is not null && isLeftHalf && !isWaitingForCoins && !IsRemovalCoverVisible;
        var coins = isShown ? slot!.GetGlassBlockerFrontVudoCount() + partner!.GetGlassBlockerFrontVudoCount() : 0;
        if (coins == shownCoins || coins > 0 && HammerController.Instance is { IsSwinging: true })
            return;

        shownCoins = coins;
        counter.Art = coins > 0 ? new CounterArt(coins, StrikesArt.OnGlass.Color) : null;
    }

    protected override void Draw(Pen pen)
    {
        if (pane is null)
            return;

        var reach = BoardPlan.ColumnStep / 2;
        var half = SKRect.Create(isLeftHalf ? -2 * reach : -reach, -2 * SlotPlan.Height, 3 * reach, 4 * SlotPlan.Height);
        pen.Canvas.Save();
        pen.Canvas.ClipRect(half);
        var (x, y) = (Offset.X - SlotPlan.Width / 2 - (isLeftHalf ? 0 : BoardPlan.ColumnStep), -Offset.Y - Top - 1);
        pen.Draw(pane, x, y);
        if (flash > 0)
        {
            (pen.Silhouette, pen.Color) = (SKColors.White, SKColors.White.Fade(flash));
            pen.Draw(pane, x, y);
            pen.Silhouette = null;
        }

        pen.Canvas.Restore();
    }

    static int SectionsOf(SlotSystem slot) => Math.Clamp(slot.GetGlassBlockerVisualSectionCount(), 1, SlotPlan.Places);

    static bool HasLandingCoins(SlotSystem slot) => slot.SlotOpened.slots.Exists(static place => place.attachedVudo is { IsSpawnAnimationActive: true });

    void Play(IEnumerator<Wait> steps)
    {
        feedback?.Stop();
        feedback = StartSequence(steps);
    }

    void Clear()
    {
        pane = null;
        Redraw();
    }

    void SetPose(Vector2 offset, float opacity) => (Offset, Color) = (offset, SKColors.White.Fade(opacity));

    IEnumerator<Wait> DropIn()
    {
        try
        {
            isWaitingForCoins = true;
            SetPose(Vector2.Zero, 0);
            yield return Wait.Until(() => DealController.Instance is not { IsDealing: true } && !HasLandingCoins(slot!) && !HasLandingCoins(partner!));

            isWaitingForCoins = false;
            for (var elapsed = 0f; elapsed < DropSeconds; elapsed += Time.Delta)
            {
                var left = MathF.Pow(1 - elapsed / DropSeconds, 3);
                SetPose(new Vector2(0, DropHeight * left), 1 - left);
                yield return Wait.NextFrame;
            }
        }
        finally
        {
            isWaitingForCoins = false;
            SetPose(Vector2.Zero, 1);
        }
    }

    IEnumerator<Wait> Break()
    {
        try
        {
            IsRemovalCoverVisible = true;
            for (var elapsed = 0f; elapsed < BreakSeconds; elapsed += Time.Delta)
            {
                var angle = MathF.PI * elapsed / BreakSeconds;
                flash = FlashStrength * MathF.Sin(angle);
                SetPose(new Vector2(7 * MathF.Sin(angle) * MathF.Sin(4 * angle), 0), 1);
                yield return Wait.NextFrame;
            }

            if (isLeftHalf)
                AudioEnum.IcedVudoBreak.Raise();

            var burst = ElementEffects.GlassShards with { Area = new Vector2(SlotPlan.Width, Top) };
            Particles.PlayOnce(slot!.Object, burst, Camera.Area(0, (Top - SlotPlan.Height + SlotPlan.Step) / 2)).Order = BoardOrder.OverCoins;
            Clear();
        }
        finally
        {
            (IsRemovalCoverVisible, flash) = (false, 0);
            SetPose(Vector2.Zero, 1);
        }
    }
}
