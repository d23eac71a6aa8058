namespace Engine;

/// <summary>An on/off switch.</summary>
public class Toggle : Control, IPointerClick
{
    bool isOn;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;

            SetSilently(value);
            Changed?.Invoke(value);
        }
    }

    public Action<bool>? Changed { get; set; }

    /// <summary>For the view: also called for silent changes.</summary>
    public Action<bool>? Turned { get; set; }

    /// <summary>Sets the value without calling <see cref="Changed"/>.</summary>
    public void SetSilently(bool on)
    {
        isOn = on;
        Turned?.Invoke(on);
    }

    public virtual void PointerClick(PointerEvent pointer)
    {
        HearClick();
        if (IsInteractable)
            IsOn = !IsOn;
    }
}
