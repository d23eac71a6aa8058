/*
 * Asks ShuffleBoosterController for a shuffle on a tap, and leaves the locking to the started and
 * ended events.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The shuffle's tile. Any shuffle locks the bar while it runs.</summary>
public sealed class ShuffleBoosterButton : BoosterBarButton
{
    public override BoosterTypes BoosterType => BoosterTypes.SHUFFLE;

    protected override void Begin()
    {
        // Without a controller the result is null, which also differs from true, so the tile
        // refuses then too.
        if (ShuffleBoosterController.Instance?.ShuffleButtonClicked(rvAdWatched: false) != true)
            Tile.Refuse();
    }

    protected override void WhenActive()
    {
        base.WhenActive();
        this.Listen(EventTypesBooster.BOOSTER_SHUFFLE_STARTED, LockBar);
        this.Listen(EventTypesBooster.BOOSTER_SHUFFLE_ENDED, ReleaseBar);
    }
}
