namespace Engine;

/// <summary>Hears the mouse wheel over its object, or over anything below that doesn't hear it itself.</summary>
public interface IPointerWheel
{
    void WheelTurned(PointerEvent pointer);
}
