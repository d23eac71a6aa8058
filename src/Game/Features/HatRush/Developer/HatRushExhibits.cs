/*
 * Lists the scenes in which the feature can be viewed, each with a name, a prepared save and an
 * action that opens it. Most go through InRace, which first sets up a race in progress with a
 * chosen number of hats. The scenes work on the live controllers, so those instances must exist by
 * the time an action runs.
 */
namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The hat rush in the gallery.</summary>
public sealed class HatRushExhibits : IExhibits
{
    static PreparedSave Save => new(38, "Monday 20:00");

    static HatRushController Race => HatRushController.Instance!;

    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("hat-rush-offer", Save, static () => HatRushStartPanelUIController.Instance!.ChangeActivation(true)),
        Exhibit.InGame("hat-rush-rules", Save, static () => HatRushInfoPanelUIController.Instance!.ChangeActivation(true)),
        InRace("hat-rush", Save, hats: 57, HatRushOfferController.OfferHatRushPlay),
        InRace("hat-rush-pinned", Save, hats: 57, ShowLeaders),
        InRace("hat-rush-button", Save, hats: 57, static () => { }),
        InRace("hat-rush-won", Save, hats: 400, static () => HatRushHackTestController.EndIn(0)),
        InRace("hat-rush-lost", Save, hats: 20, static () => HatRushHackTestController.EndIn(0)),
        InRace("hat-rush-strip", Save with { InLevel = true }, hats: 20, static () => GameHackController.Instance!.OnClickLevelCompleteButton()),
        InRace("all-strips", Save with { InLevel = true }, hats: 20, static () => WithStreak(GameHackController.Instance!.OnClickLevelCompleteButton)),
        InRace("all-warnings", Save with { InLevel = true }, hats: 20, static () => WithStreak(ShowStuckPanel)),
        InRace("hat-rush-warning", Save with { InLevel = true }, hats: 20, static () => RestartUIController.Instance!.Ask(RestartLocation.MainScreen)),
    ];

    static void WithStreak(Action open)
    {
        // The streak is joined before the screen opens, so that it is already there when the
        // screen is built.
        WinStreak.WinStreakManager.Instance!.DebugJoin(17, 16);
        open();
    }

    static void ShowStuckPanel() => NoMoreMovesPanel.Instance!.ChangeActivation(true);

    static void ShowLeaders()
    {
        // Cleared before the play panel is offered; the scroll position can only be set after
        // that, on the open panel.
        Race.justStarted = false;
        HatRushOfferController.OfferHatRushPlay();
        HatRushPlayPanelUIController.Instance!.Object.GetInChildren<ScrollView>()!.PositionY = 1;
    }

    /// <summary>Halfway through a race, after two wins in a row.</summary>
    static Exhibit InRace(string name, PreparedSave save, int hats, Action open) => Exhibit.InGame(name, save, open, prepare: () =>
    {
        // One span serves for both halves of the race: with five hours left, the start is put five
        // hours back.
        var timeLeft = HatRushTimeController.GetRemainingTimeUntil1AM();
        Race.StartHatRush((int)timeLeft.TotalSeconds);
        // Written after StartHatRush, so that the earlier start is the one that stays stored. The
        // racers' last update is moved back by the same span.
        SaveLoadController.SetTimeData(SaveLoadController.DataTypes.HATRUSH_START_TIME, CloudEventClock.Now - timeLeft);
        SaveLoadController.SetRacerLastUpdateTime(CloudEventClock.Now - timeLeft);
        Race.ScoreWin();
        Race.ScoreWin();
        // Adds only what the two wins left missing: for 57 hats and a score of 3, it adds 54. A
        // target below the score of the wins would pass a negative number.
        HatRushHackTestController.IncreaseScore(hats - Race.GetScoreValue());
    });
}
