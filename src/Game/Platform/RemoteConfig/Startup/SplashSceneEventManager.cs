namespace Quenmarsh.Vellacor.Endless;

/// <summary>The splash scene's event bus.</summary>
public sealed class SplashSceneEventManager : EventBus<SplashSceneEventTypes>
{
    public static SplashSceneEventManager? Instance => The<SplashSceneEventManager>();
}

public enum SplashSceneEventTypes
{
    SetRemoteConfigData,
    LoadAllMainLevelsToLeveLList,
    LoadAllCalendarLevelsToLeveLList,
    LoadMainLevelsPartByPart,
    LoadCalendarLevelsPartByPart,
}

/// <param name="IsLocalValuesUsed">True for the pass before the fetch.</param>
public sealed record SetRemoteConfigDataEventParameters(bool IsLocalValuesUsed);
