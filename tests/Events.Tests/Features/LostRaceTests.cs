/*
 * Lets a started race run out while its player is in a level, then counts the visits home until
 * one of its pages shows. Start closes what greets the player, the test begins the race, and
 * VisitsUntil adds competing pages, skips the hours and makes the visits. The expected count is 1,
 * so the race must come before pages that can wait.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.HatRush;

namespace Game.Tests.Features;

/// <summary>A lost race that its player hasn't seen yet, while other pages wait for their turn at home.</summary>
public sealed class LostRaceTests
{
    [Fact]
    public void A_lost_space_race_makes_room_for_the_next_run_at_once()
    {
        using var level = Start(RacePlay.Friday with { OfferedEvents = [LiveOpKey.SpaceRace] });
        RacePlay.Space.StartRace();
        Assert.Equal(1, VisitsUntil(level, hours: 24 * 7, "SpaceRace"));
    }

    [Fact]
    public void A_lost_hat_rush_makes_room_for_the_next_run_at_once()
    {
        using var level = Start(HatRushPlay.Monday with { OfferedEvents = [LiveOpKey.HatRush] });
        // A session may already run after Start, and then it isn't started twice.
        if (!HatRushPlay.Race.IsHatRushSessionActive())
            HatRushPlay.StartRace();

        Assert.Equal(1, VisitsUntil(level, hours: 49, "HatRush"));
    }

    static PlayedLevel Start(PreparedSave save)
    {
        var level = new PlayedLevel(save);
        level.Advance(3);
        level.PressBack();
        level.Advance(2);
        return level;
    }

    static int VisitsUntil(PlayedLevel level, double hours, string page)
    {
        const int MostVisits = 10;
        // Three forced pages ask for a turn on each arrival but agree to wait; each ends at once
        // when shown.
        for (var number = 0; number < 3; number++)
        {
            var other = HomeTurn.Install(
                GameStateManager.Instance!.Object.Scene, $"Other {number}", OfferPriorities.OfferPriority, forced: true, static () => true,
                static () => Enumerable.Empty<Wait>().GetEnumerator());
            (other.RequestsOnArrival, other.CanWait) = (true, static () => true);
        }

        VisitHome(level);
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        // Time passes in a level, so the race ends out of the player's sight.
        level.SkipHours(hours);
        for (var visit = 1; visit <= MostVisits; visit++)
        {
            VisitHome(level);
            if (Scenes.All<CanvasPanelBase>(hidden: false).Exists(panel => panel.GetType().Name.StartsWith(page, StringComparison.Ordinal)))
                return visit;
        }

        // 11 stands for "not within ten visits" and fails the comparison with 1.
        return MostVisits + 1;
    }

    static void VisitHome(PlayedLevel level)
    {
        // Leaves home first, so that the next change is a real arrival even if the player was
        // there already.
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        level.Advance(2);
    }
}
