/*
 * Pins down which item each reward enum pays, by turning its values into one line of text and
 * comparing that with a fixed list. Enum.GetValues sorts by number, so a value that is added,
 * removed or moved past another changes the line, unless both pay the same. In the season's list a
 * dash stands for a type that gives no item. The other tests check that the kinds also survive the
 * gift box, and that payable items have an icon and a type in reports.
 */
using LoginKind = Quenmarsh.Vellacor.Endless.LoginReward.LoginRewardType;
using MissionKind = MissionCenter.Controllers.RewardType;
using RankKind = Quenmarsh.Leaderboard.RewardType;
using StreakKind = Quenmarsh.Vellacor.Endless.WinStreak.GiftTypes;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.WinStreak;
using Races.RaceEngineModule.Scripts.Data;

namespace Game.Tests.LiveOps;

/// <summary>Saves and served setups hold these kinds, so what each of them pays may never change.</summary>
public sealed class RewardKindTests
{
    /// <summary>
    /// Shared by the enums whose packs come last and in this order. Mission kinds have blue before
    /// green, so their list is written out.
    /// </summary>
    const string Packs = "pack_brown pack_green pack_blue pack_purple pack_legend";

    /// <summary>
    /// The items stand in the order of the enum's numbers, and "none" marks a value that pays
    /// nothing. A new kind belongs at the place its number gives it; an existing entry must keep
    /// its item, because stored numbers would otherwise pay something else.
    /// </summary>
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

    /// <summary>Paid steps of the rolling offer go through the gift box.</summary>
    [Fact]
    public void Each_kind_of_the_win_streak_fits_into_a_gift_box() => Assert.All(Enum.GetValues<StreakKind>(), static kind =>
        Assert.Equal(RewardKinds.ItemOf(kind), new GiftsInfo { GiftType = kind, GiftAmount = 1 }.ToGiftInfos().ToReward().Item));

    /// <summary>
    /// An item counts as payable when its reward has a category, so new items are covered without a
    /// change here. A report type equal to the item's own name counts as missing.
    /// </summary>
    [Fact]
    public void Everything_that_can_be_paid_has_an_icon_and_a_type_in_reports() => Assert.All(
        Enum.GetValues<ItemName>().Where(static item => new ItemReward(item, 1).Category is not null),
        static item => Assert.True(RewardChestAsset.GetRewardSprite(item) is not null && VrelCustomEvent.GetEconomyObjectItemType(item) != item.ToString()));

    /// <summary>Here "Heart" means endless hearts.</summary>
    [Fact]
    public void Each_kind_of_a_season_pays_its_item() => Assert.Equal(
        "- money - heart_with_second - shuffle undo free_move reverse hammer - - rent pack_blue pack_brown pack_green pack_purple - pack_legend",
        string.Join(' ', Enum.GetValues<SeasonPassRewardType>().Select(static type => new SeasonPassReward { Type = type, Amount = 1 }.Item?.Item.ToString() ?? "-")));
}
