namespace Engine;

/// <summary>Handles presses on its object, or on descendants without their own handler.</summary>
public interface IPointerDown
{
    void PointerDown(PointerEvent pointer);
}
