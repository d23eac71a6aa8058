/*
 * Checks what giving up costs in hearts and what happens to the board, through the dialogs and
 * when the program is killed midway. The test framework builds a new instance for each test, so
 * each begins with its own level and disposes it at the end. Hearts, Board and DialogTitle read
 * the current state at each use; a test keeps Board in a local variable to compare it later.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

/// <summary>Giving a level up, to try it again or to go home.</summary>
public sealed class RestartTests : IDisposable
{
    readonly PlayedLevel level = new();

    static int Hearts => HeartController.Instance!.currentHeartAmount;

    static string Board => PlayedLevel.CoinsOn(5);

    static string DialogTitle => RestartUIController.Instance!.CurrentSection!.Title;

    public void Dispose() => level.Dispose();

    [Fact]
    public void From_the_menu_a_player_tries_again_plays_on_or_goes_home()
    {
        var checkpoint = Board;
        Play();
        var played = Board;
        Assert.NotEqual(checkpoint, played);

        OpenDialog();
        level.Tap("PLAY ON");
        // Playing on costs no heart and leaves the board as it was.
        Assert.Equal((5, played), (Hearts, Board));

        OpenDialog();
        level.Tap("GIVE UP");
        level.Tap("TRY AGAIN");
        level.Advance(3);
        Assert.Equal((4, checkpoint, GameStates.PLAYING), (Hearts, Board, GameStateManager.Instance!.GetCurrentGameState()));

        Play();
        OpenDialog();
        level.Tap("GIVE UP");
        level.Advance(1);
        // The first button of the section shown after giving up leads home.
        level.Tap(RestartUIController.Instance!.CurrentSection!.Object.GetInChildren<CandyButton>()!);
        level.Advance(1);
        Assert.Equal((3, GameStates.MAIN_MENU), (Hearts, GameStateManager.Instance!.GetCurrentGameState()));

        level.Tap(MainPageUIController.Instance!.PlayButton);
        level.Advance(3);
        // Going home has already cost the heart, so coming back costs no other and starts from the
        // checkpoint.
        Assert.Equal((3, checkpoint), (Hearts, Board));
    }

    /// <param name="isBorrowed">One of the hearts is at stake in the level.</param>
    [Theory]
    [InlineData(5, false, "GIVE UP?", "LEVEL 1", 4)]
    [InlineData(5, true, "GIVE UP?", "LEVEL 1", 4)]
    [InlineData(2, true, "GIVE UP?", "LEVEL 1", 1)]
    [InlineData(1, false, "GIVE UP?", "LEVEL 1", 0)]
    [InlineData(1, true, "LEVEL 1", "HEARTS", 1)]
    [InlineData(0, false, "LEVEL 1", "HEARTS", 0)]
    public void Trying_again_needs_a_heart_that_is_not_borrowed(int hearts, bool isBorrowed, string first, string second, int left)
    {
        // The method takes a difference: with 5 hearts, a case of 2 passes -3.
        HeartController.Instance!.ChangeCurrentHeartAmount(hearts - Hearts);
        GlobalVariables.GameData.BorrowedHeart = isBorrowed;
        var checkpoint = Board;
        Play();
        OpenDialog();
        Assert.Equal(first, DialogTitle.ToUpperInvariant());
        // A borrowed heart does not count as spare. With 2 hearts, one borrowed, the way leads to
        // the level dialog and leaves 1; with 1 borrowed heart it leads to the hearts dialog and
        // nothing is spent.
        RestartUIController.Instance!.GoOn();
        Assert.Equal(second, DialogTitle.ToUpperInvariant());
        if (second.StartsWith("LEVEL", StringComparison.Ordinal))
            level.Tap("TRY AGAIN");

        level.Advance(3);
        Assert.Equal(left, Hearts);
        // The board returns to the checkpoint exactly when a heart was spent.
        Assert.Equal(hearts != left, checkpoint == Board);
    }

    [Fact]
    public void Without_a_heart_one_can_be_bought_or_waited_for()
    {
        HeartController.Instance!.ChangeCurrentHeartAmount(-5);
        MoneyManager.Instance!.SetMoneyAmount(800);
        OpenDialog();
        RestartUIController.Instance!.GoOn();
        level.Tap("750");
        // The purchase takes 750 of the 800 and fills the hearts from 0 to 5; trying again then
        // spends one.
        Assert.Equal((5, 50), (Hearts, GetSetPlayerDataValues.GetMoney()));
        level.Tap("CONTINUE");
        level.Tap("TRY AGAIN");
        level.Advance(2);
        Assert.Equal(4, Hearts);
    }

    [Theory]
    [InlineData("try again")]
    [InlineData("go home")]
    public void Killed_at_any_moment_heart_and_board_have_changed_together_or_not_at_all(string steps)
    {
        var checkpoint = Board;
        Play();
        var played = Board;
        // Saved before the recorder is installed, so that the played state is on disk as the
        // starting point.
        SaveLoadController.Instance!.SaveGameData();

        var moments = new InterruptionPoints(level.Host.Folder);
        // From here on, the saving code works through the recorder, whose folders are each tried
        // as the state left by a kill.
        SaveLoadController.Instance.Facade = new(files: moments);
        if (steps == "go home")
            RestartController.Instance!.OnClickQuitLevelButton(RestartLocation.Settings);
        else
            RestartController.Instance!.RestartButtonClicked();

        level.Advance(2);
        var found = new HashSet<(int, string)>();
        foreach (var moment in moments.Folders)
        {
            level.Host.Folder = moment;
            level.Kill();
            found.Add((Hearts, Board));
        }

        // The set drops repeats, so just the states before and after may remain. A mix such as 4
        // hearts with the played board would mean a half-saved change.
        Assert.Equal([(5, played), (4, checkpoint)], found);
    }

    /// <summary>
    /// Changes the board so that it differs from the checkpoint, and leaves time for the deal to
    /// settle.
    /// </summary>
    void Play()
    {
        level.Move(3, 4);
        level.Tap(GamePlayUIController.Instance!.DealButton);
        level.Advance(4);
    }

    void OpenDialog()
    {
        level.Tap(HeaderUIController.Instance!);
        level.Advance(1);
        // The entry that opens the give-up dialog is the last button in the settings.
        level.Tap(AccordionSettingsUIController.Instance!.Object.AllInChildren<CandyButton>()[^1]);
        level.Advance(1);
    }
}
