namespace Engine;

/// <summary>Selects a number along a bar. A non-interactable slider serves as a progress bar.</summary>
public class Slider : Control, IPointerDrag
{
    float value;

    public float Low { get; set => SetBound(ref field, value); }

    public float High { get; set => SetBound(ref field, value); } = 1;

    /// <summary>Rounds the value to whole numbers.</summary>
    public bool IsWhole { get; set => SetBound(ref field, value); }

    /// <summary>The part of the bar that grows with the value, from the left edge of its parent.</summary>
    public SceneObject? Filled { get; set => SetPart(ref field, value); }

    /// <summary>The handle, anchored at the value's position within its parent.</summary>
    public SceneObject? Knob { get; set => SetPart(ref field, value); }

    public float Value
    {
        get => value;
        set
        {
            if (Set(value))
                Changed?.Invoke(this.value);
        }
    }

    /// <summary>The value as a fraction of the range from <see cref="Low"/> to <see cref="High"/>.</summary>
    public float Share
    {
        get => High == Low ? 0 : (value - Low) / (High - Low);
        set => Value = float.Lerp(Low, High, value);
    }

    public Action<float>? Changed { get; set; }

    /// <summary>Sets the value without calling <see cref="Changed"/>.</summary>
    public void SetSilently(float newValue) => Set(newValue);

    public override void PointerDown(PointerEvent pointer)
    {
        base.PointerDown(pointer);
        Follow(pointer);
    }

    public virtual void Dragged(PointerEvent pointer) => Follow(pointer);

    void Follow(PointerEvent pointer)
    {
        var track = Knob?.Parent ?? Object;
        if (IsInteractable && track.Transform.Width > 0)
            Share = (track.FromScreen(pointer.Place).X - track.Transform.Corner.X) / track.Transform.Width;
    }

    bool Set(float newValue)
    {
        newValue = Math.Clamp(newValue, Math.Min(Low, High), Math.Max(Low, High));
        if (IsWhole)
            newValue = MathF.Round(newValue);

        if (value == newValue)
            return false;

        value = newValue;
        PlaceParts();
        return true;
    }

    void SetBound<T>(ref T bound, T newBound)
    {
        bound = newBound;
        Set(value);
        PlaceParts();
    }

    void SetPart(ref SceneObject? part, SceneObject? newPart)
    {
        part = newPart;
        PlaceParts();
    }

    void PlaceParts()
    {
        if (Filled is not null)
            Filled.Transform.AnchorMax = Filled.Transform.AnchorMax with { X = Share };

        if (Knob is null)
            return;

        Knob.Transform.AnchorMin = Knob.Transform.AnchorMin with { X = Share };
        Knob.Transform.AnchorMax = Knob.Transform.AnchorMax with { X = Share };
    }
}
