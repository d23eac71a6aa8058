using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds special coins and slot elements to the level scene.</summary>
public static class ElementsInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerInGameElements>();
    }
}
