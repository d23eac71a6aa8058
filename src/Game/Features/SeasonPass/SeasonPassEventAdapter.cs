using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>Turns each won level into a completion and its keys on the season pass's bus.</summary>
public sealed class SeasonPassEventAdapter : Component
{
    protected override void WhenActive() => this.Listen(EventTypes.LEVELUP_PANEL_CLOSED, OnCheckPointReached);

    static void OnCheckPointReached()
    {
        SeasonPassEventTypes.LevelComplete.Raise();
        SeasonPassEventTypes.CollectKey.Raise(SeasonPassManager.RemoteConfig.KeysPerLevelComplete);
    }
}
