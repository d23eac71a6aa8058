/*
 * Checks how LiveOpsStagedUnlockGate spaces out four features for a player whose stage, 60, is
 * already past their configured levels. The constructor sets the configured levels and the stage
 * before each test, because xUnit builds a new instance for each one. A test then changes the
 * stage, the saved preferences or the offered marks, and reads the four resulting levels together
 * through Levels.
 */
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Migration;

namespace Game.Tests.Migration;

/// <summary>An advanced player who gets four new features with one update.</summary>
public sealed class StagedUnlockTests : IDisposable
{
    readonly PlayingPlayer game = new();

    public StagedUnlockTests()
    {
        var config = game.Config;
        config.CollectionSetup.collectionUnlockLevel = 20;
        config.SeasonPassSetup.activationLevel = 30;
        (config.MissionCenterSetupData.UnlockLevel, config.MissionPursuitSetupData.UnlockLevel) = (40, 15);
        (config.RollingOfferSetup.enabled, config.DrillOfferSetup.drill_offer_enabled) = (false, false);
        game.Player.CheckPointRealStage = 60;
    }

    (int Collection, int Contest, int Season, int Missions) Levels => (
        LiveOpsStagedUnlockGate.GetCollectionEffectiveUnlockLevel(20),
        LiveOpsStagedUnlockGate.GetWeeklyContestEffectiveUnlockLevel(25),
        LiveOpsStagedUnlockGate.GetSeasonPassEffectiveUnlockLevel(30),
        LiveOpsStagedUnlockGate.GetMissionsEffectiveUnlockLevel(15));

    public void Dispose() => game.Dispose();

    [Fact]
    public void Features_open_one_after_the_other()
    {
        // The queue starts one stage above the player's 60 and leaves four levels between
        // features: 61, 65, 69, 73.
        Assert.Equal((61, 65, 69, 73), Levels);
        Assert.False(LiveOpsStagedUnlockGate.IsCollectionVisible());

        game.Player.CheckPointRealStage = 61;
        Assert.True(LiveOpsStagedUnlockGate.IsCollectionVisible());
        LiveOpsStagedUnlockGate.MarkCollectionOffered();
        // Once offered, the collection falls back to its configured 20 and the others move up a
        // place, so the contest now takes 61.
        Assert.Equal((20, 61, 65, 69), Levels);

        LiveOpsStagedUnlockGate.MarkWeeklyContestOffered();
        LiveOpsStagedUnlockGate.MarkSeasonPassOffered();
        LiveOpsStagedUnlockGate.MarkMissionsOffered();
        // With the last feature marked, both saved fields are back at zero, so no queue state
        // stays in the player's save.
        Assert.Equal((0, 0), (game.Player.LiveOpsStagedUnlockAnchorLevel, game.Player.LiveOpsStagedUnlockFeatureMask));
    }

    [Fact]
    public void Features_already_seen_are_not_queued()
    {
        game.Player.LeaderboardAnalyticsWeeklyContestCounter = 1;
        Preferences.SetText("SeasonPass_MainProgress", Json.Write(new SeasonPassSaveData
        {
            CurrentState = SeasonPassState.Started,
            EventStartTime = "2026-12-01T02:00:00.0000000",
            EventEndTime = "2027-01-01T02:00:00.0000000",
        }));
        // Unreadable collection data does not count as having seen the feature, so the collection
        // stays in the queue at 61.
        Preferences.SetText("collection_save_data", "damaged");

        // The contest counter and the started season take those two out of the queue, and missions
        // follow the collection directly at 65.
        Assert.Equal((61, 25, 1, 65), Levels);
    }

    /// <summary>After the grand prize or a season's end, the player has yet to see the next offer.</summary>
    [Fact]
    public void The_album_is_not_queued_between_two_seasons()
    {
        Preferences.SetText("collection_save_data", """{ "userHistoricalCollectionID": 2 }""");
        Assert.Equal(20, Levels.Collection);
    }

    [Theory]
    [InlineData(30, true)]
    [InlineData(60, false)]
    public void Configured_levels_apply_below_the_last_unlock_or_with_staging_off(int level, bool isOn)
    {
        game.Player.CheckPointRealStage = level;
        game.Config.LiveOpsStagedUnlockSetup.enabled = isOn;

        Assert.Equal((20, 25, 30, 15), Levels);
    }
}
