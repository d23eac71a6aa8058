/*
 * Shows the part of a level's reward that goes to the piggy bank, and pays it in on a claim. The
 * pending share is read from the save both times, so the tile holds no amount of its own. AddTile
 * and ShowShare are static, so other panels can show the same tile.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The piggy bank's share on the reward panel.</summary>
public sealed class PiggyBankRewardTile : RewardPanelPart
{
    RewardTile tile = null!;

    /// <summary>
    /// False also while there is no remote config.
    /// </summary>
    public override bool CanShow => GlobalVariables.RemoteConfigRecord is { PiggyBankActive: true };

    public static int PendingShare => GlobalVariables.GameData.PiggyBankBorrowedMoney;

    public static RewardTile AddTile(SceneObject parent) =>
        Kit.WideRewardTile(parent, PiggyBankArt.Sign, Texts.Get("Gameplay_RewardPiggyBank"), TileArt.Rose);

    public static void ShowShare(RewardTile tile)
    {
        // A full bank shows a text in place of the counted share.
        if (GetSetPlayerDataValues.IsPiggyBankFull())
            tile.Amount = Texts.Get("Shop_PiggyBankFull");
        else
            tile.CountUp(PendingShare);
    }

    public override void OnClaimed(int multiplier) => PendingRewards.PayIntoPiggyBank(PendingShare, multiplier);

    protected override void BuildLook()
    {
        tile = AddTile(Object);
        Object.Transform.Size = tile.Object.Transform.Size;
    }

    protected override void WhenActive() => ShowShare(tile);
}
