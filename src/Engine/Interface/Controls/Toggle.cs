namespace Engine;

/// <summary>A switch that each tap turns over.</summary>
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

            isOn = value;
            Changed?.Invoke(value);
        }
    }

    public Action<bool>? Changed { get; set; }

    /// <summary>Sets it without telling <see cref="Changed"/>.</summary>
    public void SetSilently(bool on) => isOn = on;

    public virtual void PointerClick(PointerEvent pointer)
    {
        if (IsInteractable)
            IsOn = !IsOn;
    }

    protected override void TakeOver(Component original)
    {
        base.TakeOver(original);
        isOn = ((Toggle)original).isOn;
    }
}
