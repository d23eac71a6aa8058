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
}
