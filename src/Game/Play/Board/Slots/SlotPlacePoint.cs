namespace Quenmarsh.Vellacor.Endless;

/// <summary>One place of a slot's stack: it holds at most one coin.</summary>
public sealed class SlotPlacePoint : Component
{
    public VudoBase? attachedVudo;

    /// <summary>An offered coin shown frozen on this place.</summary>
    public VudoBase? attachedFrozenOfferVudo;

    /// <summary>The place behind this one; null at the bottom of the stack.</summary>
    public SlotPlacePoint? Below { get; private set; }

    /// <summary>The place in front of this one.</summary>
    public SlotPlacePoint? Above { get; private set; }

    public VudoBase? GetAttachedVudo() => attachedVudo;

    public void SetAttachedVudo(VudoBase? coin) => attachedVudo = coin;

    public void SetAttachedFrozenOfferVudo(VudoBase? coin) => attachedFrozenOfferVudo = coin;

    /// <summary>Clears the reference without changing the coin.</summary>
    public void DeleteVudoReference() => attachedVudo = null;

    /// <summary>Removes the coin from the board.</summary>
    public void DestroyVudoForMerge()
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
            if (coin != attachedVudo && coin != attachedFrozenOfferVudo)
                coin.DestroySequence();
        }
    }

    internal void StandOn(SlotPlacePoint? below)
    {
        Below = below;
        if (below is not null)
            below.Above = this;
    }
}
