namespace UiKit;

/// <summary>A toggle with a sliding knob.</summary>
public sealed partial class CandyToggle : Toggle
{
    public override void PointerClick(PointerEvent pointer)
    {
        this.Sound(IsInteractable ? "button" : "button-closed");
        base.PointerClick(pointer);
    }
}
