/*
 * Connects the free move's tile to its controller: Begin only asks for the start, and the tile
 * changes when events arrive. The start event locks the bar and shows the hint, a wrong click
 * shakes the hint, and an end or a cancellation releases the bar.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The free move's tile.</summary>
public sealed class FreeMoveBoosterButton : ArmedBoosterButton
{
    public override BoosterTypes BoosterType => BoosterTypes.FREE_MOVE;

    protected override void Begin() => FreeMoveBoosterController.Instance?.StartFreeMove();

    protected override void WhenActive()
    {
        // Registers the listeners for stock, unlock and fullness; without it the tile would miss
        // those updates.
        base.WhenActive();
        this.Listen(EventTypesBooster.BOOSTER_FREE_MOVE_STARTED, OnArmed);
        this.Listen(EventTypesBooster.BOOSTER_FREE_MOVE_WRONG_CLICK, ShakePopup);
        this.Listen([EventTypesBooster.BOOSTER_FREE_MOVE_ENDED, EventTypesBooster.BOOSTER_FREE_MOVE_CANCELED], OnDisarmed);
    }
}
