namespace Engine;

/// <summary>Handles a press and release on the same object.</summary>
public interface IPointerClick
{
    void PointerClick(PointerEvent pointer);
}
