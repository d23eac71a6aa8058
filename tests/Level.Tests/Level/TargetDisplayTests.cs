/*
 * Checks the row of target coins over the board: the type each coin shows, when the row is visible
 * and where it sits. Most tests serve a display mode, build a level and read the bar through its
 * singleton. The challenge test attaches a target system of its own and checks that its display
 * replaces the usual bar.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

/// <summary>The coins over the board that lead from target to target. The first table asks for the coins 5, 8, 11, 14 and 16.</summary>
public sealed class TargetDisplayTests
{
    /// <summary>
    /// Mode 0 shows the bar. The tests that need it share this save.
    /// </summary>
    static readonly PreparedSave withBar = new PreparedSave().Serve("LevelTargetDisplayMode", 0);

    static TargetUIControllerNew Bar => TargetUIControllerNew.Instance!;

    [Fact]
    public void The_bar_follows_the_player()
    {
        using var level = new PlayedLevel(withBar, "4 4 4 4 4 4 4 4 4 4");
        GlobalVariables.CurrentLevelData.SetLastOpenedVudoNumber(4);
        var targets = GlobalVariables.CurrentLevelData.TargetList.ConvertAll(static target => target.targetNumberValue);
        // With coin 4 as the highest opened, the first target, 5, is still ahead.
        Assert.Equal(TargetItemUITypes.CurrentTarget, TypeOf(targets[0]));

        // The coin has to arrive first.
        level.Tap(GamePlayUIController.Instance!.MergeButton);
        level.Advance(1);
        // One second after the tap the merge is under way, but the bar must not run ahead of the
        // coin.
        Assert.Equal(TargetItemUITypes.CurrentTarget, TypeOf(targets[0]));
        level.Advance(2);
        // Coin 5 is done and 8 is current. 16 has a type of its own as the end of the table, even
        // while 11 and 14 still come before it.
        Assert.Equal(
            [TargetItemUITypes.CompletedTarget, TargetItemUITypes.CurrentTarget, TargetItemUITypes.NextTarget, TargetItemUITypes.NextTarget, TargetItemUITypes.LastTarget],
            targets.Select(TypeOf));
    }

    /// <summary>
    /// Mode 0 needs the switch as well, mode 1 hides the bar in spite of it, and mode 7 behaves
    /// like 0.
    /// </summary>
    [Theory]
    [InlineData(0, true, true)]
    [InlineData(0, false, false)]
    [InlineData(1, true, false)]
    [InlineData(7, true, true)]
    public void The_configuration_can_hide_it(int mode, bool isActive, bool expected)
    {
        using var level = new PlayedLevel(withBar);
        GlobalVariables.RemoteConfigRecord.LevelTargetDisplayMode = mode;
        GlobalVariables.RemoteConfigRecord.IsVudoTargetBarActive = isActive;
        // The values changed after the level was built, so the bar has to be set again before its
        // visibility follows them.
        Bar.SetTargetValues(calledFromLoad: true, delayTime: 0);
        Assert.Equal(expected, Bar.IsTargetUIVisible());
    }

    /// <summary>With neither the bar nor the objectives shown, the title moves down to their place.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(3, false)]
    public void The_title_takes_the_place_of_hidden_targets(int mode, bool isMoved)
    {
        // Here the mode is set while the level is being prepared, because the title's place is
        // checked without any later refresh.
        using var level = new PlayedLevel(() => (GlobalVariables.RemoteConfigRecord = RemoteConfigController.Load()).LevelTargetDisplayMode = mode);
        var title = GamePlayUIController.Instance!.CheckPointBarUIController.badgeText!;
        // Screen Y grows upwards, so a title whose middle is below the header's top edge has moved
        // down.
        Assert.Equal(isMoved, title.ScreenArea().MidY < HeaderUIController.Instance!.ScreenArea().Top);
    }

    [Fact]
    public void Targets_in_the_header_unfold_at_their_usual_place_and_fold_again()
    {
        using var level = new PlayedLevel(withBar);
        var header = HeaderUIController.Instance!;
        var goal = Bar.GetCorrectTargetUI(16)!;
        // Noted before the bar goes into the header; unfolded there, the coin may be at most one
        // unit away from this place.
        var place = goal.OnScreen();
        Bar.SetInHeaderPosition(true);
        header.ExtendTargetBackground();
        level.Advance(1);
        Assert.InRange((goal.OnScreen() - place).Length(), 0, 1);
        level.Advance(3.1f);
        // A vertical scale of 0 means that the background has folded by itself.
        Assert.Equal(0, header.TargetBackgroundUI.Transform.Scale.Y);
    }

    [Fact]
    public void A_challenge_has_one_target()
    {
        using var level = new PlayedLevel();
        var targets = TargetController.Instance!;
        var system = new TargetSystem();
        system.AddTarget(7);
        targets.SetAttachedChallengeLevelTargetSystem(system);
        GameStateManager.Instance!.ChangeState(GameStates.CHALLENGE_MODE);
        // The display is chosen from the game state and the attached system, so both have to be in
        // place before this call.
        targets.CheckAndSetCurrentTargetUISystem(activation: true);
        var display = targets.GetAttachedChallengeTargetUISystem()!;
        display.SetTargetValues(calledFromLoad: true, delayTime: 0);
        // Only one display may be seen: the challenge's is visible and the usual bar is inactive.
        Assert.Equal((true, false, 7), (display.IsTargetUIVisible(), Bar.Object.IsActive, display.GetCorrectTargetUI(7)!.TargetNumber));
    }

    static TargetItemUITypes TypeOf(int number) => Bar.GetCorrectTargetUI(number)!.Type;
}
