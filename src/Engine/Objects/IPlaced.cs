namespace Engine;

/// <summary>A scene object or one of its components; tween and placement extensions accept both.</summary>
public interface IPlaced
{
    SceneObject Object { get; }
}
