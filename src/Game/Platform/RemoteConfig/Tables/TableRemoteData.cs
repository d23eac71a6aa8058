namespace Quenmarsh.Vellacor.Endless;

/// <summary>One table: its slots, their layout, and its balance.</summary>
public sealed class TableRemoteData
{
    public int TableIndex;
    public bool AdaptiveDiscount = true;
    public bool SlowCoins;
    public int SlotCount = 15;
    public LevelTablePropertiesRemote? LevelTablePropertiesRemote;
    public BalanceData? BalanceData;
}
