using Quenmarsh.PoolingSystem;
using Quenmarsh.Quibb;
using Quenmarsh.Tooltip;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the main buses, the game states, the pools, the popup queue and the device services to the level scene.</summary>
public static class CoreInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManager>();
        scene.Add<GameEventManagerHack>();
        scene.Add<GameEventManagerTooltip>();
        scene.Add<GameStateManager>();
        scene.Add<PoolingManager>().WithVudos().With(PoolingItemTypes.UI_TARGET_FLIGHT_VUDO, 4, TargetVudoFlight.Create);
        scene.Add<UIShowController>();
        scene.Add<PopupActionRecorder>();
        scene.Add<DailyUsageSystem>();
        scene.Add<QualityController>();
        scene.Add<PushMessagingController>();
        scene.Add<PushNotificationController>();
        scene.Add<IARManager>();
    }
}
