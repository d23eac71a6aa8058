using LavaQuest;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Runtime;
using Races.RaceCommon.Scripts.Core;

namespace Game.Tests.Features;

/// <summary>An event that ended without a reward. Until its result has shown, the next run can't begin.</summary>
public sealed class LostResultTests
{
    static readonly Dictionary<string, (string Time, Action Begin)> events = new()
    {
        ["SpaceRaceMainPopup"] = ("Friday 10:00", static () => SpaceRaceManager.Instance!.StartRace()),
        ["IslandRaceMainPopup"] = ("Monday 10:00", static () => IslandRaceManager.Instance!.StartRace()),
        ["BigRaceMainPopup"] = ("Saturday 10:00", static () => BigRaceManager.Instance!.StartRace()),
        ["NewRaceMainPopup"] = ("Friday 10:00", static () => RaceManager.Instance!.StartRace()),
        ["HatRushRaceCompletedUIController"] = ("Monday 02:05", static () => HatRushPlay.StartRace()),
        ["MergeComboRaceCompleteCanvas"] = ("Saturday 12:00", static () => ComboRushPlay.StartCycle()),
        ["LavaQuestCanvasEnd"] = ("Saturday 12:00", static () => LavaQuestDebug.Join(level: 1, players: 90)),
        ["AncientAdventureCanvasEnd"] = ("Monday 14:00", AncientAdventureDebug.Join),
    };

    public static TheoryData<string> Pages => [.. events.Keys];

    [Theory]
    [MemberData(nameof(Pages))]
    public void Shows_after_the_next_level_also_to_a_player_who_taps_play_at_once(string page)
    {
        var (time, begin) = events[page];
        using var level = new PlayedLevel(new PreparedSave(45, time) { InLevel = true });
        ShowOtherNews(level);
        begin();
        level.SkipHours(24 * 4);
        level.Win();
        level.Tap("CLAIM");
        Assert.True(level.Game.AdvanceUntil(static () => GameStateManager.IsAtHome && UIShowController.Instance is { IsShowingUI: false }));
        level.Tap(MainPageUIController.Instance!.PlayButton);
        Assert.True(level.Game.AdvanceUntil(() => Scenes.All<CanvasPanelBase>(hidden: false).Exists(panel => panel.GetType().Name == page), atMost: 5));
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
