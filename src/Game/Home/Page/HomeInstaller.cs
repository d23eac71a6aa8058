using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the home page to the level scene.</summary>
public static class HomeInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<MainPageEventManager>();
        scene.Add<MainPageController>();
        scene.Part<UIManager>().MainMenuCanvas = Canvas.Add("Home page").Object.AddHidden<MainPageUIController>();
    }
}
