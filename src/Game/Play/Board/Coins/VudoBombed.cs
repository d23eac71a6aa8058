namespace Quenmarsh.Vellacor.Endless;

/// <summary>Carries a bomb that ticks with every move.</summary>
public sealed class VudoBombed : VudoBase
{
    protected override CoinKind Kind => CoinKind.Bomb;
}
