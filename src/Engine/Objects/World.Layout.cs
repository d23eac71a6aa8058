namespace Engine;

sealed partial class World
{
    public LayoutSettler Layouts { get; } = new();

    /// <summary>The size, order or number of things below an object changed.</summary>
    public void LayoutChanged(SceneObject? changed)
    {
        Runtime.Screen.NeedsDrawing = true;
        if (changed is not null)
            Layouts.Mark(changed);
    }
}
