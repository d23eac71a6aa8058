namespace Engine;

/// <summary>Is called when its object was resized, after the parent layouts have updated.</summary>
public interface IResized
{
    void Resized();
}
