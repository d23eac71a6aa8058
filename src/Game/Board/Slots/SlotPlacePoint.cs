namespace Quenmarsh.Vellacor.Endless;

/// <summary>One place of a slot's stack: it holds at most one coin.</summary>
public sealed class SlotPlacePoint : Component
{
    public VudoBase? attachedVudo;

    /// <summary>An offered coin shown frozen on this place.</summary>
    public VudoBase? attachedFrozenOfferVudo;

    public VudoBase? GetAttachedVudo() => attachedVudo;

    public void SetAttachedVudo(VudoBase? coin) => attachedVudo = coin;

    public void SetAttachedFrozenOfferVudo(VudoBase? coin) => attachedFrozenOfferVudo = coin;

    /// <summary>Forgets the coin without touching it.</summary>
    public void DeleteVudoReference() => attachedVudo = null;

    public void DestroyVudoForMerge() => DestroyThisOldVudo();

    public void DestroyThisOldVudo()
    {
        var coin = attachedVudo;
        attachedVudo = null;
        coin?.DestroySequence();
    }

    /// <summary>Clears away coins that still lie here although the place holds another.</summary>
    public void DestroyCoinsWithoutReference()
    {
        foreach (var coin in Object.AllInChildren<VudoBase>())
        {
            if (coin == attachedVudo)
                continue;

            if (coin.MemberOfSlotPlacePoint == this)
                coin.MemberOfSlotPlacePoint = null;

            coin.DestroySequence();
        }
    }
}
