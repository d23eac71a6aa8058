/*
 * Answers questions about the coins by filtering Coins() from place 0, so those below
 * FirstPlayablePlace count too and empty places don't. GetOpenedSlotInfo writes the same sequence
 * out as parallel lists for saving.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>How many coins of which kind lie here.</summary>
partial class VudoSlot
{
    public int SpesificVudoCount(VudoUsageType vudoUsageType, int vudoIndex) =>
        Coins().Count(coin => coin.vudoUsageType == vudoUsageType && coin.vudoIndex == vudoIndex);

    public int SpesificVudoCount(IReadOnlyList<VudoUsageType> vudoUsageTypes) =>
        Coins().Count(coin => vudoUsageTypes.Contains(coin.vudoUsageType));

    public int GetSpesificVudoCountByGivenIndex(int vudoIndex) => Coins().Count(coin => coin.vudoIndex == vudoIndex);

    /// <summary>
    /// Adds vudoIndex + 1 for each matching coin, as indexes start at zero: indexes 0, 0 and 4 give
    /// 1 + 1 + 5 = 7.
    /// </summary>
    public int GetSumOfSpesificVudoNumbers(IReadOnlyList<VudoUsageType> vudoUsageTypes) =>
        Coins().Where(coin => vudoUsageTypes.Contains(coin.vudoUsageType)).Sum(static coin => coin.vudoIndex + 1);

    public List<VudoBase> GetAllSpesificCoins(VudoUsageType vudoUsageType) =>
        [.. Coins().Where(coin => coin.vudoUsageType == vudoUsageType)];

    /// <summary>The coins as they are saved, bottom to top.</summary>
    public SlotVudoInfo GetOpenedSlotInfo()
    {
        var info = new SlotVudoInfo();
        foreach (var coin in Coins())
        {
            // The four lists must grow together, since entry i in each describes the same coin.
            info.PlacedVudoIndexes.Add(coin.vudoIndex);
            info.VudoUsageTypes.Add(coin.vudoUsageType);
            info.GUUIDList.Add(coin.guiid ?? SpawnManager.NoGroup);
            info.VudoShutterStates.Add(ShutterOf(coin));
        }

        return info;
    }
}
