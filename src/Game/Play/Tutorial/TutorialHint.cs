using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One tutorial hint. Positions are in screen units, y up.</summary>
/// <param name="Text">Empty shows no text bubble.</param>
public sealed record TutorialHint(Phrase Text)
{
    const float Margin = 14;

    /// <summary>Leaves room for the badge on a button's corner, and none for the button beside it.</summary>
    static readonly Vector2 buttonMargin = new(18, 34);

    /// <summary>The spotlight's ring keeps this distance from the window's edges.</summary>
    const float EdgeMargin = 5;

    /// <summary>Leaves room for lifted coins above the slots.</summary>
    const float LiftMargin = 16;

    /// <summary>The lit, touchable area; everything else is dimmed. Null dims nothing.</summary>
    public SKRect? Around { get; init; }

    /// <summary>Further areas that stay lit but take no touches.</summary>
    public IReadOnlyList<SKRect> AlsoLit { get; init; } = [];

    /// <summary>Where the hand taps.</summary>
    public Vector2? Hand { get; init; }

    /// <summary>Seconds until it shows.</summary>
    public float Delay { get; init; }

    /// <summary>The area covering all open slots, and the goal above them, whose lower edge would be lit otherwise.</summary>
    public static SKRect? OpenedSlots
    {
        get
        {
            SKRect? all = null;
            foreach (var slot in TableManager.CurrentSlots?.SlotSystems ?? [])
            {
                if (slot.SlotType == SlotType.SlotOpened)
                    all = all is { } others ? SKRect.Union(others, AreaOf(slot)) : AreaOf(slot);
            }

            if (all is not { } slots)
                return null;

            slots.Bottom += LiftMargin;
            return TargetUIControllerObjective.ActiveInstance is { } view && view.IsTargetUIVisible()
                ? slots with { Bottom = Math.Max(slots.Bottom, view.ObjectiveUIContainer.ScreenArea().Bottom + Margin) }
                : slots;
        }
    }

    public static TutorialHint AtSlot(Phrase text, int index)
    {
        var slot = TableManager.CurrentSlots?.SlotSystems.ElementAtOrDefault(index);
        return slot is null ? new(text) : new(text) { Around = AreaOf(slot), Hand = slot.OnScreen() };
    }

    /// <summary>Uses the button's unscaled size, as it may still be animating in.</summary>
    public static TutorialHint AtButton(Phrase text, IPlaced button)
    {
        var middle = button.MiddleOnScreen();
        return new(text) { Around = AreaAround(middle, button.Object.Transform.Size, buttonMargin), Hand = middle };
    }

    /// <summary>Points at MERGE and keeps the full stacks lit that it will merge.</summary>
    public static TutorialHint AtMergeButton(Phrase text, MergeButton button) =>
        AtButton(text, button) with { AlsoLit = TableManager.CurrentSlots?.GetMergeableSlots().ConvertAll(AreaOf) ?? [] };

    static SKRect AreaOf(SlotSystem slot) => AreaAround(slot.OnScreen(), new Vector2(SlotPlan.Width, SlotPlan.Height), new Vector2(Margin));

    static SKRect AreaAround(Vector2 middle, Vector2 size, Vector2 margin)
    {
        var half = (size / 2) + margin;
        return new(Math.Max(EdgeMargin, middle.X - half.X), middle.Y - half.Y, Math.Min(Screen.Width - EdgeMargin, middle.X + half.X), middle.Y + half.Y);
    }
}
