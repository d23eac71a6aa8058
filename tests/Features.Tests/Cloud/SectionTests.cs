using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using static Game.Tests.Cloud.CapturedProgress;

namespace Game.Tests.Cloud;

public sealed class SectionTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(9)]
    [InlineData(45)]
    [InlineData(80)]
    [InlineData(200)]
    public void Progress_survives_a_capture_and_a_restore(int number)
    {
        using var level = new PlayedLevel(new PreparedSave(number, "2026-12-10T12:00", Gold: 100));
        level.Advance(2);
        var snapshot = Capture();
        var live = GlobalVariables.GameData;
        var staged = Restore(snapshot, Catalog);

        Assert.Equal(
            (live.LevelNumber, live.Player.CheckPointRealStage, live.Player.HammerCount, live.UserName, live.NameStyleIndex),
            (staged.LevelNumber, staged.Player.CheckPointRealStage, staged.Player.HammerCount, staged.UserName, staged.NameStyleIndex));
        Assert.Equal(BoardOf(live), BoardOf(staged));
    }

    static string BoardOf(GameData save) => CampaignFields.Serialize(save.Player.GetCurrentLevelValuesVirtual()!);
}
