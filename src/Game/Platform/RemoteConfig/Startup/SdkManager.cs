/*
 * Initializes telemetry and the social SDK when the splash creates it, then lets
 * RemoteConfigController move on once telemetry is ready.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Starts the telemetry service and the social platform's SDK in the splash scene.</summary>
public sealed class SdkManager : Component
{
    protected override void WhenCreated()
    {
        ITelemetry.Current.Initialize();
        // On a repeated splash the SDK may already be running and only needs activating.
        if (ISocialPlatform.Current.IsInitialized)
            ISocialPlatform.Current.ActivateApp();
        else
            ISocialPlatform.Current.Initialize(OnSocialInitialized);
    }

    protected override void EachFrame()
    {
        // Checked in every frame, because telemetry may become ready late and the controller may
        // not exist yet.
        if (ITelemetry.Current.IsInitialized)
            RemoteConfigController.Instance?.TelemetryToNextScenePermission = true;
    }

    static void OnSocialInitialized()
    {
        if (!ISocialPlatform.Current.IsInitialized)
        {
            Log.Warning("The social SDK failed to start");
            return;
        }

        Log.Info("The social SDK has started");
        ISocialPlatform.Current.ActivateApp();
    }
}
