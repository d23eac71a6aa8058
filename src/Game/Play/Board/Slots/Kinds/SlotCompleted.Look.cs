namespace Quenmarsh.Vellacor.Endless;

partial class SlotCompleted
{
    SlotCompletedDecorator decorator;

    protected override void BuildLook()
    {
        Object.AddChild("Lid").Add<ClosedLid>();
        decorator = Object.Add<SlotCompletedDecorator>();
    }

    /// <summary>A tick over the lid's lock tells a cleared slot from an inactive one. It is added on first use, as only challenges clear slots.</summary>
    protected override void WhenCreated()
    {
        var tick = WorldPicture.Add(Object, new DoneArt(104), name: "Tick");
        (tick.Order, tick.Offset) = (BoardOrder.CoinBadges, new Vector2(0, 18));
    }
}
