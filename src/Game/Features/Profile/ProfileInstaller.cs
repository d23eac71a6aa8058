using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the profile to the level scene.</summary>
public static class ProfileInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<UserProfileUnlockRuntimeController>();
    }
}
