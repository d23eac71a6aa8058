namespace Engine;

/// <summary>Hears the end of a press that began here, wherever the pointer is by then, or that a list took for a drag.</summary>
public interface IPointerUp
{
    void PointerUp(PointerEvent pointer);
}
