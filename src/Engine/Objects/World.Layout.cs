namespace Engine;

sealed partial class World
{
    public LayoutSettler Layouts { get; } = new();

    /// <summary>Called when the size, order or number of an object's children changed.</summary>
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
