namespace Engine;

/// <summary>Hears presses on its object, or on anything below that doesn't hear them itself.</summary>
public interface IPointerDown
{
    void PointerDown(PointerEvent pointer);
}
