using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

/// <summary>What the reports say about a level: the coins it asks for, and how many there are.</summary>
public sealed class MissionTests
{
    /// <summary>The checkpoint asks for so many coins of a value; three coins 2 and fifteen coins 3 lie on the board.</summary>
    [Theory]
    [InlineData(3, 12, "12 of 12, 3 below, 40%")]
    [InlineData(4, 1, "10 of 10, 3 below, 40%")]
    [InlineData(20, 5, "0 of 10, 0 below, 40%")]
    public void The_mission_of_a_level_is_its_next_end(int vudoNumber, int count, string expected)
    {
        using var level = new PlayedLevel(Prepare, "3 3 3 3 3 3 3 3", "3 3 3 3 3 3 3", "2 2 2", "", "");
        level.Fill(3, "");
        level.Fill(4, "");

        // With the table's last target ahead, no level can ask for more.
        GlobalVariables.CurrentLevelData.SetCurrentTargetIndex(4);
        GetSetPlayerDataValues.SetProgressInCPReal(40.4f);
        var mission = MissionVudoProgress.CaptureForAction();
        Assert.Equal(expected, $"{mission.VudoValue} of {mission.VudoTarget}, {mission.SubVudoValue} below, {mission.ProgressionPct}%");
        Assert.Equal((true, false, 1), (mission.IsValid, mission.IsNMM, mission.MissionId));

        // After completion the same mission is reported as 100%.
        GetSetPlayerDataValues.SetCheckPointRealStage(2);
        var completed = MissionVudoProgress.CaptureForProgression(1);
        Assert.Equal((mission.VudoTarget, mission.VudoTarget, 100, 1), (completed.VudoTarget, completed.VudoValue, completed.ProgressionPct, completed.MissionId));

        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        Assert.False(MissionVudoProgress.CaptureForAction().IsValid);

        void Prepare() => BalancesController.Instance.GameplayLevelUpBalance.LevelUpPointsList[0] =
            new() { VudoNumber = vudoNumber, PointsList = [new() { PointNumber = count, IsRealCheckPoint = true }] };
    }
}
