using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Boosters.BoosterLevel;
using static Quenmarsh.Vellacor.Endless.BoosterTypes;

namespace Game.Tests.Boosters;

public sealed class BoosterStockTests
{
    static BuyBoosterMenu Menu => BuyBoosterMenu.Instance!;

    [Fact]
    public void Each_booster_unlocks_once_at_its_level_and_is_shown()
    {
        using var level = new PlayedLevel();
        Assert.Equal("Lv 4", Bar.HammerBooster.Tile.LockedUntil.ToString());
        (int Stage, BoosterTypes[] Unlocked)[] steps = [(4, [SHUFFLE, HAMMER]), (6, [FREE_MOVE]), (10, [REVERSE, UNDO])];
        foreach (var (stage, unlocked) in steps)
        {
            GlobalVariables.GameData.Player.CheckPointRealStage = stage;
            BoosterActivationController.Instance!.CheckAllBoosters();
            level.Advance(3.1f);
            foreach (var type in unlocked)
            {
                var popup = Assert.IsAssignableFrom<BoosterUnlockPopup>(UIShowController.Instance!.GetCurrentShowingUI());
                level.Advance(1.5f);
                Assert.Equal((type, true), (popup.BoosterType, popup.Demo.IsPlaying));
                level.Tap(popup.ClaimButton);
                level.Advance(0.4f);
                Assert.Equal(("", 1), (Bar.ButtonOf(type)!.Tile.LockedUntil.ToString(), Bar.ButtonOf(type)!.Tile.Count));
            }

            Assert.Null(UIShowController.Instance!.GetCurrentShowingUI());
        }

        level.Restart();
        Assert.All(BoosterInfo.All, static booster => Assert.Equal(1, booster.GetStock()));
    }

    [Theory]
    [InlineData(3, 810, 3, 0)]
    [InlineData(3, 809, 0, 809)]
    [InlineData(-3, 810, 0, 810)]
    [InlineData(int.MaxValue, 810, 0, 810)]
    public void An_empty_tile_sells_a_pack_for_gold(int packSize, int gold, int stock, int goldLeft)
    {
        using var level = With("1 2");
        GlobalVariables.RemoteConfigRecord.BuyBoosterCount = packSize;
        HammerBoosterController.Instance!.ChangeAmount(0, additive: false);
        MoneyManager.Instance!.SetMoneyAmount(gold);
        SaveLoadController.Instance!.SaveGameData();
        level.Use(HAMMER);
        level.Advance(0.6f);
        level.Tap(Menu.BuyButton);
        Assert.Equal((stock == 0, false), (Menu.Object.IsActive, GlobalVariables.IsHammerActive));

        level.Advance(0.3f);
        level.Kill();
        Assert.Equal((stock, goldLeft), (GetSetPlayerDataValues.GetHammerCount(), GetSetPlayerDataValues.GetMoney()));
    }
}
