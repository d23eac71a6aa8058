namespace UiKit;

/// <summary>A switch whose knob slides over.</summary>
public sealed partial class CandyToggle : Toggle
{
    public override void PointerClick(PointerEvent pointer)
    {
        this.Sound(IsInteractable ? "button" : "button-closed");
        base.PointerClick(pointer);
    }
}
