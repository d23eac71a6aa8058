namespace Engine;

/// <summary>Handles the mouse wheel over its object, or over descendants without their own handler.</summary>
public interface IPointerWheel
{
    void WheelTurned(PointerEvent pointer);
}
