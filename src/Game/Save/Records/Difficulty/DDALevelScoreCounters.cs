namespace Quenmarsh.Vellacor.Endless;

/// <summary>Boosters and play-ons used in one level of a chapter.</summary>
public sealed class DDALevelScoreCounters
{
    public bool WasMicroHardened;
    public int Fails;
    public int ShuffleUsedCount;
    public int PlayOnUsedCount;
    public int RentUsedCount;
    public int HammerUsedCount;
    public int FreeMoveUsedCount;
}
