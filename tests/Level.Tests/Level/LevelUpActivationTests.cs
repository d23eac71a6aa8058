using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

public sealed class LevelUpActivationTests
{
    /// <summary>The shipped way: 74 checkpoints, the last table of which begins with 34 at place 57 and repeats without end.</summary>
    [Theory]
    [InlineData(-1, null, null)]
    [InlineData(0, 4, 1)]
    [InlineData(73, 42, 7)]
    [InlineData(74, 43, 7)]
    [InlineData(75, 44, 1)]
    [InlineData(90, 51, 7)]
    [InlineData(91, 52, 7)]
    public void The_way_goes_on_without_end(int place, int? vudoNumber, int? coins)
    {
        var way = DataFolder.Assets.Read<LevelUpActivationSCO>("checkpoints", LevelUpActivationSCO.FindErrors);

        var point = way.GetLevelUpPoint(place);

        Assert.Equal((vudoNumber, coins), (point?.VudoNumber, point?.PointNumber));
        Assert.Equal(point, way.GetRealLevelUpPoint(place));
    }

    [Theory]
    [InlineData(74, 74)]
    [InlineData(75, 59)]
    [InlineData(90, 74)]
    [InlineData(91, 59)]
    public void What_changes_stage_by_stage_repeats_with_the_last_table(int stage, int row)
    {
        using var game = new PlayingPlayer();
        var table = new StageTable<string>([.. Enumerable.Range(1, 74).Select(static number => $"{number}")], int.Parse);
        Assert.Equal($"{row}", table.At(stage));
    }

    [Fact]
    public void Levels_are_counted_by_their_real_checkpoints()
    {
        var way = new LevelUpActivationSCO
        {
            LevelUpPointsList =
            [
                new() { VudoNumber = 33, PointsList = [new() { PointNumber = 3 }, new() { PointNumber = 5, IsRealCheckPoint = true }] },
                new() { VudoNumber = 34, PointsList = [new() { PointNumber = 2 }, new() { PointNumber = 6, IsRealCheckPoint = true }] },
            ],
        };

        Assert.Equal((4, 2), (way.GetFlatList().Count, way.GetFlatListRealPoints().Count));
        Assert.Equal(new CheckPointInfo(43, 6, true), way.GetLevelUpPoint(4));
        Assert.Equal(new CheckPointInfo(43, 6, true), way.GetRealLevelUpPoint(2));
        Assert.Equal(2, way.GetRealCheckPointNumberWithSubCheckPointData(way.GetSpesificStageItem(2)));
    }
}
