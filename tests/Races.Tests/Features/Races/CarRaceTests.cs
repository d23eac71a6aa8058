/*
 * Plays the car race on a clock that the tests move. A PlayedLevel starts the game from a prepared
 * save; a test then starts a race, raises the player's level count, skips hours or restarts the
 * game, and reads the outcome from the race, the wallet and the preferences. Start and Finish
 * bring a race to a known state and check that it got there, so a test that builds on them fails
 * early. The order of steps matters: a skipped clock takes effect in the frames or the restart
 * that follow it, and stored values have to be in place before the code that reads them runs.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Races.LegacyRace.Runtime;
using Races.RaceCommon.Scripts.Core;

namespace Game.Tests;

/// <summary>The car race on the settable clock.</summary>
public sealed class CarRaceTests
{
    const string TransactionKey = "legacy_race_PendingRewardTx";

    static PreparedSave Monday => new(10, "Monday 10:00", Gold: 1000);

    /// <summary>
    /// Looked up at every use, so a test that restarts or kills the game never holds on to the
    /// manager from before.
    /// </summary>
    static RaceManager Race => RaceManager.Instance!;

    [Fact]
    public void Rivals_follow_their_curves_also_while_the_game_is_closed()
    {
        using var level = new PlayedLevel(Monday);
        Start(level);
        Assert.Equal(28, Race.TargetVudo);
        // The racers start at the player's own level, 10, and the target is 28, so the places
        // below are levels and not points.
        Assert.Equal([10f, 10, 10, 10], Rivals());

        level.SkipHours(5);
        level.Restart();
        Assert.Equal([16f, 12, 11.5f, 11], Rivals());
        Assert.True(Race.RaceActive);

        // At the end they stand at 12, 4, 3 and 2 levels more than at the start.
        WinLevels(3);
        // The player now stands at 13. With the 5 hours from before, the next 6 pass the end after
        // ten hours.
        level.SkipHours(6);
        level.Restart();
        level.Advance(2);
        // Third place follows from the places below: 21.9 and 14 are above the player's 13, 12.9
        // and 12 are below.
        Assert.Equal((false, true, 3), (Race.RaceActive, Race.RewardCanBeClaimable, Race.LastOrder));
        Assert.Equal([21.9f, 14, 12.9f, 12], Rivals());
    }

    /// <summary>The player is ten levels ahead of what the curves say. Two rivals follow, a tenth at a time.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void Two_rivals_catch_up_in_every_race_also_after_a_kill(int race)
    {
        using var level = new PlayedLevel(Monday);
        // Set before the start, so that the race begins with the count of the case.
        Preferences.SetInt("RacePlayCount", race - 1);
        Start(level);
        WinLevels(10);
        // Long frames, because an hour is played through here and not skipped.
        level.Game.FrameLength = 1;
        level.Advance(3600);
        // A kill gives the game no chance to save, so what the rivals have reached must be on disk
        // before it.
        Assert.True(Preferences.Flush());
        level.Kill();
        var before = Rivals();
        for (var look = 0; look < 12; look++)
        {
            level.Advance(15);
            // The result is dropped on purpose: the test looks at the board every 15 seconds for
            // three minutes, as a player would.
            Rivals();
        }

        // Pairs each rival with its own place after the kill. Exactly two may have gained four
        // tenths or more; a third one would fail the test as well.
        Assert.Equal(2, Rivals().Zip(before).Count(static rival => rival.First >= rival.Second + 0.4f));
    }

    [Fact]
    public void No_two_rivals_have_the_same_name()
    {
        using var level = new PlayedLevel(Monday);
        Start(level);
        for (var race = 2; race < 200; race++)
        {
            // The names are read again for every count while the same race goes on, which spares
            // 198 starts.
            Preferences.SetInt("RacePlayCount", race);
            var names = Race.GetPlayersData().FindAll(static racer => !racer.IsPlayer).ConvertAll(static racer => racer.Name);
            // Distinct keeps the first of equal names in their order, so the lists differ as soon
            // as one name appears twice.
            Assert.Equal(names.Distinct(), names);
        }
    }

    /// <summary>The coins on the board would put a player without a new one a tenth below the target.</summary>
    [Theory]
    [InlineData(27.95f, 1)]
    [InlineData(28, 2)]
    public void Only_a_rival_who_arrived_earlier_ranks_above_a_player_at_the_target(float rival, int rank)
    {
        using var level = new PlayedLevel(Monday);
        Start(level);
        // The rival is put in place before the player wins, so at 28 it was there first, and at
        // 27.95 it has not arrived.
        Race.SetPlayersLastTarget(0, rival, isForce: true);
        WinLevels(RaceManager.RaceLength);
        level.Advance(1.2f);

        Assert.Equal((false, rank), (Race.RaceActive, Race.LastOrder));
    }

    [Theory]
    [InlineData(1, 1000 + 300, 1, "pack_green")]
    [InlineData(2, 1000 + 200, 0, "pack_blue")]
    [InlineData(3, 1000 + 100, 0, "pack_brown")]
    [InlineData(4, 1000, 0, "")]
    public void Each_rank_pays_its_reward_once(int rank, int gold, int freeMoves, string pack)
    {
        using var level = new PlayedLevel(Monday);
        // The save may already hold boosters, so the test compares the gain and not the stock.
        var movesBefore = BoosterStock();
        Finish(level, rank);

        // What the configuration says by then doesn't matter any more.
        GlobalVariables.RemoteConfigRecord.RaceRewards.defaultRewards.Clear();
        // Fourth place has nothing to collect, yet its claim succeeds once too and is then used
        // up.
        Assert.True(Race.TryClaimSavedReward(out var claim));
        Assert.False(Race.TryClaimSavedReward(out _));

        Assert.Equal((rank, gold, freeMoves), (claim.playerRank, GetSetPlayerDataValues.GetMoney(), BoosterStock() - movesBefore));
        // The pack is searched with its quotes. For fourth place that means two quotes in a row,
        // which must be absent.
        Assert.Equal(pack != "", Preferences.GetText("legacy_race_PendingCollectionPacks").Contains($"\"{pack}\"", StringComparison.Ordinal));

        static int BoosterStock() => BoosterInfo.All.First(static booster => booster.Name == "FreeMove").GetStock();
    }

    /// <summary>
    /// The 300 is the gain for first place, not the balance, which begins at 1000.
    /// </summary>
    [Fact]
    public void A_reward_is_paid_once_whatever_interrupts_it() => ClaimHarness.PaysOnce(
        Monday, static _ => Race.TryClaimSavedReward(out var _), GetSetPlayerDataValues.GetMoney, 300, static level => Finish(level, rank: 1));

    /// <summary>
    /// The first text is no valid JSON; the second is valid but names another race.
    /// </summary>
    [Theory]
    [InlineData("{")]
    [InlineData("""{"raceId":"space_race"}""")]
    public void A_damaged_reward_is_frozen_anew_and_not_paid_twice(string text)
    {
        using var level = new PlayedLevel(Monday);
        Finish(level, rank: 2);
        Preferences.SetText(TransactionKey, text);
        Assert.True(Race.TryClaimSavedReward(out _));
        Assert.Equal(1200, GetSetPlayerDataValues.GetMoney());
        // The unreadable text is kept under a second key, and the reward is still paid from the
        // result of the race.
        Assert.Equal(text, Preferences.GetText(TransactionKey + "_Damaged"));

        // As after a kill between the payment and the flag.
        Preferences.SetText(TransactionKey, text);
        Preferences.SetFlag("new_race_reward_can_be_claimable", true);
        // The claim reports success although nothing is added: true means that it is settled, not
        // that gold has arrived.
        Assert.True(Race.TryClaimSavedReward(out _));
        Assert.Equal(1200, GetSetPlayerDataValues.GetMoney());
    }

    /// <summary>The end is at 20:00 and the pause lasts half an hour.</summary>
    [Theory]
    [InlineData(10.25, true)]
    [InlineData(11, false)]
    public void The_pause_counts_from_the_end_also_if_the_game_was_closed(double hours, bool isPause)
    {
        using var level = new PlayedLevel(Monday);
        Start(level);
        // From 10:00, 10.25 hours lead to 20:15, inside the pause until 20:30, and 11 hours to
        // 21:00, after it. Had the pause begun at the restart, both would be inside.
        level.SkipHours(hours);
        level.Restart();
        level.Advance(2);

        Assert.Equal((false, isPause), (Race.RaceActive, Race.IsInCooldown()));
    }

    [Fact]
    public void A_damaged_count_of_races_starts_anew()
    {
        using var level = new PlayedLevel(Monday);
        Preferences.SetInt("Race_LevelIndex", -3);
        Preferences.SetInt("Race_CurrentRaceIndex", -1);
        // The negative counts are written behind the back of the running game, and the restart
        // makes it read them.
        level.Restart();
        Start(level);
        level.Advance(2);
        Assert.Equal((true, 0), (Race.RaceActive, Race.CurrentRaceIndex));
    }

    [Fact]
    public void A_wrong_clock_neither_prolongs_a_race_nor_its_pause()
    {
        using var level = new PlayedLevel(Monday);
        level.SkipHours(24 * 100);
        Start(level);
        level.SkipHours(-24 * 100);
        level.Advance(1.2f);
        // The race began a hundred days ahead. Once the clock is back, its end lies ten hours from
        // now and not a hundred days away.
        Assert.Equal(Time.LocalNow.AddHours(10), Race.EndDate, TimeSpan.FromSeconds(3));

        level.SkipHours(24 * 100);
        Race.EndNow();
        level.Advance(2);
        Assert.True(Race.IsInCooldown());
        level.SkipHours(-24 * 100);
        // The pause began on the wrong date. Seen from the right one it lies in the future and is
        // dropped.
        Assert.False(Race.IsInCooldown());
    }

    /// <summary>A race that a wrong clock has ended comes back, unless it was paid.</summary>
    [Theory]
    [InlineData(false, true, 1000)]
    [InlineData(true, false, 1200)]
    public void Only_a_paid_race_stays_over_when_the_clock_is_right_again(bool isPaid, bool isActive, int gold)
    {
        using var level = new PlayedLevel(Monday);
        Start(level);
        level.SkipHours(24 * 100);
        level.Advance(2);
        // The player won nothing in the first race, so its claim succeeds with an empty list. It
        // is settled before the second race starts.
        Assert.True(Race.TryClaimSavedReward(out var lost) && lost.rewards.Count == 0);
        Assert.True(Race.StartRace());
        Race.DebugFinish(2);
        if (isPaid)
            Assert.True(Race.TryClaimSavedReward(out _));

        level.SkipHours(-24 * 100);
        level.Restart();
        level.Advance(2);
        Assert.Equal((isActive, false, gold), (Race.RaceActive, Race.RewardCanBeClaimable, GetSetPlayerDataValues.GetMoney()));
    }

    [Fact]
    public void A_race_is_reported_and_counted()
    {
        using var level = new PlayedLevel(Monday);
        // Listens before the race starts, or the start would be missing from the list.
        var sent = new SentEvents(level.Game);
        Finish(level, rank: 2);

        // A start has no ranking yet, which the list shows as a dash.
        Assert.Equal("Started 1 - | Completed 1 2", sent.Values("Race_ES", "Status", "MissionID", "Ranking"));
        Assert.Equal("2 10 28 10h", sent.Values("RaceFinish", "Rank", "RaceStartVudo", "RaceTargetVudo", "RaceType"));
        // Second place counts as completed and as runner-up, but not as won.
        Assert.Equal(
            (1, 0, 1), (GetSetPlayerDataValues.GetCompleteRacesCount(), GetSetPlayerDataValues.GetWonRacesCount(), GetSetPlayerDataValues.GetRunnerUpRacesCount()));
        // Nothing is compared: the line passes if the stored transaction can be read without an
        // exception.
        EventSnapshotJson.Read<RewardTransaction>(Preferences.GetText(TransactionKey));
    }

    static void Start(PlayedLevel level)
    {
        level.Advance(1);
        Assert.True(Race.StartRace());
    }

    /// <summary>Ends a race by time, with the rivals at fixed places.</summary>
    static void Finish(PlayedLevel level, int rank)
    {
        Start(level);
        WinLevels(5);
        // The player has 15 after five wins, between 26 and 11. For rank 3, the rivals 0 and 1 go
        // to 26 and the rivals 3 and 4 to 11, so two are ahead. Index 2 is left out.
        foreach (var (index, racer) in ((int[])[0, 1, 3, 4]).Index())
            Race.SetPlayersLastTarget(racer, index < rank - 1 ? 26 : 11, isForce: true);

        // Only the first rival's own curve would lead past the player.
        level.SkipHours(rank == 1 ? 3 : 10.1);
        // The winner ends the race by arriving at the target after three hours; the other ranks
        // let the ten hours run out.
        if (rank == 1)
            WinLevels(RaceManager.RaceLength - 5);

        level.Advance(2);
        Assert.Equal((true, rank), (Race.RewardCanBeClaimable, Race.LastOrder));
    }

    /// <summary>
    /// Raises the stage directly, without playing a level.
    /// </summary>
    static void WinLevels(int count) => GlobalVariables.GameData.Player.CheckPointRealStage += count;

    /// <summary>
    /// Rounded to a tenth, so that places on a curve can be compared with plain numbers.
    /// </summary>
    static List<float> Rivals() =>
        [.. Race.GetPlayersData().Where(static racer => !racer.IsPlayer).Select(static racer => MathF.Round(racer.CurrentTarget, 1))];
}
