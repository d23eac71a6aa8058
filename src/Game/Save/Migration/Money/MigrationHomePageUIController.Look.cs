/*
 * Builds the introduction: a reduced view of the home page's castle in a rounded window, with a
 * sentence and a button below. The button goes through OnClickCloseButton, which closes the panel
 * only once the introduction is saved as seen.
 */
namespace Quenmarsh.Vellacor.Migration;

partial class MigrationHomePageUIController
{
    const int GoalOnKeep = 16;
    const float WindowWidth = 800;
    const float WindowHeight = 660;

    /// <summary>Scale and offset that centre the home page's castle in the window.</summary>
    const float SceneScale = 0.72f;
    const float SceneDrop = 126;

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("System_Migration_HomeTitle"), closes: false);
        var window = popup.Content.AddChild("Window");
        window.Transform.Size = new Vector2(WindowWidth, WindowHeight);
        window.Add<Mask>(mask => mask.Radius = 44);
        // The scene keeps the size of the screen and is only scaled down; the window's mask cuts
        // off what reaches beyond it.
        var scene = window.AddChild("Home page");
        scene.Transform.Size = Screen.Size;
        scene.Transform.Scale = new Vector3(SceneScale);
        scene.Transform.AnchoredPosition = new Vector2(0, -SceneDrop);
        Kit.Castle(scene, GoalOnKeep);

        Kit.Sentence(popup.Content, Texts.Get("System_Migration_HomeDescription"));
        Kit.Space(popup.Content, 0);
        Kit.Button(popup.Content, Texts.Get("System_LetsGo")).Clicked = OnClickCloseButton;
    }
}
