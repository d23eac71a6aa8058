/*
 * Brings the free move into challenge levels by handing targeting, starting and cancelling to the
 * main game's FreeMoveBoosterController, while the charge is made here. StartFreeMove takes
 * nothing from the stock; EndFreeMove disarms the booster, spends one, raises the ended event and
 * reports the use. While the component is active, the disarming events call Cancel, which charges
 * nothing here.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The free move in challenge levels. It shares the stock and the board rules of the main game's, but counts no uses.</summary>
public sealed class FreeMoveControllerChallenge : ArmedBoosterController
{
    public static FreeMoveControllerChallenge? Instance => The<FreeMoveControllerChallenge>();

    public override BoosterTypes BoosterType => BoosterTypes.FREE_MOVE;

    protected override bool CountsUses => false;

    static FreeMoveBoosterController Rules => FreeMoveBoosterController.Instance!;

    public int GetFreeMoveCount() => Stock;

    public void StartFreeMove()
    {
        ControlAndCheckManager.PutBackHeldCoins();
        Rules.StartFreeMove();
    }

    public void EndFreeMove()
    {
        FreeMoveBoosterController.SetArmed(false);
        ChangeAmount(-1);
        EventTypesBooster.BOOSTER_FREE_MOVE_ENDED.Raise();
        ReportUse();
    }

    /// <summary>
    /// The pattern also turns away a null slot, so the shared rules are asked only about a
    /// clickable, active one.
    /// </summary>
    public override bool CanTarget(VudoSlot slot) => slot is { IsClickable: true, Object.IsActive: true } && Rules.CanTarget(slot);

    public override void Apply(VudoSlot slot) => FreeMoveBoosterController.RaiseClickedBundleCoinsPositions(slot);

    public override void Cancel() => Rules.Cancel();

    protected override void WhenActive() => this.Listen(ChallengeBoosters.DisarmingEvents, Cancel);
}
