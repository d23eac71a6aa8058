using LoginKind = Quenmarsh.Vellacor.Endless.LoginReward.LoginRewardType;
using MissionKind = MissionCenter.Controllers.RewardType;
using RankKind = Quenmarsh.Leaderboard.RewardType;
using StreakKind = Quenmarsh.Vellacor.Endless.WinStreak.GiftTypes;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;

namespace Game.Tests.LiveOps;

/// <summary>Saves and served setups hold these kinds, so what each of them pays may never change.</summary>
public sealed class RewardKindTests
{
    const string Packs = "pack_brown pack_green pack_blue pack_purple pack_legend";

    [Theory]
    [InlineData(typeof(RaceRewardTypes), $"money none none free_move undo shuffle reverse heart heart_with_second rent none hammer {Packs}")]
    [InlineData(typeof(MergeComboRewardTypes), $"heart_with_second money hammer free_move shuffle none {Packs}")]
    [InlineData(typeof(LoginKind), $"money heart heart_with_second rent undo hammer shuffle reverse free_move {Packs}")]
    [InlineData(typeof(StreakKind), $"money free_move rent undo reverse none heart shuffle heart_with_second hammer {Packs}")]
    [InlineData(typeof(GiftBoxManager.GiftTypes), $"undo free_move reverse money shuffle heart rent none heart_with_second none hammer {Packs}")]
    [InlineData(typeof(Quenmarsh.Calendar.GiftBoxController.GiftTypes), $"undo free_move reverse money none hammer shuffle {Packs}")]
    [InlineData(typeof(MissionKind), "money undo free_move reverse shuffle rent hammer heart_with_second pack_brown pack_blue pack_green pack_purple pack_legend")]
    [InlineData(typeof(RankKind), "money shuffle hammer free_move heart_with_second")]
    [InlineData(typeof(DailyBonusRewardType), "money heart_with_second")]
    public void Each_kind_pays_its_item(Type kinds, string items) =>
        Assert.Equal(items, string.Join(' ', Enum.GetValues(kinds).Cast<Enum>().Select(RewardKinds.PayableItemOf)));

    /// <summary>Here "Heart" means endless hearts.</summary>
    [Fact]
    public void Each_kind_of_a_season_pays_its_item() => Assert.Equal(
        "- money - heart_with_second - shuffle undo free_move reverse hammer - - rent pack_blue pack_brown pack_green pack_purple - pack_legend",
        string.Join(' ', Enum.GetValues<SeasonPassRewardType>().Select(static type => new SeasonPassReward { Type = type, Amount = 1 }.Item?.Item.ToString() ?? "-")));
}
