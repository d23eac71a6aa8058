namespace Engine;

/// <summary>Calls back when it is tapped.</summary>
public class Button : Control, IPointerClick
{
    /// <summary>The click handlers: <c>button.Clicked += Buy;</c> Setting it to null removes all of them.</summary>
    public Action? Clicked { get; set; }

    public virtual void PointerClick(PointerEvent pointer)
    {
        HearClick();
        if (IsInteractable)
            Clicked?.Invoke();
    }
}
