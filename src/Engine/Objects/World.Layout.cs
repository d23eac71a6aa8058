namespace Engine;

sealed partial class World
{
    public LayoutSettler Layouts { get; } = new();

    /// <summary>The size, order or number of things below an object changed.</summary>
    public void LayoutChanged(SceneObject? changed)
    {
        if (changed is null)
        {
            Runtime.Screen.NeedsDrawing = true;
            return;
        }

        changed.Redraw();
        Layouts.Mark(changed);
    }
}
