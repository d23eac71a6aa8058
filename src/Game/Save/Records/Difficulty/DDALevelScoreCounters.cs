namespace Quenmarsh.Vellacor.Endless;

/// <summary>How much help one level of a chapter took.</summary>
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
