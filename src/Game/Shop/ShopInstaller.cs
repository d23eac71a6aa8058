using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the shop and its offers to the level scene.</summary>
[StandIn("shop")]
public static class ShopInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerPiggyBank>();
        scene.Add<ShopController>();
        scene.AddPanel<PiggyBankPanelUIController>();
        scene.AddRewardPanelPart<PiggyBankRewardTile>(RewardPanelRow.Tiles);
    }
}
