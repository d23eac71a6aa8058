namespace Quenmarsh.Vellacor.Endless;

partial class VudoBase
{
    public VudoMovement VudoMovement;

    VudoVisual visual;

    /// <summary>Values above 0 draw the coin over nearer ones; used for flying coins.</summary>
    public int DrawOrder
    {
        set => visual.Order = value;
    }

    /// <summary>The coin's face style.</summary>
    public StandingCoinArt? Art => visual.Art;

    protected virtual CoinKind Kind => CoinKind.Plain;

    protected override void BuildLook()
    {
        visual = Object.Add<VudoVisual>(visual => visual.Coin = this);
        VudoMovement = Object.Add<VudoMovement>(movement => movement.ResetLocalScaleAction = Land);
    }

    void ShowValue() => visual.Art = new StandingCoinArt(vudoIndex + 1, Front: true, Kind);
}
