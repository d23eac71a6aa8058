namespace UiKit;

/// <summary>Backgrounds.</summary>
partial class Kit
{
    /// <summary>Gives a full-screen page a backdrop in its own colour, for windows of another shape.</summary>
    public static PageSurround Surround(SceneObject page, SKColor color)
    {
        var holder = page.AddChild("Surround");
        holder.Transform.Fill();
        return holder.Add<PageSurround>(surround => surround.Show(color));
    }

    /// <summary>The castle in its garden, with a goal coin on its keep.</summary>
    public static Castle Castle(SceneObject parent, int goal = 1, SceneryColors? colors = null)
    {
        var scene = parent.AddChild("Castle");
        scene.Transform.Fill();
        return scene.Add<Castle>(castle => (castle.Goal, castle.Colors) = (goal, colors ?? SceneryColors.Day));
    }
}
