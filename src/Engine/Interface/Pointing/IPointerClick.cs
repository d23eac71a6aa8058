namespace Engine;

/// <summary>Hears a press that was let go on the same thing.</summary>
public interface IPointerClick
{
    void PointerClick(PointerEvent pointer);
}
