/*
 * Declares the slot's side of IVudoTransfer: lifting, finding bundles, and counting coins by kind
 * or index. A tap on an opened slot asks for the lift, and both the lift and the put-down work on
 * what GetLastOrderVudoBundle returns.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Bundles: the runs of like coins that move together.</summary>
partial class VudoSlot : IVudoTransfer
{
    public void RaiseLastBundleCoinsPositions() => throw new NotImplementedException();

    public void ResetLastBundleCoinsPositions(float delay) => throw new NotImplementedException();

    /// <summary>
    /// The lift takes null or an empty list as nothing to raise, judges the whole bundle by its
    /// first coin and raises the last coin first, so the order of the list matters.
    /// </summary>
    public List<VudoBase>? GetLastOrderVudoBundle() => throw new NotImplementedException();

    public List<VudoBase>? GetLastOrderVudoBundleIfHiddenCoins() => throw new NotImplementedException();

    public List<List<VudoBase>>? GetAllVudoBundles() => throw new NotImplementedException();

    public List<VudoBase> GetVudoBundleByGuid(string? guiid, VudoUsageType vudoUsageType) => throw new NotImplementedException();

    public int SpesificVudoCount(VudoUsageType vudoUsageType, int vudoIndex) => throw new NotImplementedException();

    public int SpesificVudoCount(IReadOnlyList<VudoUsageType> vudoUsageTypes) => throw new NotImplementedException();

    public int GetSpesificVudoCountByGivenIndex(int vudoIndex) => throw new NotImplementedException();

    public int GetSumOfSpesificVudoNumbers(IReadOnlyList<VudoUsageType> vudoUsageTypes) => throw new NotImplementedException();

    public List<VudoBase> GetAllSpesificCoins(VudoUsageType vudoUsageType) => throw new NotImplementedException();
}
