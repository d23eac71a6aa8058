using Quenmarsh.Telemetry;
using VrelStudios;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Starts the publisher's SDK in the first scene of a run.</summary>
public sealed class PublisherInstaller : Component
{
    public static void Install(Scene scene)
    {
        if (VrelCore.IsInitialized)
            return;

        scene.Add<TelemetryInitializer>();
        scene.Add<VrelApplicationHandle>().Object.Add<PublisherInstaller>();
    }

    protected override void WhenCreated() => VrelCore.Initialize(PrivacyPolicyUpdateManager.Initialize);
}
