/*
 * Builds and updates the coin's picture. BuildLook must run first, because the face, draw order
 * and shutter code all use the visual it creates. ShowValue then sets the face from the value and
 * Kind, while RefreshShutterVisual passes shutter state to a shutter whose PoseChanged event leads
 * back to ShowShutter.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class VudoBase
{
    public VudoMovement VudoMovement;

    VudoVisual visual;
    ShutterVisual? shutter;

    /// <summary>Values above 0 draw the coin over nearer ones; used for flying coins.</summary>
    public int DrawOrder
    {
        set
        {
            visual.Order = value;
            Attachment?.SetDrawOrder(value);
        }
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

    /// <summary>A shuttered coin is an ordinary coin that gets its shutter when it first needs one.</summary>
    void RefreshShutterVisual(bool animate)
    {
        if (vudoUsageType != VudoUsageType.ShutteredVudo)
            return;

        if (shutter is null)
        {
            shutter = Object.Add<ShutterVisual>();
            // Read through a lambda, so the shutter sees the current isMoving at each call.
            shutter.HasMovingCoins = () => isMoving;
            shutter.PoseChanged += ShowShutter;
        }

        shutter.SetState(hasShutter: true, shutterState, animate);
    }

    void ShowShutter()
    {
        // An OpenAmount of 0.25 gives 0.75: the face is OpenShutter and its upper 75% is drawn
        // closed. At 0 the whole face becomes ClosedShutter, so no overlay is needed.
        var closedShare = shutter is { HasShutter: true } ? 1 - shutter.OpenAmount : 0;
        var kind = closedShare >= 1 ? CoinKind.ClosedShutter : CoinKind.OpenShutter;
        if (shutter is { HasShutter: true } && visual.Art?.Kind != kind)
            visual.Art = new StandingCoinArt(vudoIndex + 1, Front: true, kind);

        visual.ShowClosingShutter(closedShare < 1 ? closedShare : 0);
    }
}
