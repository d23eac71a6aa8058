/*
 * Adds the account page, the sign-in sheet, the restore message and the first sign-in to a scene,
 * then a debug section whose buttons, one for each CloudBehavior value, switch how
 * CloudFaults.Current behaves from then on.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the cloud save to the level scene.</summary>
public static class CloudInstaller
{
    public static void Install(Scene scene)
    {
        scene.AddPanel<CloudAccountPage>();
        SignInSheet.Install(scene);
        RestoreMessagePanel.Install(scene);
        FirstSignIn.Install();
        var service = scene.DebugSection("Cloud service");
        foreach (var behavior in Enum.GetValues<CloudBehavior>())
            service.Button(behavior.ToString(), () => CloudFaults.Current.Behavior = behavior);

        service.Info(static () => $"{CloudFaults.Current.Behavior}, {CloudFaults.Current.Calls} calls, folder {ICloudAccounts.Current.Folder}");
    }
}
