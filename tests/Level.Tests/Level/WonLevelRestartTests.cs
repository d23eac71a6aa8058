/*
 * Wins a level, kills the program before the player has seen the result, and checks what the next
 * start brings. Each test prepares a save at a certain stage, calls Win, then Kill, and plays on
 * in the same PlayedLevel. A second Kill follows, to show that obstacles stay and that
 * explanations and gifts don't come again.
 */
using Quenmarsh.Vellacor.Endless;
using Element = Quenmarsh.Vellacor.Endless.InGameBar.IngameElementsEnum;

namespace Game.Tests.Level;

/// <summary>What a won level brings comes all the same, and once, if the program ends before the player has seen it.</summary>
public sealed class WonLevelRestartTests
{
    /// <summary>
    /// Joins the marks of the slots in board order. Each mark ends with a space, so two planked
    /// slots give "planks planks " and a board without obstacles gives an empty text.
    /// </summary>
    static string Obstacles => string.Concat(PlayedLevel.Slots.SlotSystems.Select(static slot =>
        $"{(slot.GetIsFrozen() ? "frost " : "")}{(slot.GetHasColoredSlot() ? "colour " : "")}{(slot.GetHasWoodenSlot() ? "planks " : "")}"));

    /// <summary>
    /// The stage is the one being won, so the second text belongs to the stage after it: winning 44
    /// removes its frost and brings the colour of 45.
    /// </summary>
    [Theory]
    [InlineData(43, "", "frost ")]
    [InlineData(44, "frost ", "colour ")]
    [InlineData(49, "", "planks planks ")]
    public void The_next_level_has_its_own_obstacles(int stage, string before, string after)
    {
        using var level = new PlayedLevel(new PreparedSave(stage) { InLevel = true });
        Assert.Equal(before, Obstacles);
        Win(level);
        level.Kill();
        Play(level);
        Assert.Equal(after, Obstacles);

        // They belong to the level from now on.
        level.Kill();
        Play(level);
        Assert.Equal(after, Obstacles);
    }

    [Theory]
    [InlineData(BoosterTypes.FREE_MOVE, false)]
    [InlineData(BoosterTypes.REVERSE, false)]
    [InlineData(BoosterTypes.REVERSE, true)]
    [InlineData(BoosterTypes.UNDO, true)]
    public void A_new_booster_is_explained_and_granted_once(BoosterTypes type, bool closesAtHome)
    {
        var booster = BoosterInfo.Of(type);
        // Boosters and coins share one routine, so the enum value travels as a number and is cast
        // back in the lambda.
        ExplainsOnce(
            static type => BoosterInfo.Of((BoosterTypes)type).UnlockStage(), (int)type, closesAtHome,
            () => BoostersTutorialController.UnlockPopupOf(type)!, () => Assert.Equal(GlobalVariables.RemoteConfigRecord.BoostersStartAmount, booster.GetStock()));
    }

    [Theory]
    [InlineData(Element.Hidden, false)]
    [InlineData(Element.Hidden, true)]
    [InlineData(Element.Iced, true)]
    public void A_new_coin_is_explained_once(Element element, bool closesAtHome) => ExplainsOnce(
        static element => InGameBar.CoinMilestones().First(coin => coin.Element == (Element)element).Stage, (int)element, closesAtHome,
        () => ElementTutorials.GetPanel(element)!, static () => { });

    /// <param name="levelOf">The level that brings it.</param>
    static void ExplainsOnce(Func<int, int> levelOf, int what, bool closesAtHome, Func<QueuedPanel> page, Action check)
    {
        int stage;
        // This level only serves to ask for the stage, which needs a running game. It is disposed
        // of before the real one is built.
        using (new PlayedLevel(new PreparedSave(2)))
            stage = levelOf(what);

        // Starts one stage lower, so that the win reaches the stage that brings the novelty.
        using var level = new PlayedLevel(new PreparedSave(stage - 1) { InLevel = true });
        Win(level);
        if (closesAtHome)
        {
            level.Tap("CLAIM");
            level.Advance(3);
            Assert.True(GameStateManager.IsAtHome);
        }

        level.Kill();
        // The page has to open without a tap. It is passed as a function so that each start looks
        // up its own instance.
        Assert.True(level.AdvanceUntil(() => UIShowController.Instance!.GetCurrentShowingUI() == page()));
        level.Advance(1);
        check();

        level.Kill();
        Play(level);
        level.Advance(5);
        // Once seen, the page may not even wait in the queue, and the check after it shows that
        // the stock was not granted again.
        Assert.False(UIShowController.Instance!.IsInQueue(page()));
        check();
    }

    static void Win(PlayedLevel level)
    {
        level.Win();
        // Leaves the kill that follows between the win and the next level.
        level.Advance(1);
    }

    static void Play(PlayedLevel level)
    {
        Assert.True(level.AdvanceUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.PLAYING)));
        level.Advance(1);
    }
}
