namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The coin values of the level in play: which have appeared, and which have been retired since. Values count from 0;
/// the number shown on a coin is one higher.
/// </summary>
public sealed class GameDataContainer : Component
{
    public static GameDataContainer? Instance => The<GameDataContainer>();

    /// <summary>The values in play, lowest first.</summary>
    public List<VudoInfo> GetNotClosedOpenedCoins() => throw new NotImplementedException();

    public int GetNotClosedOpenedCoinsCount() => throw new NotImplementedException();

    /// <summary>The lowest value in play.</summary>
    public VudoInfo GetNotClosedOpenedFirstVudo() => throw new NotImplementedException();

    /// <summary>The value to retire now that another has opened; -1 for none.</summary>
    public int GetFirstClosableVudo(int vudoTypeIndex) => throw new NotImplementedException();

    /// <summary>Opens every value up to the highest one on a new table.</summary>
    public void SetVudoInfosFromScratch(int maxVudoIndexInTable) => throw new NotImplementedException();

    /// <summary>Brings the list in line with how far the player is, without telling anyone.</summary>
    public void EnsureVudoInfosForProgress(int lastOpenedVudoNumber) => throw new NotImplementedException();

    /// <summary>A value comes onto the board and opens if it is new. The answer's <c>HasOpened</c> tells whether it opened just now.</summary>
    public VudoInfo GetVudoByEnum(int vudoTypeIndex) => throw new NotImplementedException();

    /// <param name="deletePhysically">Its coins leave the table, too.</param>
    public void SetCloseVudo(int vudoTypeIndex, bool deletePhysically) => throw new NotImplementedException();
}
