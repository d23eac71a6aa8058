namespace Quenmarsh.Vellacor.Endless;

/// <summary>Fits everywhere and takes the value of the coins it lands on.</summary>
public sealed class VudoRainbow : VudoBase
{
    protected override CoinKind Kind => CoinKind.Rainbow;
}
