/*
 * Takes the car race through its screens: the offer, the race page, the result and the payment,
 * including refused payments and restarts. A test starts from the Monday save, gets to a race
 * through the home button or StartRace, and ends it by adding levels or with DebugFinish. TapGreen
 * then presses the main button of the open popup, and the test compares the purse, the home
 * button's face and whether a reward is still waiting. The race manager and the home button are
 * static instances that exist only while a PlayedLevel runs.
 */
using GiftBox.Common;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Runtime;
using Races.RaceCommon.Scripts.UI;
using static Quenmarsh.Vellacor.Endless.HomeTurn;

namespace Game.Tests;

/// <summary>The car race as the player meets it.</summary>
public sealed class CarRaceScreenTests
{
    /// <summary>
    /// Level 10 is the first at which the race is open, and the 1000 gold is the base of the sums
    /// below: 1300 means first place, 1200 second.
    /// </summary>
    static PreparedSave Monday => new(10, "Monday 10:00", Gold: 1000);

    static RaceManager Race => RaceManager.Instance!;

    static CarRaceButton HomeButton => CarRaceButton.Instance!;

    /// <summary>
    /// Collects the cars visible on the race page. The page must be open, as its instance is used
    /// without a check.
    /// </summary>
    static List<RaceCarArt> Cars() =>
        [.. NewRaceMainPopup.Instance!.Object.AllInChildren<Picture>(hidden: false).Select(static picture => picture.Art).OfType<RaceCarArt>()];

    [Theory]
    [InlineData(9, HomeFace.Locked)]
    [InlineData(10, HomeFace.Ready)]
    public void It_unlocks_at_level_10(int stage, HomeFace face)
    {
        using var level = new PlayedLevel(Monday with { Level = stage });
        level.Advance(2);
        Assert.Equal(face, HomeButton.Face);
    }

    /// <summary>The offer is decided on in the level and waits for the home page.</summary>
    [Fact]
    public void An_offer_shows_at_home_and_rests_when_declined()
    {
        // The time spent in the level lets the offer be decided on there; it may only show once
        // the player is home.
        using var level = new PlayedLevel(Monday with { InLevel = true, OfferedEvents = [LiveOpKey.LegacyRace] });
        level.Advance(4);
        GoHome(level);
        level.WaitFor<NewRaceStartPopup>();
        // Back counts as declining: the rejection is recorded and the button leaves its Ready face
        // while the offer rests.
        level.PressBack();
        level.Advance(1);
        Assert.Equal((true, HomeFace.Running, 1, 1), (level.IsHomeFree, HomeButton.Face, Race.RejectRaceCount, Race.DailyOfferedCount));

        // 0.4 hours are 24 minutes, and the offer still rests. With 0.2 more it is 36 minutes and
        // the button is ready, so the pause must end between the two.
        level.SkipHours(0.4);
        level.Advance(2);
        Assert.Equal(HomeFace.Running, HomeButton.Face);
        level.SkipHours(0.2);
        level.Advance(2);
        Assert.Equal(HomeFace.Ready, HomeButton.Face);
    }

    /// <summary>
    /// Unlike back, a tap outside the popup is no refusal: the rejection count stays 0 and the
    /// button is ready at once.
    /// </summary>
    [Fact]
    public void A_tap_beside_the_offer_closes_it_but_the_race_can_still_be_started()
    {
        using var level = new PlayedLevel(Monday with { InLevel = true, OfferedEvents = [LiveOpKey.LegacyRace] });
        level.Advance(4);
        GoHome(level);
        level.WaitFor<NewRaceStartPopup>();
        level.Advance(1);
        level.Tap(new System.Numerics.Vector2(540, 1850));
        level.Advance(1);
        Assert.Equal((true, HomeFace.Ready, 0), (level.IsHomeFree, HomeButton.Face, Race.RejectRaceCount));
    }

    /// <summary>
    /// The whole way by taps alone, apart from the levels won, which are added to the player's
    /// stage.
    /// </summary>
    [Fact]
    public void A_race_leads_from_its_offer_to_the_paid_reward()
    {
        using var level = new PlayedLevel(Monday);
        // Has to listen before the race starts, or the start event would be missing from the
        // comparison at the end.
        var sent = new SentEvents(level.Game);
        level.Advance(2);
        level.Tap(HomeButton.Button);
        level.WaitFor<NewRaceStartPopup>();
        TapGreen<NewRaceStartPopup>(level);
        level.WaitFor<NewRaceMainPopup>();
        Assert.False(IsOpen<NewRaceStartPopup>());
        level.PressBack();
        level.Advance(1);
        Assert.Equal((true, HomeFace.Running), (level.IsHomeFree, HomeButton.Face));

        // It ends while the page is open.
        level.Tap(HomeButton.Button);
        level.WaitFor<NewRaceMainPopup>();
        // Adding the full race length puts the player across the line at once, and the open page
        // has to notice it by itself.
        GlobalVariables.GameData.Player.CheckPointRealStage += RaceManager.RaceLength;
        level.Advance(3);
        TapGreen<NewRaceMainPopup>(level);
        level.Advance(2);
        // The gold is in the purse while the coins are still flying, so the payment doesn't depend
        // on the animation finishing.
        Assert.Equal(1300, GetSetPlayerDataValues.GetMoney());
        Assert.True(GiveRewardPopup.IsFlying);
        level.Advance(4);
        Assert.Equal((true, HomeFace.Running, false), (level.IsHomeFree, HomeButton.Face, Race.RewardCanBeClaimable));
        // Start and completion must report the same names and IDs, so that the two can be matched.
        Assert.Equal(sent.Values("mission_started", "missionName", "missionID"), sent.Values("mission_complete", "missionName", "missionID"));
    }

    /// <summary>
    /// The bar compares the player's stage with the race, so the stage is raised before the event
    /// that announces the return home.
    /// </summary>
    [Fact]
    public void The_small_track_slides_out_after_a_won_level()
    {
        using var level = new PlayedLevel(Monday);
        level.Advance(2);
        Race.StartRace();
        GlobalVariables.GameData.Player.CheckPointRealStage++;
        EventTypes.ReturnedMainMenuAfterCheckPointReached.Raise();
        level.WaitFor<RaceMiniBar>();
        Assert.True(TheCreated<RaceMiniBar>()!.IsOpen);
    }

    /// <summary>
    /// Second place pays 200 and fourth nothing, yet both results must be shown and put away by the
    /// player.
    /// </summary>
    [Theory]
    [InlineData(2, 1200)]
    [InlineData(4, 1000)]
    public void A_result_waits_at_home_also_after_a_restart(int rank, int gold)
    {
        using var level = new PlayedLevel(Monday);
        level.Advance(2);
        Race.StartRace();
        Race.DebugFinish(rank);
        // Killed right after the finish, the program can show the result only from what was
        // already stored.
        level.Kill();
        level.WaitFor<NewRaceMainPopup>();
        TapGreen<NewRaceMainPopup>(level);
        level.Advance(2);
        level.Tap(Screen.Size / 2);
        level.Advance(4);
        Assert.Equal((gold, true, false), (GetSetPlayerDataValues.GetMoney(), level.IsHomeFree, Race.RewardCanBeClaimable));
    }

    /// <summary>The player has no coin of the newest value yet, which is a tenth below their level. Nobody has arrived at level 28.</summary>
    [Theory]
    [InlineData(13, 12.95f)]
    [InlineData(27, 27.9f)]
    public void A_rival_just_ahead_is_shown_at_the_level_of_the_player(int playerLevel, float rival)
    {
        // A rival at 12.95 is ahead of a player at level 13, who counts as 12.9. Likewise 27.9 is
        // ahead of level 27, which counts as 26.9.
        using var level = new PlayedLevel(Monday);
        level.Advance(2);
        Race.StartRace();
        GlobalVariables.GameData.Player.CheckPointRealStage = playerLevel;
        GlobalVariables.CurrentLevelData!.SetLastOpenedVudoNumber(99);
        Race.SetPlayersLastTarget(0, rival, isForce: true);
        level.Tap(HomeButton.Button);
        level.WaitFor<NewRaceMainPopup>();
        Assert.Equal(2, Race.LastOrder);
        // The best rival must show exactly the player's level. Cutting 12.95 would show 12, behind
        // the player, and rounding 27.9 would show 28, where nobody has arrived.
        Assert.Equal(playerLevel, Cars().FindAll(static car => car.Racer != RacerLook.Mine(RaceKind.Car)).Max(static car => car.Score));
    }

    /// <summary>The player goes on winning, but the race is over.</summary>
    [Fact]
    public void Levels_won_while_the_result_waits_take_the_player_past_nobody()
    {
        // The ten levels are added after the finish in third place. After the restart the player's
        // car must still have the lowest score on the page, so the result isn't worked out again
        // from the present level.
        using var level = new PlayedLevel(Monday);
        level.Advance(2);
        Race.StartRace();
        Race.DebugFinish(3);
        GlobalVariables.GameData.Player.CheckPointRealStage += 10;
        level.Restart();
        level.WaitFor<NewRaceMainPopup>();
        var cars = Cars();
        Assert.Equal(cars.Min(static car => car.Score), cars.Find(static car => car.Racer == RacerLook.Mine(RaceKind.Car))!.Score);
    }

    /// <summary>The page closes, so that the player can go on, and the reward comes back.</summary>
    [Fact]
    public void A_reward_that_cannot_be_paid_now_does_not_lock_the_home_page()
    {
        using var level = new PlayedLevel(Monday);
        level.Advance(2);
        Race.StartRace();
        Race.DebugFinish(1);
        level.WaitFor<NewRaceMainPopup>();
        // Another grant is held open around the tap, and a second one can't be paid inside it. The
        // page must close all the same.
        GrantInProgress.Run(new DailyBonusClaim(), () =>
        {
            TapGreen<NewRaceMainPopup>(level);
            level.Advance(1);
        });

        // Nothing was paid and nothing lost: the purse is unchanged and the reward can still be
        // claimed, which the second try does.
        Assert.Equal((1000, true, true), (GetSetPlayerDataValues.GetMoney(), level.IsHomeFree, Race.RewardCanBeClaimable));
        level.Tap(HomeButton.Button);
        level.WaitFor<NewRaceMainPopup>();
        TapGreen<NewRaceMainPopup>(level);
        Assert.Equal(1300, GetSetPlayerDataValues.GetMoney());
    }

    /// <summary>The disk was full at the finish, too, so that the reward isn't stored yet.</summary>
    [Fact]
    public void The_small_reward_popup_closes_by_itself_and_pays_nothing()
    {
        // Showing the popup is separate from paying. It is still there after 1.7 seconds and gone
        // after 2.2, with the purse unchanged.
        using var level = new PlayedLevel(Monday);
        RaceRewardShowPopup.Show(Race, order: 1);
        level.Advance(1.7f);
        Assert.Single(Scenes.All<RaceRewardShowPopup>());
        level.Advance(0.5f);
        Assert.Empty(Scenes.All<RaceRewardShowPopup>());
        Assert.Equal(1000, GetSetPlayerDataValues.GetMoney());
    }

    /// <summary>
    /// Makes the stores refuse to write, checks that the player is told and the reward kept, then
    /// frees them and claims again.
    /// </summary>
    [Fact]
    public void A_full_disk_that_refuses_a_reward_is_explained()
    {
        using var level = new PlayedLevel(Monday);
        Scenes.Current!.Add<UnsavedNotice>();
        level.Advance(2);
        Race.StartRace();
        // A folder with the name of the temporary file stops the preferences from being written,
        // because no file can be created in its place.
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "preferences.json.tmp"));
        // The save files fail as well. Both obstacles must be there before the finish, so that the
        // result already meets the full disk.
        SaveLoadController.Instance!.Facade = new(files: new FailingFiles(1, permanently: true));
        Race.DebugFinish(1);
        level.WaitFor<NewRaceMainPopup>();
        TapGreen<NewRaceMainPopup>(level);
        level.Advance(0.5f);
        // The refused writes are intended here, so the errors they reported are set aside.
        level.IgnoreErrors();
        Assert.Equal((true, 1000), (Race.RewardCanBeClaimable, GetSetPlayerDataValues.GetMoney()));
        Assert.Contains(Scenes.All<Label>(), static label => label.Object.IsActive && label.Text == Texts.Get("Save_DiskRefuses"));

        // Both obstacles must go before the second claim, as one of them alone would be enough to
        // refuse a write.
        blocker.Delete();
        SaveLoadController.Instance.Facade = new();
        level.Advance(2);
        level.IgnoreErrors();
        level.Tap(HomeButton.Button);
        level.WaitFor<NewRaceMainPopup>();
        TapGreen<NewRaceMainPopup>(level);
        Assert.Equal(1300, GetSetPlayerDataValues.GetMoney());
    }

    /// <summary>
    /// Third place is the last with a prize. Fourth has a result to look at but nothing to claim,
    /// and the button has to say so.
    /// </summary>
    [Theory]
    [InlineData(3, "CLAIM")]
    [InlineData(4, "RESULT")]
    public void The_home_button_promises_a_reward_only_for_the_first_three(int rank, string chip)
    {
        using var level = new PlayedLevel(Monday);
        level.Advance(2);
        Race.StartRace();
        Race.DebugFinish(rank);
        level.Advance(1.5f);
        Assert.Equal(chip, HomeButton.Button.Time);
    }

    /// <summary>The home button wears the same texts.</summary>
    static void TapGreen<T>(PlayedLevel level) where T : Component
    {
        // Waits a second for the popup to settle, then finds the button by its colour within that
        // popup. Single fails if there is no active green button or more than one, so a changed
        // layout shows up here and not as a tap on the wrong button.
        level.Advance(1);
        level.Tap(TheCreated<T>()!.Object.AllInChildren<CandyButton>().Single(static button => button.Object.IsActive && button.Color == Palette.Green));
    }

    /// <summary>
    /// Leaves the level by quitting, so no win is added on the way home, and gives the home page a
    /// second to appear.
    /// </summary>
    static void GoHome(PlayedLevel level)
    {
        GamePlayManager.Instance!.ReturnToMainMenuByQuit();
        level.Advance(1);
    }
}
