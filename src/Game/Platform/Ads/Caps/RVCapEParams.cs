namespace Quenmarsh.Vellacor.Endless;

/// <param name="RVCap">The placement's daily maximum.</param>
/// <param name="RVCount">The charges left.</param>
public sealed record RVCapEParams(int RVCap, int RVCount)
{
    public bool IsFull => RVCount == RVCap;

    public bool IsEmpty => RVCount == 0;
}
