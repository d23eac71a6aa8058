namespace Quenmarsh.Vellacor.Endless;

/// <summary>A slot kind whose top bundle can be lifted and moved. Bundles are lists of coins, lowest first.</summary>
public interface IVudoTransfer
{
    /// <summary>Lifts the top bundle.</summary>
    void RaiseLastBundleCoinsPositions();

    /// <summary>Puts lifted coins back down after a delay; those that fly to another slot are left alone.</summary>
    void ResetLastBundleCoinsPositions(float delay);

    /// <summary>The run of like coins that a tap would lift; null when the slot is empty, no coins when its top can't be lifted.</summary>
    List<VudoBase>? GetLastOrderVudoBundle();

    List<VudoBase>? GetLastOrderVudoBundleIfHiddenCoins();

    List<List<VudoBase>>? GetAllVudoBundles();

    List<VudoBase> GetVudoBundleByGuid(string? guiid, VudoUsageType vudoUsageType);

    int SpesificVudoCount(VudoUsageType vudoUsageType, int vudoIndex);

    int SpesificVudoCount(IReadOnlyList<VudoUsageType> vudoUsageTypes);

    int GetSpesificVudoCountByGivenIndex(int vudoIndex);

    int GetSumOfSpesificVudoNumbers(IReadOnlyList<VudoUsageType> vudoUsageTypes);

    List<VudoBase> GetAllSpesificCoins(VudoUsageType vudoUsageType);
}
