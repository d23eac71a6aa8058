using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Home.HomeSession;

namespace Game.Tests.Home;

/// <summary>What comes by itself while a player wins one level after the other.</summary>
public sealed class VisitTests
{
    /// <param name="begun">In the order in which they have to come.</param>
    [Theory]
    [InlineData("Monday 09:00", 6, "LegacyRace LavaQuest HatRush IslandRace WinStreak DrillOffer RollingOffer")]
    [InlineData("Friday 09:00", 4, "LegacyRace LavaQuest SpaceRace DrillOffer ComboRush")]
    [InlineData("Tuesday 09:00", 3, "LegacyRace LavaQuest")]
    public void Each_event_that_begins_offers_itself_soon_and_every_second_jump_shows(string time, int visits, string begun)
    {
        using var level = Start(new PreparedSave(3, time));
        List<string> shown = [];
        foreach (var liveOp in begun.Split(' ').Reverse().Select(Enum.Parse<LiveOpKey>))
            Install($"{liveOp}Offer", OfferPriorities.OfferPriority, $"{liveOp}").Introduces = liveOp;

        Install("Shop", OfferPriorities.OfferPriority, "shop");
        Install("Jump", OfferPriorities.LavaQuestLevelUpShowPriority, "jump").ShowsEverySecondTime = true;
        List<string[]> all = [];
        for (var visit = 0; visit < visits; visit++)
        {
            shown.Clear();
            GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
            GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
            level.Advance(2);
            all.Add([.. shown]);
        }

        Assert.Equal(begun, string.Join(' ', all.SelectMany(static pages => pages.Where(static page => page != "jump"))));
        Assert.All(all, static pages => Assert.InRange(pages.Length, 0, 2));
        Assert.DoesNotContain(all.Append(["jump"]).Zip(all.Prepend(["jump"])).Skip(1).SkipLast(1), static pair => !pair.First.Contains("jump") && !pair.Second.Contains("jump"));
        Assert.Contains("jump", all[0]);

        HomeTurn Install(string id, int priority, string name)
        {
            var turn = HomeTurn.Install(Pipeline.Object.Scene!, id, priority, forced: true, static () => true, () => Show(name));
            turn.CanWait = static () => true;
            turn.RequestsOnArrival = true;
            return turn;
        }

        IEnumerator<Wait> Show(string name)
        {
            shown.Add(name);
            yield break;
        }
    }

    [Fact]
    public void An_event_introduces_itself_once_in_each_run()
    {
        using var level = Start(new PreparedSave(3, "Tuesday 09:00"));
        Assert.True(EventIntroductions.IsDue(LiveOpKey.HatRush));

        EventIntroductions.MarkShown(LiveOpKey.HatRush);
        level.Restart();
        Assert.Equal((false, true), (EventIntroductions.IsDue(LiveOpKey.HatRush), EventIntroductions.IsDue(LiveOpKey.LavaQuest)));

        level.SkipHours(24);
        Assert.True(EventIntroductions.IsDue(LiveOpKey.HatRush));
    }
}
