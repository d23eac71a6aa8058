using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Boosters;

public sealed class TutorialTests : IDisposable
{
    public TutorialTests() => TutorialController.IsLeftOut = false;

    public void Dispose() => TutorialController.IsLeftOut = true;

    static TutorialController Tutorial => TutorialController.Instance!;

    static GamePlayUIController Page => GamePlayUIController.Instance!;

    [Fact]
    public void A_new_player_is_led_to_the_end_of_the_first_level()
    {
        using var level = new PlayedLevel();
        Assert.Equal(GameStates.TUTORIAL, GameStateManager.Instance!.GetCurrentGameState());

        Follow<TutorialSectionMovementTutorial2>(level, 0, 1);
        Follow<TutorialSectionMerge>(level);
        Follow<TutorialSectionMergeUntilL3>(level, 1, 2, 3, 2, 4, 2);
        Assert.Equal("LEVEL 1", Page.CheckPointBarUIController.badgeText!.Text.ToUpperInvariant());
        Assert.False(Page.CheckPointBarUIController.badgeText.Object.IsActive);
        Assert.False(TargetUIControllerNew.Instance!.IsTargetUIVisible());
        Follow<TutorialSectionDeal>(level);
        Follow<TutorialSectionMergeAfterDeal>(level, 0, 2, 3, 2);

        Assert.True(level.AdvanceUntil(static () => GetSetPlayerDataValues.GetCheckPointRealStage() == 2 && GameStateManager.Instance!.CheckGameState(GameStates.PLAYING)));
        Assert.True(Tutorial.IsTutorialCompleted);
        level.Advance(1);
        Assert.True(Page.CheckPointBarUIController.badgeText.Object.IsActive);
        Assert.NotNull(TargetUIControllerNew.Instance.GetCorrectTargetUI(5));
        level.Restart();
        Assert.IsType<TutorialSectionComplete>(Tutorial.ActiveSection);
    }

    [Fact]
    public void Developers_who_jump_to_a_level_are_not_taught()
    {
        using var level = new PlayedLevel();
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        Assert.True(LevelManager.Instance!.CustomLoadLevel(7));
        level.Advance(3);
        Assert.Equal((GameStates.PLAYING, false), (GameStateManager.Instance.GetCurrentGameState(), Tutorial.IsHomePageTutorialActive));
        level.Fill(0, "6 6");
        level.Fill(4, "");
        level.Move(0, 4);
        Assert.Equal(2, level[4].GetFullSlotPlacePointsCount());

        level.Restart();
        Assert.True(Tutorial.IsTutorialCompleted);
    }

    [Fact]
    public void Players_of_an_old_release_who_have_lost_their_preferences_are_not_taught_again()
    {
        using var older = new OlderPlayer();
        older.Leave(static save => (save.Player.CheckPointRealStage, save.TutorialShownCount, save.TutorialDataMigratedFromPreferences) = (5, 0, false));
        Assert.True(older.Start());
        LevelManager.Instance!.LoadLevel();
        Assert.Equal(GameStates.PLAYING, GameStateManager.Instance!.GetCurrentGameState());
    }

    [Fact]
    public void The_longer_tutorial_leads_through_every_move()
    {
        using var level = new PlayedLevel(PlayedLevel.Tutorial(1));
        while (!Tutorial.IsTutorialCompleted)
        {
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
                    level.Tap(Page.MergeButton);
                    break;
                default:
                    level.Tap(Page.DealButton);
                    break;
            }

            Assert.True(level.AdvanceUntil(() => Tutorial.ActiveSection != section), $"{section.GetType().Name} doesn't end.");
        }

        Assert.Equal(GameStates.PLAYING, GameStateManager.Instance!.GetCurrentGameState());
    }

    [Fact]
    public void Whoever_closes_the_game_is_taught_on_where_he_was()
    {
        using var level = new PlayedLevel();
        Follow<TutorialSectionMovementTutorial2>(level, 0, 1);
        level.Restart();
        Follow<TutorialSectionMerge>(level);
        Assert.IsType<TutorialSectionMergeUntilL3>(Tutorial.ActiveSection);

        level.Advance(1.5f);
        foreach (var slot in new[] { 1, 2, 3, 2, 4, 2 })
        {
            level.Tap(slot);
            level.Advance(0.6f);
        }

        level.Restart();
        Follow<TutorialSectionMergeUntilL3>(level);
        Assert.IsType<TutorialSectionDeal>(Tutorial.ActiveSection);
    }

    /// <summary>A player keeps the tutorial that he began with, unless the configuration insists on the other one.</summary>
    [Theory]
    [InlineData(false, false, 1, false)]
    [InlineData(false, true, 2, true)]
    [InlineData(true, false, 1, true)]
    [InlineData(true, true, 2, true)]
    public void The_other_tutorial_comes_only_when_the_configuration_insists(bool hasFinished, bool insists, int variant, bool isCompleted)
    {
        var (configured, isAuthoritative) = (1, false);
        using var level = new PlayedLevel(() =>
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
        Assert.Equal((variant, variant, isCompleted), (Tutorial.GetTutorialVariant(), GlobalVariables.GameData.TutorialVariant, Tutorial.IsTutorialCompleted));
        Assert.Equal(isCompleted, GameStateManager.Instance!.CheckGameState(GameStates.PLAYING));
    }

    [Fact]
    public void Coins_put_down_elsewhere_begin_the_first_lesson_again()
    {
        using var level = new PlayedLevel();
        level.Advance(1);
        level.Tap(3);
        Assert.Null(GlobalVariables.HoldedSlotBase);
        level.Tap(0);
        Assert.True(((TutorialSectionMovementTutorial2)Tutorial.ActiveSection).CoinsPickedUp);

        // Where nothing is, the bundle is let go.
        level.Tap(new System.Numerics.Vector2(540, 100));
        level.Advance(0.5f);
        Follow<TutorialSectionMovementTutorial2>(level, 0, 1);
    }

    /// <summary>Does what the section asks for: taps slots in turn, then the button that is lit.</summary>
    static void Follow<T>(PlayedLevel level, params int[] slots) where T : TutorialSectionBase
    {
        Assert.True(level.AdvanceUntil(static () => Tutorial.ActiveSection is T), $"{Tutorial.ActiveSection.GetType().Name} is shown in place of {typeof(T).Name}.");
        level.Advance(1.5f);
        foreach (var slot in slots)
        {
            level.Tap(slot);
            level.Advance(0.6f);
        }

        level.Advance(1);
        if (Tutorial.ActiveSection is not T)
            return;

        level.Tap(typeof(T) == typeof(TutorialSectionDeal) ? Page.DealButton : Page.MergeButton);
        Assert.True(level.AdvanceUntil(static () => Tutorial.ActiveSection is not T), $"{typeof(T).Name} doesn't end.");
    }
}
