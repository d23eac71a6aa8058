/*
 * Connects the hammer's tile to HammerBoosterController: a tap starts the hammer, and the
 * controller's events then arm the tile, hide its hint, shake it or disarm it.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The hammer's tile. The bar stays locked until the swing has ended.</summary>
public sealed class HammerBoosterButton : ArmedBoosterButton
{
    public override BoosterTypes BoosterType => BoosterTypes.HAMMER;

    protected override void Begin() => HammerBoosterController.Instance?.StartHammer();

    protected override void WhenActive()
    {
        base.WhenActive();
        this.Listen(EventTypesBooster.BOOSTER_HAMMER_HIT_STARTED, OnArmed);
        this.Listen(EventTypesBooster.BOOSTER_HAMMER_CLICK_SLOT, HideHint);
        this.Listen(EventTypesBooster.BOOSTER_HAMMER_WRONG_CLICK, ShakePopup);
        // A cancelled hammer never swings, so it needs its own way out; an aborted swing still
        // raises the return event.
        this.Listen([EventTypesBooster.BOOSTER_HAMMER_RETURN_ENDED, EventTypesBooster.BOOSTER_HAMMER_CANCELED], OnDisarmed);
    }
}
