namespace Quenmarsh.Vellacor.Endless;

partial class VudoBase
{
    /// <summary>How the coin travels.</summary>
    public VudoMovement VudoMovement;

    VudoVisual visual;

    /// <summary>Above 0 it covers what is nearer to the viewer, as coins in the air do.</summary>
    public int DrawOrder
    {
        set => visual.Order = value;
    }

    /// <summary>What the face shows besides the value.</summary>
    protected virtual CoinKind Kind => CoinKind.Plain;

    protected override void BuildLook()
    {
        visual = Object.Add<VudoVisual>(visual => visual.Coin = this);
        VudoMovement = Object.Add<VudoMovement>(movement => movement.ResetLocalScaleAction = Land);
    }

    void ShowValue() => visual.Art = new StandingCoinArt(vudoIndex + 1, Front: true, Kind);
}
