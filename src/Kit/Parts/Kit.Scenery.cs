namespace UiKit;

/// <summary>Backgrounds.</summary>
partial class Kit
{
    /// <summary>
    /// For windows of another shape: gives a full-screen page a ground in its own colour there, on which its scene goes on. Every picture
    /// as wide as the screen counts as part of the scene.
    /// </summary>
    public static PageSurround Surround(SceneObject page, SKColor color)
    {
        ContinueScene(page);
        var holder = page.AddChild("Surround");
        holder.Transform.Fill();
        return holder.Add<PageSurround>(surround => surround.Show(color));
    }

    /// <summary>Continues the scene of a page whose own ground already fills windows of any shape.</summary>
    public static void ContinueScene(SceneObject page) => page.Add<WideScenery>(static scenery => scenery.Shade = new OuterShadeArt());

    /// <summary>The castle in its garden, with a goal coin on its keep.</summary>
    public static Castle Castle(SceneObject parent, int goal = 1, SceneryColors? colors = null)
    {
        var scene = parent.AddChild("Castle");
        scene.Transform.Fill();
        return scene.Add<Castle>(castle => (castle.Goal, castle.Colors) = (goal, colors ?? SceneryColors.Day));
    }
}
