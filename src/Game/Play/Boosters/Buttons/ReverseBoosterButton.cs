/*
 * Connects the reverse tile to ReverseBoosterController: a tap starts the reverse, and the tile
 * follows the outcome through booster events and the controller's Canceled callback.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The reverse booster's tile.</summary>
public sealed class ReverseBoosterButton : ArmedBoosterButton
{
    public override BoosterTypes BoosterType => BoosterTypes.REVERSE;

    protected override void Begin() => ReverseBoosterController.Instance?.StartReverse();

    protected override void WhenActive()
    {
        // The armed flag is static and outlives a scene reload.
        GlobalVariables.IsReverseActive = false;
        base.WhenActive();
        this.Listen(EventTypesBooster.BOOSTER_REVERSE_STARTED, OnArmed);
        this.Listen(EventTypesBooster.BOOSTER_CAN_NOT_REVERSE, ShakePopup);
        this.Listen(EventTypesBooster.BOOSTER_REVERSE_ENDED, OnDisarmed);
        // Subscribed by hand, so WhenInactive has to remove it; otherwise a tile that is activated
        // again would run OnDisarmed twice for one cancel.
        ReverseBoosterController.Instance?.Canceled += OnDisarmed;
    }

    protected override void WhenInactive()
    {
        ReverseBoosterController.Instance?.Canceled -= OnDisarmed;
        base.WhenInactive();
    }
}
