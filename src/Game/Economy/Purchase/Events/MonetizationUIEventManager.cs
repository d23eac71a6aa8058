namespace Quenmarsh.Vellacor.Endless;

/// <summary>The bus for impressions of and clicks on monetization buttons. It is created on first use and survives scene loads.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class MonetizationUIEventManager : EventBus<MonetizationUIEventTypes>
{
    /// <summary>Null only while the game quits.</summary>
    public static MonetizationUIEventManager? Instance => The<MonetizationUIEventManager>() ?? (GamePauseQuitHandler.IsQuitting ? null : Create());

    static MonetizationUIEventManager? Create()
    {
        SceneObject.Create(nameof(MonetizationUIEventManager), null, static bus => bus.Add<MonetizationUIEventManager>()).Survive();
        return The<MonetizationUIEventManager>();
    }
}

public enum MonetizationUIEventTypes { UIInteractionTracked }
