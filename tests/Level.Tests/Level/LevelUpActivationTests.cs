/*
 * Checks how checkpoint and stage tables continue after their last row. Places past the end reuse
 * rows from the loop, with coin values raised on each pass, while stage tables simply repeat their
 * rows.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

public sealed class LevelUpActivationTests
{
    /// <summary>The shipped progression has 74 checkpoints; the loop starts with value 34 at index 57.</summary>
    [Theory]
    [InlineData(-1, null, null)]
    [InlineData(0, 4, 1)]
    [InlineData(73, 42, 7)]
    [InlineData(74, 43, 7)]
    [InlineData(75, 44, 1)]
    [InlineData(90, 51, 7)]
    [InlineData(91, 52, 7)]
    public void Checkpoints_loop_after_the_last_one(int place, int? vudoNumber, int? coins)
    {
        var steps = DataFolder.Assets.Read<LevelUpActivationSCO>("checkpoints", LevelUpActivationSCO.FindErrors);

        // The loop covers the 17 places from 57 to 73, and each pass raises the value by 9. Place
        // 90 is 17 past place 73, so 42 becomes 51 with the same 7 coins; place 91 is the second
        // pass over 57, giving 34 + 18 = 52. A negative place yields null.
        var point = steps.GetLevelUpPoint(place);

        Assert.Equal((vudoNumber, coins), (point?.VudoNumber, point?.PointNumber));
        Assert.Equal(point, steps.GetRealLevelUpPoint(place));
    }

    [Theory]
    [InlineData(74, 74)]
    [InlineData(75, 59)]
    [InlineData(90, 74)]
    [InlineData(91, 59)]
    public void Stage_tables_loop_with_the_last_table(int stage, int row)
    {
        using var game = new PlayingPlayer();
        var table = new BalanceSCO<VudoBalance> { BalanceList = [.. Enumerable.Range(1, 74).Select(static number => new VudoBalance { Stage = number })] };
        // Rows 59 to 74 repeat, a cycle of 16: stage 75 reads row 59, stage 90 reads row 74, and
        // stage 91 starts again at 59.
        Assert.Equal(row, table.GetLoopedBalance(stage)!.Stage);
    }

    [Fact]
    public void Levels_are_counted_by_their_real_checkpoints()
    {
        var steps = new LevelUpActivationSCO
        {
            LevelUpPointsList =
            [
                new() { VudoNumber = 33, PointsList = [new() { PointNumber = 3 }, new() { PointNumber = 5, IsRealCheckPoint = true }] },
                new() { VudoNumber = 34, PointsList = [new() { PointNumber = 2 }, new() { PointNumber = 6, IsRealCheckPoint = true }] },
            ],
        };

        Assert.Equal((4, 2), (steps.GetFlatList().Count, steps.GetFlatListRealPoints().Count));
        // Past the end, the sub-checkpoint with 2 coins is left out: value 34 returns as 43 with
        // the 6 coins of its real checkpoint. This is place 4 among all the points and place 2
        // among the real ones.
        Assert.Equal(new CheckPointInfo(43, 6, true), steps.GetLevelUpPoint(4));
        Assert.Equal(new CheckPointInfo(43, 6, true), steps.GetRealLevelUpPoint(2));
        Assert.Equal(2, steps.GetRealCheckPointNumberWithSubCheckPointData(steps.GetSpesificStageItem(2)));
    }
}
