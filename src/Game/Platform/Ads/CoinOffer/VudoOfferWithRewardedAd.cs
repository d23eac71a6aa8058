namespace Quenmarsh.Vellacor.Endless;

/// <summary>Extra coins that wait on a slot for the player to watch an ad.</summary>
/// <param name="decorations">The ice and the ad icon, which leave with the coins.</param>
public sealed class VudoOfferWithRewardedAd(List<VudoBase> coins, params SceneObject[] decorations)
{
    public readonly List<VudoBase> vudoList = coins;
    public readonly int VudoIndex = coins[0].vudoIndex;
    public readonly int VudoCount = coins.Count;

    /// <summary>True if a real coin has taken one of the offered places, as an undo can cause.</summary>
    public bool IsDisplaced => vudoList.Exists(static coin => coin.Object.Parent?.Get<SlotPlacePoint>() is not { attachedVudo: null });

    public void RemoveFromBoard()
    {
        foreach (var coin in vudoList)
        {
            coin.Object.Parent?.Get<SlotPlacePoint>()?.SetAttachedFrozenOfferVudo(null);
            coin.DestroySequence();
        }

        vudoList.Clear();
        foreach (var decoration in decorations)
            decoration.Destroy();
    }
}
