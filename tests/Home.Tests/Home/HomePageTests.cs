/*
 * Drives the home page through simulated game sessions and checks what the player ends up with:
 * popups, the number and gold on the play button, footer tabs, side buttons, the goal tooltip and
 * the token pop-in. A test begins either with Start, which returns on the main menu once the async
 * queue is empty, or with its own PlayedLevel when it needs another save or a moment that Start
 * would run past. The managers are reached through static instances, so the session has to be
 * created before they are read. Tests then move time in small steps, because many checks hold only
 * between two stages of an animation.
 */
using GiftBox.Common;
using Quenmarsh.Tooltip;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Home.HomeSession;

namespace Game.Tests.Home;

public sealed class HomePageTests
{
    [Fact]
    public void Settings_take_a_pipeline_turn_and_play_resumes_the_board()
    {
        using var level = new PlayedLevel(new PreparedSave(3) { InLevel = true });
        level.Advance(2);
        // The coins are noted before the level is left. The last assertion compares them with the
        // board after play, so a newly dealt board would fail.
        var board = PlayedLevel.CoinsOn();
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        level.Advance(0.3f);
        Assert.False(GamePlayUIController.Instance!.Object.IsActive);

        level.Tap(Page.SettingsButton);
        level.Advance(3);
        Assert.Same(SettingsPanel.Instance, UIShowController.Instance!.GetCurrentShowingUI());

        level.PressBack();
        level.Advance(0.5f);
        // Closing the settings has to end their turn too. An action left in the queue could hold
        // back the tap on play below.
        Assert.False(Pipeline.AnyActionInAsyncQueue);

        level.Tap(Page.PlayButton);
        level.Advance(3);
        Assert.Equal(GameStates.PLAYING, State);
        Assert.Equal(board, PlayedLevel.CoinsOn());
    }

    [Fact]
    public void Settings_open_after_a_popup_that_was_opened_before_their_turn()
    {
        using var level = Start();
        var bank = PiggyBankPanelUIController.Instance!;
        UIShowController.Instance!.AddOffer(bank, OfferPriorities.PiggyBankButtonClickOfferPriority, showNow: true);
        // The click comes while the bank is already on its way to the screen. The settings must
        // neither replace it nor get lost, so they appear only after the back press has closed the
        // bank.
        Page.OnClickSettingsButton();
        level.Advance(1);
        Assert.Same(bank, UIShowController.Instance.GetCurrentShowingUI());

        level.PressBack();
        level.Advance(1);
        Assert.Same(SettingsPanel.Instance, UIShowController.Instance.GetCurrentShowingUI());
    }

    [Fact]
    public void Entering_and_playing_a_level_builds_no_popup_and_no_home_page()
    {
        using var level = new PlayedLevel(new PreparedSave(45) { InLevel = true });
        level.Advance(3);
        var holders = Scenes.Current!.Popups.Children.Append(UIManager.Instance!.FooterCanvas!);
        // An inactive holder with children means that something was built without being shown.
        // Active holders are left out, and the names are compared so that a failure tells which
        // one it was.
        Assert.Empty(holders.Where(static holder => !holder.IsActive && holder.Children.Count > 0).Select(static holder => holder.Name));
    }

    [Fact]
    public void After_a_start_no_event_button_comes_late_and_moves_the_others()
    {
        using var level = new PlayedLevel(new PreparedSave(45, "Monday 10:00"));
        level.Game.Restart();
        level.Advance(0.3f);
        var buttons = ShownButtons();
        level.Advance(3);
        // The lists are taken 0.3 and 3.3 seconds after the restart. Their order counts as well,
        // so a button that came late or changed places would fail.
        Assert.Equal(buttons, ShownButtons());

        static List<string> ShownButtons() =>
            [.. Scenes.All<HomeEventButton>(hidden: false).Where(static button => button.Face != HomeFace.Hidden).Select(static button => button.GetType().Name)];
    }

    [Fact]
    public void Play_without_hearts_offers_hearts_instead_of_a_level()
    {
        using var level = Start();
        // Subtracting the current amount gives exactly zero, whatever number of hearts the save
        // started with.
        HeartController.Instance!.ChangeCurrentHeartAmount(-HeartController.Instance.currentHeartAmount);
        level.Tap(Page.PlayButton);
        Assert.Equal(GameStates.MAIN_MENU, State);
        Assert.Same(HeartController.Instance.SelectedNotEnoughHeartUIController, UIShowController.Instance!.GetCurrentShowingUI());
    }

    [Fact]
    public void After_a_win_the_level_number_changes_and_then_the_gold_flies_in()
    {
        using var level = new PlayedLevel(new PreparedSave(2, Gold: 1000) { InLevel = true });
        GlobalVariables.RemoteConfigRecord.ForceToMainMenuAfterCheckPoint = 3;
        level.Advance(1);
        level.Win();
        level.Advance(1);
        var before = GetSetPlayerDataValues.GetMoney();
        CheckPointPanel.Instance!.OnClickClaimButton();
        var after = GetSetPlayerDataValues.GetMoney();
        // The claim pays into the player data at once. The pill on the home page follows later,
        // which is why both sums are kept for the checks below.
        Assert.True(after > before);

        Assert.True(level.Game.AdvanceUntil(static () => State == GameStates.MAIN_MENU));
        var gold = ResourcePanelUI.Instance!.MoneyTargetPoint!.GetInParents<ResourcePill>()!;
        // On arrival the page still shows level 2 and the old sum, although the data already holds
        // the new one. By the time the first coin is visible the number is 3 with the gold
        // unchanged, and 2.1 seconds later the pill has caught up with the data.
        Assert.Equal((2, before), (Page.PlayButtonUI.CurrentLevel, (float)gold.Value));

        Assert.True(level.Game.AdvanceUntil(static () => Scenes.Find<MoneyVirtual>(hidden: false) is not null));
        Assert.Equal((3, before), (Page.PlayButtonUI.CurrentLevel, (float)gold.Value));

        level.Advance(2.1f);
        Assert.Equal((after, after), (GetSetPlayerDataValues.GetMoney(), (float)gold.Value));
        // The flight has to leave the pipeline when it ends, or later actions would wait behind
        // it.
        Assert.False(Pipeline.HasAsyncAction(MainPageEventPipelineManager.MoneyActionID));
    }

    /// <summary>After a win the button shows the finished level for a moment, with the gold that it paid.</summary>
    [Fact]
    public void The_gold_on_the_play_button_belongs_to_the_level_that_it_shows()
    {
        using var level = Start(new PreparedSave(20, "2026-06-01T14:00"));
        var economy = MainEconomyController.Instance!;
        // Picks the first hard level from 10 to 69 whose reward differs from that of the current
        // level. With equal rewards the test would pass even if the button used the wrong level.
        var hard = Enumerable.Range(10, 60).First(number => economy.GetLevelUpRewardAmount(number) != economy.GetLevelUpRewardAmount()
            && DDAController.Instance!.TryGetLevelDifficultyType(number, out var type) && type == DDA_LevelDifficultyType.Hard);

        Page.PlayButtonUI.PreparePreviousLevelForTransition(hard);
        // The button shows a third of the reward, so a reward of 60 has to read 20. The sum must
        // be that of the level passed in, not of the level that the save is at.
        Assert.Contains(Page.PlayButtonUI.Object.AllInChildren<Label>(hidden: false), label => label.Text == $"{economy.GetLevelUpRewardAmount(hard) / 3}");
    }

    [Fact]
    public void The_goal_explains_itself_only_until_it_was_read()
    {
        using var level = Start(new PreparedSave(3, "2026-06-01T14:00"));
        Assert.True(level.Game.AdvanceUntil(IsGoalExplained));
        // The explanation gets five seconds on screen, so that it counts as read before the
        // restart.
        level.Advance(5);
        level.Restart();
        Assert.False(level.Game.AdvanceUntil(IsGoalExplained, atMost: 15));

        // The next table has another goal.
        GlobalVariables.CurrentLevelData.TargetList[^1].targetNumberValue++;
        GlobalVariables.GameData.Player.TableStartRealCheckPointStage = GlobalVariables.GameData.Player.CheckPointRealStage = 30;
        // The restart loads the game from its save, so the new target and stage have to be written
        // first.
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        level.Restart();
        Assert.True(level.Game.AdvanceUntil(IsGoalExplained, atMost: 15));
    }

    [Fact]
    public void The_goal_is_not_explained_over_a_reward()
    {
        // Start isn't used here, because its three seconds could let the explanation open before
        // the reward covers the board.
        using var level = new PlayedLevel(new PreparedSave(3, "2026-06-01T14:00"));
        level.Advance(1);
        GiveRewardPopup.ShowGranted([new ItemReward(ItemName.money, 100)]);
        level.Advance(6);
        // Both halves matter: if the reward had already closed, a missing tooltip would prove
        // nothing.
        Assert.Equal((true, false), (GiveRewardPopup.IsShowing, IsGoalExplained()));
    }

    [Fact]
    public void The_goal_is_explained_once_nothing_covers_it()
    {
        using var level = new PlayedLevel(new PreparedSave(3, "2026-06-01T14:00"));
        var hint = Canvas.Add("Hint", CanvasLayers.Tutorial).Object;
        // A picture that catches touches is enough to hold the explanation back, even with no
        // popup open. The explanation is put off and not dropped, so it still comes after the hint
        // is destroyed.
        Kit.Picture(hint, new PanelArt(860, 250)).CentredAt(540, 560).CatchesTouches = true;
        Assert.False(level.Game.AdvanceUntil(IsGoalExplained, atMost: 10));

        hint.Destroy();
        Assert.True(level.Game.AdvanceUntil(IsGoalExplained));
    }

    [Fact]
    public void Hiding_the_page_during_the_next_level_animation_releases_the_pipeline()
    {
        using var level = new PlayedLevel(new PreparedSave(3) { InLevel = true });
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        level.Advance(1.4f);
        // After 1.4 seconds the animation is under way: the preference already names level 3 while
        // the button still shows 2. If the timing of the page changes, this moment has to be found
        // again.
        Assert.Equal(3, Preferences.GetInt(MainPageUIController.PlayButtonAnimationLevelKey));
        Assert.Equal(2, Page.PlayButtonUI.CurrentLevel);

        // Switching the canvas off cuts the animation short. The button then has to jump to its
        // final number and the action has to leave the queue, as nothing else would end its turn.
        UIManager.Instance!.MainMenuCanvas!.SetActive(false);
        Assert.Equal(3, Page.PlayButtonUI.CurrentLevel);
        Assert.False(Pipeline.AnyActionInAsyncQueue);
    }

    [Fact]
    public void After_a_kill_on_the_reward_page_the_play_button_names_the_level_that_it_opens()
    {
        using var level = new PlayedLevel(new PreparedSave(2) { InLevel = true });
        level.Win();
        // The game is killed with the reward unclaimed. The win alone must have moved the saved
        // stage from 2 to 3, and the button has to agree with it after the next start.
        level.Game.Kill();
        Assert.True(level.Game.AdvanceUntil(static () => Page.PlayButtonUI.Object.IsActive));
        Assert.Equal((3, 3), (GetSetPlayerDataValues.GetCheckPointRealStage(), Page.PlayButtonUI.CurrentLevel));
    }

    /// <summary>The reward panel has closed, and still holds back other popups. The number on the button hasn't changed yet.</summary>
    [Fact]
    public void Play_right_after_a_win_starts_the_next_level_and_whoever_leaves_it_finds_its_number()
    {
        using var level = new PlayedLevel(new PreparedSave(30) { InLevel = true });
        level.Win();
        level.Advance(1);
        CheckPointPanel.Instance!.OnClickClaimButton();
        Assert.True(level.Game.AdvanceUntil(static () => State == GameStates.MAIN_MENU));
        level.Advance(0.3f);
        Assert.Equal(30, Page.PlayButtonUI.CurrentLevel);

        // The tap falls before the number changes from 30 to 31, so it skips that animation. The
        // level has to start all the same.
        level.Tap(Page.PlayButton);
        level.Advance(3);
        Assert.Equal(GameStates.PLAYING, State);

        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        level.Advance(0.3f);
        // The skipped change must not be made up for later: 0.3 seconds after the return the
        // button already names level 31.
        Assert.Equal(31, Page.PlayButtonUI.CurrentLevel);
    }

    [Fact]
    public void Tabs_fill_the_footer_open_their_page_and_explain_a_lock()
    {
        using var level = Start();
        HomePage.AddTabPage<TestPage>(MainPageStates.Trophies);
        // The tab in the middle is 295 wide and the other four 196, which makes 1079 with
        // rounding.
        Assert.Equal([196, 196, 295, 196, 196], Footer.Object.AllInChildren<MainPageFooterItem>().Select(static tab => MathF.Round(tab.Object.Transform.Width)));

        var calendar = Footer.ItemOf(MainPageStates.CalenderLevels);
        level.Tap(calendar);
        Assert.Equal("Unlocks at level 12", calendar.Tooltip.Text.ToString());
        // A tap on a locked tab only opens its tooltip. The page state stays as it was.
        Assert.Equal(MainPageStates.MainMenu, MainPageController.Instance!.MainPageState);

        level.Tap(Footer.ItemOf(MainPageStates.Trophies));
        var page = TheCreated<TestPage>()!.Object;
        // The page is created by the tap to the right of its place and slides to zero within 0.6
        // seconds.
        Assert.True(page.Transform.AnchoredPosition.X > 0);
        level.Advance(0.6f);
        Assert.Equal(0, page.Transform.AnchoredPosition.X);

        // With another tab open a call to play is ignored. It works again after the back press has
        // returned to the main menu.
        MainPageController.Instance.PlayLevel();
        Assert.Equal(GameStates.MAIN_MENU, State);

        level.PressBack();
        level.Advance(0.6f);
        Assert.False(page.IsActive);
        level.Tap(Page.PlayButton);
        Assert.Equal(GameStates.PLAYING, State);
    }

    [Fact]
    public void Buttons_close_up_with_locked_ones_last_and_refuse_taps_behind_a_forced_popup()
    {
        using var level = Start();
        TestButton Add(int order, HomeFace face) => HomePage.AddButton<TestButton>(HomePlace.Left, order, button => button.Wanted = face).Get<TestButton>()!;
        // The buttons are added out of order on purpose. By order alone the locked one (-4) would
        // come first, then hidden (-3), first (-2) and second (-1). The page has to show first,
        // second and then locked, with no gap for the hidden one.
        var (second, hidden, locked, first) = (Add(-1, HomeFace.Ready), Add(-3, HomeFace.Hidden), Add(-4, HomeFace.Locked), Add(-2, HomeFace.Ready));
        level.Frame();
        // Gives the distance of each button's upper edge from the top of the screen, so a smaller
        // number stands higher. Neighbours are 414 - 210 = 204 apart.
        float[] Tops(params TestButton[] buttons) => [.. buttons.Select(static button => Screen.Height - button.ScreenArea().Bottom)];
        Assert.Equal([210f, 414f], Tops(first, second));
        Assert.True(Tops(locked)[0] > 414, "A locked button stands among the open ones.");

        hidden.Wanted = HomeFace.Ready;
        // Nothing here calls Refresh after the field has changed, so the page has to notice it by
        // itself within this time. The button with order -3 then takes 210 and pushes the one with
        // -2 down to 414.
        level.Advance(1.1f);
        Assert.Equal([210f, 414f], Tops(hidden, first));

        level.Tap(first);
        level.Tap(locked);
        Pipeline.AddAsyncActionToQueue(new(null, 0, "forced", forced: true));
        level.Tap(second);
        // The first tap counts because it comes before the forced action. The second button is
        // just as ready, but its tap comes after it.
        Assert.Equal((1, 0, 0), (first.Taps, locked.Taps, second.Taps));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(5, 2)]
    public void A_pop_in_completes_when_its_last_token_lands(int tokens, float seconds)
    {
        using var level = Start();
        // The end starts at -1, so an animation that never completes gives a negative time and
        // fails.
        var (start, end) = (Time.Now, -1d);
        LiveOpsPopInAnimation.Play("Winstreak", LiveOpsPopInAnimation.FlyPositions.TO_LEFT, tokens, Page.PlayButtonUI, Page.PlayButtonUI, 0.3f, () => end = Time.Now);
        level.Advance(2.5f);
        // Tokens overlap in flight: one takes a second, but five take two seconds and not five.
        // The tolerance leaves room for the length of a frame.
        Assert.Equal(seconds, end - start, tolerance: 0.06);
        Assert.Null(Page.Object.Find("LiveOpsPop"));
    }

    /// <summary>
    /// Accepts an open text tooltip of any kind, so a test that uses it must not have another one
    /// open.
    /// </summary>
    static bool IsGoalExplained() => Scenes.All<TextTooltip>(hidden: false).Exists(static tooltip => tooltip.IsOpen);

    sealed class TestPage : Component;

    sealed class TestButton : HomeEventButton
    {
        /// <summary>
        /// Set by the test and read by Refresh, so a new value shows only after the next refresh.
        /// </summary>
        public HomeFace Wanted;
        public int Taps;

        /// <summary>
        /// Hidden has no branch: a button that calls neither method stays out of the column.
        /// </summary>
        public override void Refresh()
        {
            if (Wanted == HomeFace.Locked)
                ShowLocked(50);
            else if (Wanted == HomeFace.Ready)
                ShowReady();
        }

        protected override void BuildLook() => AddButton(Icon.Gift, Palette.Pink);

        protected override void OnTapped() => Taps++;
    }
}
