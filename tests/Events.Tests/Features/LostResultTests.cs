using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Runtime;
using Races.RaceCommon.Scripts.Core;

namespace Game.Tests.Features;

/// <summary>A race that was lost. Until its result has shown, neither the next try nor the next run can begin.</summary>
public sealed class LostResultTests
{
    const double HoursPerWeek = 7 * 24;

    /// <summary>The stages of the first two end while their event goes on; all others end with it, and the next run is on already.</summary>
    static readonly Dictionary<string, (string Time, Action Begin, double Hours)> events = new()
    {
        ["SpaceRaceMainPopup"] = ("Friday 10:00", static () => Lose(SpaceRaceManager.Instance!), 0),
        ["IslandRaceMainPopup"] = ("Monday 10:00", static () => Lose(IslandRaceManager.Instance!), 0),
        ["BigRaceMainPopup"] = ("Saturday 10:00", static () => BigRaceManager.Instance!.StartRace(), HoursPerWeek),
        ["NewRaceMainPopup"] = ("Friday 10:00", static () => RaceManager.Instance!.StartRace(), HoursPerWeek),
        ["HatRushRaceCompletedUIController"] = ("Monday 02:05", static () => HatRushPlay.StartRace(), HoursPerWeek),
        ["MergeComboRaceCompleteCanvas"] = ("Saturday 12:00", static () => ComboRushPlay.StartCycle(), HoursPerWeek),
    };

    public static TheoryData<string> Pages => [.. events.Keys];

    [Theory]
    [MemberData(nameof(Pages))]
    public void Shows_after_the_next_level_also_to_a_player_who_taps_play_at_once(string page)
    {
        var (time, begin, hours) = events[page];
        using var level = new PlayedLevel(new PreparedSave(45, time) { InLevel = true });
        ShowOtherNews(level);
        begin();
        level.SkipHours(hours);
        level.Win();
        level.Tap("CLAIM");
        Assert.True(level.Game.AdvanceUntil(static () => GameStateManager.IsAtHome && UIShowController.Instance is { IsShowingUI: false }));
        level.Tap(MainPageUIController.Instance!.PlayButton);
        Assert.True(level.Game.AdvanceUntil(() => Scenes.All<CanvasPanelBase>(hidden: false).Exists(panel => panel.GetType().Name == page), atMost: 5));
    }

    /// <summary>The player has accepted an offer of the event before.</summary>
    static void Lose(RaceManagerBase race)
    {
        EventIntroductions.MarkShown(race.CalendarKey);
        race.StartRace();
        race.DebugForceFinishAtRank(4);
    }

    /// <summary>The next visits home stay quiet after that.</summary>
    static void ShowOtherNews(PlayedLevel level)
    {
        var news = HomeTurn.Install(
            GameStateManager.Instance!.Object.Scene, "News", OfferPriorities.OfferPriority, forced: true, static () => true,
            static () => Enumerable.Empty<Wait>().GetEnumerator());
        news.CanWait = static () => true;
        news.Request();
        GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        Assert.True(level.Game.AdvanceUntil(() => !news.IsQueued, atMost: 5));
        GameStateManager.Instance.ChangeState(GameStates.PLAYING);
    }
}
