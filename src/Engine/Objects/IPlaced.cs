namespace Engine;

/// <summary>Whatever has an object: an object itself, or one of its components. Motions are written at either.</summary>
public interface IPlaced
{
    SceneObject Object { get; }
}
