namespace Quenmarsh.Vellacor.Endless;

/// <summary>The shuffle's tile. Any shuffle locks the bar while it runs.</summary>
public sealed class ShuffleBoosterButton : BoosterBarButton
{
    public override BoosterTypes BoosterType => BoosterTypes.SHUFFLE;

    protected override void Begin()
    {
        EventTypes.SHUFFLE_BUTTON_CLICKED.Raise(new ShuffleButtonClickEventParameters(ShuffleButtonType.MainUI));
        if (ShuffleBoosterController.Instance?.ShuffleButtonClicked(rvAdWatched: false) == true)
            return;

        // The click cancelled a pending stuck decision, and no shuffle will restart the check.
        NoMoreMovesController.Instance?.HandleNoMoreMove();
        Tile.Refuse();
    }

    protected override void WhenActive()
    {
        base.WhenActive();
        this.Listen(EventTypesBooster.BOOSTER_SHUFFLE_STARTED, LockBar);
        this.Listen(EventTypesBooster.BOOSTER_SHUFFLE_ENDED, ReleaseBar);
    }
}
