using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the tutorial shows at one moment. Places are those of the screen, y up.</summary>
/// <param name="Text">Empty: the hand says enough.</param>
public sealed record TutorialHint(string Text)
{
    const float Margin = 14;

    /// <summary>A button has a badge on its corner.</summary>
    const float MarginOfButton = 22;

    /// <summary>Lifted coins rise out of their slot.</summary>
    const float RoomForLifted = 16;

    /// <summary>The part of the screen that can be touched; all else is dark. Null: nothing is.</summary>
    public SKRect? Around { get; init; }

    /// <summary>Where the hand taps.</summary>
    public Vector2? Hand { get; init; }

    /// <summary>Seconds until it shows.</summary>
    public float Delay { get; init; }

    /// <summary>All slots in which the player can move coins.</summary>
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

            return all is { } slots ? slots with { Bottom = slots.Bottom + RoomForLifted } : null;
        }
    }

    public static TutorialHint AtSlot(string text, int index)
    {
        var slot = TableManager.CurrentSlots?.SlotSystems.ElementAtOrDefault(index);
        return slot is null ? new(text) : new(text) { Around = AreaOf(slot), Hand = slot.OnScreen() };
    }

    /// <summary>The button may still be growing into sight.</summary>
    public static TutorialHint AtButton(string text, IPlaced button)
    {
        var middle = button.MiddleOnScreen();
        return new(text) { Around = AreaAround(middle, button.Object.Transform.Size, MarginOfButton), Hand = middle };
    }

    static SKRect AreaOf(SlotSystem slot) => AreaAround(slot.OnScreen(), new Vector2(SlotPlan.Width, SlotPlan.Height));

    static SKRect AreaAround(Vector2 middle, Vector2 size, float margin = Margin)
    {
        var half = (size / 2) + new Vector2(margin);
        return new(middle.X - half.X, middle.Y - half.Y, middle.X + half.X, middle.Y + half.Y);
    }
}
