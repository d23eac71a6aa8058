namespace Quenmarsh.Vellacor.Endless;

/// <summary>Its value is unknown until it lies on top.</summary>
public sealed class VudoHidden : VudoBase
{
    protected override CoinKind Kind => CoinKind.Hidden;
}
