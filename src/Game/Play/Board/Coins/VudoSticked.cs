namespace Quenmarsh.Vellacor.Endless;

/// <summary>Tied to its neighbours: they move together or not at all.</summary>
public sealed class VudoSticked : VudoBase
{
    protected override CoinKind Kind => CoinKind.Tied;
}
