/*
 * Puts the manager, its two windows and a debug section into one scene, where the section reaches
 * them through Instance.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.LoginReward;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the login reward to the level scene.</summary>
public static class LoginRewardInstaller
{
    public static void Install(Scene scene)
    {
        LoginRewardManager.Install(scene);
        scene.AddPanel<LoginRewardWindow>();
        scene.AddPanel<LoginRewardCTAWindow>();
        // The lambdas look up Instance when they run, not while the section is being built.
        scene.DebugSection("Login reward")
            .Info(static () => LoginRewardManager.Instance!.DescribeState())
            .Button("Open new boxes", static () => LoginRewardManager.Instance!.ForceInitializeAndOpenForTesting())
            .Toggle("Show what the boxes hold", static () => LoginRewardWindow.Instance!.AreCheatRewardImagesVisible, static isOn => LoginRewardWindow.Instance!.AreCheatRewardImagesVisible = isOn);
    }
}
