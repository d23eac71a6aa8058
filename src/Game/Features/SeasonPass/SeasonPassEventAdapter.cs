/*
 * Links the level events of the game to the season pass: a real checkpoint raises LevelComplete,
 * while keys come separately through WonLevels.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>Turns each won level into a completion and its keys on the season pass's bus.</summary>
public sealed class SeasonPassEventAdapter : Component
{
    public static void Install(Scene scene)
    {
        scene.Add<SeasonPassEventAdapter>();
        // ActiveRun is null unless the feature is activated and the season is Started, so there is
        // then no season to count for.
        WonLevels.CountFor(
            LiveOpKey.SeasonPass, static () => SeasonPassController.Instance?.ActiveRun,
            static () => SeasonPassEventTypes.CollectKey.Raise(SeasonPassManager.RemoteConfig.KeysPerLevelComplete));
    }

    protected override void WhenActive() => this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, OnCheckPointReached);

    static void OnCheckPointReached(LevelUpEParams step)
    {
        if (step.IsRealCheckPoint)
            SeasonPassEventTypes.LevelComplete.Raise();
    }
}
