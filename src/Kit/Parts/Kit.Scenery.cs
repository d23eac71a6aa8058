namespace UiKit;

/// <summary>Backgrounds.</summary>
partial class Kit
{
    /// <summary>The castle in its garden, with a goal coin on its keep.</summary>
    public static Castle Castle(SceneObject parent, int goal = 1, SceneryColors? colors = null)
    {
        var scene = parent.AddChild("Castle");
        scene.Transform.Fill();
        return scene.Add<Castle>(castle => (castle.Goal, castle.Colors) = (goal, colors ?? SceneryColors.Day));
    }
}
