namespace Quenmarsh.Vellacor.Endless;

/// <summary>Stays where it is until its key comes.</summary>
public sealed class VudoLocked : VudoBase
{
    protected override CoinKind Kind => CoinKind.Lock;
}
