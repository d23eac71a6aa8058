namespace Quenmarsh.Vellacor.Endless;

/// <summary>The reverse in challenge levels. It shares the stock and the board rules of the main game's, and costs a move.</summary>
public sealed class ReverseControllerChallenge : ArmedBoosterController
{
    public static ReverseControllerChallenge? Instance => The<ReverseControllerChallenge>();

    public override BoosterTypes BoosterType => BoosterTypes.REVERSE;

    static ReverseBoosterController Rules => ReverseBoosterController.Instance!;

    public int GetReverseCount() => Stock;

    public void StartReverse()
    {
        ControlAndCheckManager.PutBackHeldCoins();
        Rules.StartReverse();
    }

    public void ReverseSlot(VudoSlot slot)
    {
        if (Rules.TryReverse(slot, EventTypes.SNAP_SHOT))
            Rules.EndReverse();
    }

    public override bool CanTarget(VudoSlot slot) => Rules.CanTarget(slot);

    public override void Apply(VudoSlot slot) => ReverseSlot(slot);

    public override void Cancel() => Rules.Cancel();

    protected override void WhenActive() => this.Listen(ChallengeBoosters.DisarmingEvents, Cancel);
}
