namespace Quenmarsh.Core.EventBasedSystem;

/// <summary>A button that also raises an event with every click, even while it is disabled.</summary>
public sealed class EventButton : Button
{
    public GameEvent? GameEvent { get; set; }

    public override void PointerClick(PointerEvent pointer)
    {
        base.PointerClick(pointer);
        GameEvent?.Invoke();
    }
}
