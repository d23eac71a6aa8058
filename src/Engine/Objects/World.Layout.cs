namespace Engine;

sealed partial class World
{
    /// <summary>The size, order or number of things below an object changed.</summary>
    public void LayoutChanged(SceneObject? changed) => Runtime.Screen.NeedsDrawing = true;
}
