namespace Quenmarsh.Vellacor.Endless;

/// <summary>Held by a block of ice until enough merges have thawed it.</summary>
public sealed class VudoIced : VudoBase
{
    protected override CoinKind Kind => CoinKind.Iced;
}
