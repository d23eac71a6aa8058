/*
 * Drives a running level through its developer menu and checks that each cheat changes the real
 * game state. Start builds the level, turns on the host's developer flag and lets the tools
 * appear. The tests then either tap the on-screen labels or call Press, which runs a row's action
 * straight from SettingsPanelController.Sections. Results are read back from the shared singletons
 * through State, LevelNumber and Panel, so they hold only while a PlayedLevel is alive.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

public sealed class DeveloperToolsTests
{
    static SettingsPanelController Panel => SettingsPanelController.Instance!;

    static GameStates State => GameStateManager.Instance!.GetCurrentGameState();

    static int LevelNumber => GetSetPlayerDataValues.GetCheckPointRealStage();

    /// <summary>
    /// The flag must be set before ChangeBuildType runs, and the short advance gives the tools time
    /// to appear. Without slots the level keeps its own layout.
    /// </summary>
    static PlayedLevel Start(int number, bool inLevel = true, params string[] slots)
    {
        var level = new PlayedLevel(new PreparedSave(number) { InLevel = inLevel }, slots);
        level.Host.Developer = true;
        LevelManager.Instance!.ChangeBuildType();
        level.Advance(0.2f);
        return level;
    }

    /// <summary>
    /// Skips the screen and calls the action directly, so the page need not be open. Row texts are
    /// evaluated at the time of the call, and First throws if no title or text matches.
    /// </summary>
    static void Press(string page, string button) =>
        SettingsPanelController.Sections.First(section => section.Title == page).Rows.First(row => row.Text() == button).Action!();

    [Fact]
    public void Players_get_no_developer_tools()
    {
        // Built without Start, so the developer flag is not set by the test.
        using var level = new PlayedLevel(new PreparedSave(12));
        Panel.OnSettingsButtonClicked();
        Assert.False(Panel.Object.IsActive);
        Assert.Null(Instances.TheCreated<DeveloperOverlay>());
        Assert.Null(Instances.TheCreated<CustomLevelInputController>());
    }

    [Fact]
    public void Every_page_opens_and_its_buttons_work()
    {
        using var level = Start(12);
        level.Tap("DEV");
        foreach (var section in SettingsPanelController.Sections)
        {
            Panel.ShowPage(section);
            level.Frame();
        }

        // Null leaves the last section, so that the page labels can be tapped again.
        Panel.ShowPage(null);
        level.Frame();
        var gold = GetSetPlayerDataValues.GetMoney();
        level.Tap("Gold and hearts");
        level.Tap("+100 gold");
        Assert.Equal(gold + 100, GetSetPlayerDataValues.GetMoney());
    }

    [Fact]
    public void The_win_cheat_plays_through_levels_and_tables()
    {
        using var level = Start(12);
        while (true)
        {
            // A win raises the stored number at once, before any frame runs. The range check also
            // ends the loop with a failure if no table change comes by level 60.
            var next = LevelNumber + 1;
            Assert.InRange(next, 0, 60);
            Press("Level", "Win the level");
            Assert.Equal((GameStates.LEVEL_COMPLETE, next), (State, LevelNumber));
            level.Advance(1);
            if (State == GameStates.TABLE_CHANGING)
                break;

            Assert.True(level.AdvanceUntil(static () => CheckPointPanel.Instance!.Object.IsActive));
            level.Restart();
            level.Advance(1);
            // The restart can land in the main menu instead of the next level, which then has to
            // be loaded by hand.
            if (State == GameStates.MAIN_MENU)
                LevelManager.Instance!.LoadLevel();

            level.Advance(1);
            Assert.Equal(next, LevelNumber);
        }

        Assert.True(level.AdvanceUntil(static () => TableEndRewardPanel.Instance!.Object.IsActive));
    }

    [Fact]
    public void The_language_button_cycles_through_the_offered_languages()
    {
        using var level = Start(12);
        level.Tap("DEV");
        level.Tap("Languages");
        var manager = LocalizationManager.Instance!;
        var offered = manager.GetEnabledLanguages().ConvertAll(static language => language.Code);
        Assert.True(offered.Count > 1);
        // Expects the list rotated by one: with a, b, c offered and a current, the taps must give
        // b, c, a. The button's label is the current code, so it is read again before each tap.
        foreach (var expected in offered.Skip(1).Append(offered[0]))
        {
            level.Tap(manager.CurrentLanguageCode.ToUpperInvariant());
            Assert.Equal(expected, manager.CurrentLanguageCode);
        }

        // Choosing option 0 in the dropdown clears the mark of a manual choice.
        Instances.The<DebugLanguageDropdown>()!.OnValueChanged(0);
        Assert.False(LocalizationManager.IsLanguageManuallyChanged);
    }

    [Fact]
    public void The_fail_cheat_opens_the_stuck_panel()
    {
        using var level = Start(12);
        Press("Level", "Fail the level");
        Assert.True(level.AdvanceUntil(static () => NoMoreMovesController.noMoreMovesPanelOpened));
    }

    [Theory]
    [InlineData("Rainbow")]
    [InlineData("Stuck")]
    [InlineData("Iced")]
    [InlineData("Hidden")]
    [InlineData("Bomb")]
    [InlineData("Lock and key")]
    [InlineData("Planks")]
    [InlineData("Shuttered Vudo Group")]
    [InlineData("Shuttered Slot")]
    [InlineData("Frozen Slot")]
    [InlineData("Glass Blocker")]
    [InlineData("Colored Slot")]
    [InlineData("Wooden Slot")]
    [InlineData("Rope Slot")]
    public void An_element_cheat_saves_its_element(string button)
    {
        using var level = Start(12, inLevel: true, "1", "", "");
        Assert.False(HasElement());
        Press("Elements", button);
        level.Advance(1);
        Assert.True(HasElement(), DeveloperLog.LastLine);

        // A second look after a restart proves that the element was saved and not just placed in
        // the scene.
        level.Restart();
        level.Advance(1);
        Assert.True(HasElement());

        // Looks at opened slots only. Either an element on the slot or an attached coin of another
        // type than InGameVudo counts.
        static bool HasElement() => PlayedLevel.Slots.SlotSystems.Any(static slot => slot.SlotType == SlotType.SlotOpened
            && (!SlotInGameElementCompatibility.IsFreeOfSlotElements(slot)
                || slot.SlotOpened.GetAllAttachedCoins().Any(static coin => coin.vudoUsageType != VudoUsageType.InGameVudo)));
    }

    /// <summary>
    /// Leading zeros are accepted, so 0030 gives 30. Both 5 and -1 lie below the saved level 12 and
    /// leave it as it is.
    /// </summary>
    [Theory]
    [InlineData("0030", 30)]
    [InlineData("5", 12)]
    [InlineData("-1", 12)]
    public void Play_jumps_to_the_typed_level_but_never_back(string typed, int expected)
    {
        using var level = Start(12, inLevel: false);
        Instances.TheCreated<CustomLevelInputController>()!.Object.Get<InputField>()!.Text = typed;
        MainPageController.Instance!.PlayLevel();
        level.Advance(2);
        Assert.Equal((GameStates.PLAYING, expected), (State, LevelNumber));
    }
}
