namespace Quenmarsh.Vellacor.Endless;

/// <summary>One coin value of a level: whether it has appeared, and whether it has been retired since.</summary>
public sealed class VudoInfo : BaseData
{
    public int vudoIndex;
    public bool HasOpened;
    public bool HasClosed;
    public bool test_bool = true;

    public VudoInfo() { }

    public VudoInfo(int coinindex, bool hasopened, bool hasclosed)
    {
        vudoIndex = coinindex;
        HasOpened = hasopened;
        HasClosed = hasclosed;
    }

    public bool IsInPlay => HasOpened && !HasClosed;
}
