namespace Quenmarsh.Vellacor.Endless;

partial class SlotCompleted
{
    const float TickDelaySeconds = 0.14f;
    const float TickSeconds = 0.22f;

    SlotCompletedDecorator decorator;
    ClosedLid lid;
    WorldPicture tick;

    protected override void BuildLook()
    {
        lid = Object.AddChild("Lid").Add<ClosedLid>();
        decorator = Object.Add<SlotCompletedDecorator>();
    }

    /// <summary>A tick over the lid's lock tells a cleared slot from an inactive one. It is added on first use, as only challenges clear slots.</summary>
    protected override void WhenCreated()
    {
        tick = WorldPicture.Add(Object, new DoneArt(104), name: "Tick");
        (tick.Order, tick.Offset) = (BoardOrder.CoinBadges, new Vector2(0, 18));
    }

    void CloseLid()
    {
        lid.SlideShut();
        tick.Object.Transform.Scale = Vector3.Zero;
        tick.ScaleTo(1, TickSeconds).With(Ease.OutBack, Motions.Overshoot).After(TickDelaySeconds).UntilTap();
    }
}
