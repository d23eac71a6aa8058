namespace Quenmarsh.Vellacor.Endless;

/// <summary>Opens the lock of its group as soon as it lies on top.</summary>
public sealed class VudoKey : VudoBase
{
    protected override CoinKind Kind => CoinKind.Key;
}
