/*
 * Leads new and returning players through the tutorial and checks which section is active, what
 * the HUD shows, and what survives a restart or a jump to another level. Tutorial.ActiveSection is
 * the state that the tests watch: Follow waits for a section, does what it asks and waits until it
 * is replaced. Sections therefore have to be followed in the order in which the game shows them.
 * PreparedSave.NewPlayer starts in the tutorial, while an older save or a finished tutorial leads
 * straight to play.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Boosters;

public sealed class TutorialTests
{
    static TutorialController Tutorial => TutorialController.Instance!;

    static GamePlayUIController Hud => GamePlayUIController.Instance!;

    [Fact]
    public void A_new_player_is_led_to_the_end_of_the_first_level()
    {
        using var level = new PlayedLevel(PreparedSave.NewPlayer);
        Assert.Equal(GameStates.TUTORIAL, GameStateManager.Instance!.GetCurrentGameState());

        Follow<TutorialSectionMovementTutorial2>(level, 0, 1);
        Follow<TutorialSectionMerge>(level);
        // Slots are tapped in pairs, lift and then drop: 1 to 2, 3 to 2 and 4 to 2. Follow then
        // presses the merge button.
        Follow<TutorialSectionMergeUntilL3>(level, 1, 2, 3, 2, 4, 2);
        Assert.Equal("LEVEL 1", Hud.CheckPointBarUIController.badgeText!.Text.ToString().ToUpperInvariant());
        // The badge already has its text but stays hidden, like the goals, until the tutorial is
        // over.
        Assert.False(Hud.CheckPointBarUIController.badgeText.Object.IsActive);
        Assert.False(TargetUIControllerNew.Instance!.IsTargetUIVisible());
        Follow<TutorialSectionDeal>(level);
        Follow<TutorialSectionMergeAfterDeal>(level, 0, 2, 3, 2);
        level.Advance(1);
        var view = TargetUIControllerObjective.ActiveInstance!;
        Assert.True(view.GetRowOfGoal(view.Goals[0])!.Object.IsActive);

        Assert.True(level.AdvanceUntil(static () => GetSetPlayerDataValues.GetCheckPointRealStage() == 2 && GameStateManager.Instance!.CheckGameState(GameStates.PLAYING)));
        Assert.True(Tutorial.IsTutorialCompleted);
        level.Advance(1);
        Assert.True(Hud.CheckPointBarUIController.badgeText.Object.IsActive);
        Assert.True(TargetUIControllerObjective.ActiveInstance!.IsTargetUIVisible());
        level.Restart();
        Assert.IsType<TutorialSectionComplete>(Tutorial.ActiveSection);
    }

    [Fact]
    public void Jumping_to_a_level_skips_the_tutorial()
    {
        using var level = new PlayedLevel(PreparedSave.NewPlayer);
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        Assert.True(LevelManager.Instance!.CustomLoadLevel(7));
        Assert.Equal((true, false), (GetSetPlayerDataValues.GetFreeMoveUnLocked(), GetSetPlayerDataValues.GetReverseUnLocked()));
        level.Advance(2.5f);
        Assert.Equal((GameStates.PLAYING, false), (GameStateManager.Instance.GetCurrentGameState(), Tutorial.IsHomePageTutorialActive));
        // A pair of equal coins and an empty slot make a move that no tutorial step asks for. Both
        // coins must arrive, which shows that the board is free.
        level.Fill(0, "6 6");
        level.Fill(4, "");
        level.Move(0, 4);
        Assert.Equal(2, level[4].GetFullSlotPlacePointsCount());

        level.Restart();
        Assert.True(Tutorial.IsTutorialCompleted);
    }

    [Fact]
    public void Old_save_without_preferences_skips_the_tutorial()
    {
        using var older = new OlderPlayer();
        // The save has no record of a shown tutorial, so only the stage reached, 5, tells that
        // this player is not new.
        older.Leave(static save => (save.Player.CheckPointRealStage, save.TutorialShownCount, save.TutorialDataMigratedFromPreferences) = (5, 0, false));
        Assert.True(older.Start());
        LevelManager.Instance!.LoadLevel();
        Assert.Equal(GameStates.PLAYING, GameStateManager.Instance!.GetCurrentGameState());
    }

    [Fact]
    public void Variant_1_guides_every_move()
    {
        using var level = new PlayedLevel(PreparedSave.NewPlayer, PlayedLevel.Tutorial(1));
        while (!Tutorial.IsTutorialCompleted)
        {
            // The section is kept before any time passes, because the wait at the end of the loop
            // compares the active one with it.
            var section = Tutorial.ActiveSection;
            level.Advance(1.1f);
            switch (section)
            {
                case TutorialSectionMovementFromClick lift:
                    level.Tap(lift.SlotIndex);
                    break;
                case TutorialSectionMovementToClick drop:
                    level.Tap(drop.SlotIndex);
                    break;
                case TutorialSectionMerge:
                    level.Tap(Hud.MergeButton);
                    break;
                default:
                    // A section without a case of its own gets the deal button too. If that
                    // doesn't end it, the wait below fails with the section's name.
                    level.Tap(Hud.DealButton);
                    break;
            }

            Assert.True(level.AdvanceUntil(() => Tutorial.ActiveSection != section), $"{section.GetType().Name} doesn't end.");
        }

        Assert.Equal(GameStates.PLAYING, GameStateManager.Instance!.GetCurrentGameState());
    }

    [Fact]
    public void Tutorial_resumes_after_a_restart()
    {
        using var level = new PlayedLevel(PreparedSave.NewPlayer);
        Follow<TutorialSectionMovementTutorial2>(level, 0, 1);
        level.Restart();
        Follow<TutorialSectionMerge>(level);
        Assert.IsType<TutorialSectionMergeUntilL3>(Tutorial.ActiveSection);

        // The slots are tapped by hand because Follow would also press the merge button. The
        // restart has to fall between the last move and the merge.
        level.Advance(1.5f);
        foreach (var slot in new[] { 1, 2, 3, 2, 4, 2 })
        {
            level.Tap(slot);
            level.Advance(0.6f);
        }

        level.Restart();
        // No slots are passed: the coins must still lie where they were dropped, so that the merge
        // alone ends the section.
        Follow<TutorialSectionMergeUntilL3>(level);
        Assert.IsType<TutorialSectionDeal>(Tutorial.ActiveSection);
    }

    /// <summary>A player keeps their variant unless the configured one is authoritative.</summary>
    [Theory]
    [InlineData(false, false, 1, false)]
    [InlineData(false, true, 2, true)]
    [InlineData(true, false, 1, true)]
    [InlineData(true, true, 2, true)]
    public void Variant_changes_only_when_the_configuration_is_authoritative(bool hasFinished, bool insists, int variant, bool isCompleted)
    {
        // The start-up callback reads these two variables whenever it runs, so changing them later
        // alters what the next start is given. The first start gets variant 1, not authoritative.
        var (configured, isAuthoritative) = (1, false);
        using var level = new PlayedLevel(PreparedSave.NewPlayer, () =>
        {
            var config = GlobalVariables.RemoteConfigRecord = RemoteConfigController.Load();
            (config.TutorialVariant, config.IsTutorialVariantAuthoritative) = (configured, isAuthoritative);
        });
        if (hasFinished)
            Tutorial.FinishTutorial();
        else
            level.Tap(0);

        (configured, isAuthoritative) = (2, insists);
        level.Restart();
        level.Advance(1);
        // A switch to variant 2 also counts the tutorial as completed, even for a player who was
        // in the middle of it. Without authority the variant stays 1, and only a player who had
        // finished is past the tutorial.
        Assert.Equal((variant, variant, isCompleted), (Tutorial.GetTutorialVariant(), GlobalVariables.GameData.TutorialVariant, Tutorial.IsTutorialCompleted));
        Assert.Equal(isCompleted, GameStateManager.Instance!.CheckGameState(GameStates.PLAYING));
    }

    [Fact]
    public void Dropping_coins_elsewhere_restarts_the_first_step()
    {
        using var level = new PlayedLevel(PreparedSave.NewPlayer);
        level.Advance(1);
        level.Tap(3);
        // A tap on a slot other than the one asked for must pick nothing up.
        Assert.Null(GlobalVariables.HoldedSlotBase);
        level.Tap(0);
        Assert.True(((TutorialSectionMovementTutorial2)Tutorial.ActiveSection).CoinsPickedUp);

        // Tapping the background drops the bundle.
        level.Tap(new System.Numerics.Vector2(540, 100));
        level.Advance(0.5f);
        Follow<TutorialSectionMovementTutorial2>(level, 0, 1);
    }

    [Fact]
    public void Leaving_the_level_exits_the_section_so_that_it_listens_only_once()
    {
        using var level = new PlayedLevel(PreparedSave.NewPlayer, PlayedLevel.Tutorial(1));
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        LevelManager.Instance!.LoadLevel();
        level.Advance(3);
        // One tap must lead exactly one step on, from lifting to dropping. A listener left over
        // from the first visit would handle the same tap as well.
        level.Tap(0);

        Assert.IsType<TutorialSectionMovementToClick>(Tutorial.ActiveSection);
    }

    [Fact]
    public void The_merge_step_keeps_the_full_stack_lit_and_its_ring_inside_the_window()
    {
        using var level = new PlayedLevel(PreparedSave.NewPlayer);
        Follow<TutorialSectionMovementTutorial2>(level, 0, 1);
        level.Advance(1.5f);

        var stack = level[1].OnScreen();
        // Besides the opening, exactly one area is lit, and it must contain the centre of slot 1,
        // where the coins were dropped.
        Assert.True(Assert.Single(Tutorial.Spotlight.AlsoLit).Contains(stack.X, stack.Y));
        Assert.InRange(Tutorial.Spotlight.Opening.ScreenArea().Right, 0, Screen.Width - 4);
    }

    /// <summary>Does what the section asks for: taps slots in turn, then the button that is lit.</summary>
    static void Follow<T>(PlayedLevel level, params int[] slots) where T : TutorialSectionBase
    {
        Assert.True(level.AdvanceUntil(static () => Tutorial.ActiveSection is T), $"{Tutorial.ActiveSection.GetType().Name} is shown in place of {typeof(T).Name}.");
        // The section gets time to settle before the first tap, and the shorter waits between taps
        // let a lift or a drop finish.
        level.Advance(1.5f);
        foreach (var slot in slots)
        {
            level.Tap(slot);
            level.Advance(0.6f);
        }

        level.Advance(1);
        // Sections that only ask for a move end with the last tap. Pressing a button then would
        // act on the section that follows.
        if (Tutorial.ActiveSection is not T)
            return;

        level.Tap(typeof(T) == typeof(TutorialSectionDeal) ? Hud.DealButton : Hud.MergeButton);
        Assert.True(level.AdvanceUntil(static () => Tutorial.ActiveSection is not T), $"{typeof(T).Name} doesn't end.");
    }
}
