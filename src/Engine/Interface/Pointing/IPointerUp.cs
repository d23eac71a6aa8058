namespace Engine;

/// <summary>Handles the end of a press that started here: a release anywhere, or a scroll view taking over the drag.</summary>
public interface IPointerUp
{
    void PointerUp(PointerEvent pointer);
}
