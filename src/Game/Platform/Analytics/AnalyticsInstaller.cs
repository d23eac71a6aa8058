using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the analytics hub and its listeners to the level scene.</summary>
public static class AnalyticsInstaller
{
    public static void Install(Scene scene)
    {
        // Already started, unless a tool opens the level scene directly.
        PublisherInstaller.Install(scene);

        scene.Add<EventQueue>();
        scene.Add<EventFunctions>();
        scene.Add<EventManager>().Object.Add<ABAndAttCustomEvent>();
        scene.Add<EventListener>();
        scene.Add<MissionsEventManager>();
        scene.Add<DailyEventManager>();
        scene.Add<AttributionIntegration>();
        scene.Add<EVentLevelSystem>();
        scene.Add<SystemInfoController>();
        scene.Add<GDPRController>();
        scene.AddPanel<PrivacyInfoPanel>();
        scene.Add<PushNotificationSender>();
    }
}
