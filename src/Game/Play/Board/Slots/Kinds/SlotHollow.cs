namespace Quenmarsh.Vellacor.Endless;

/// <summary>The velvet hollow of a slot, with a slit at every free place and the shadow of the front coin.</summary>
public sealed class SlotHollow : WorldVisual
{
    static readonly SlotArt[] defaultArts = [.. Enumerable.Range(0, SlotPlan.Places + 1).Select(static coins => new SlotArt(SlotLook.Open, coins))];

    TableController? table;

    public VudoSlot Slot { get; set; } = null!;

    SlotArt[] Arts => (table ??= Object.GetInParents<TableController>())?.HollowArts ?? defaultArts;

    protected override void WhenStarted() => Screen.PaintSoon(Arts);

    protected override void Draw(Pen pen) => pen.Draw(Arts[CoinsAtRest()], -SlotPlan.Width / 2, -SlotPlan.Height / 2);

    /// <summary>Excludes lifted and flying coins.</summary>
    int CoinsAtRest()
    {
        var underPlanks = Math.Max(0, SlotPlan.Places - Slot.slots.Count);
        for (var i = Math.Min(Slot.slots.Count, SlotPlan.Places); i > 0; i--)
        {
            if (Slot.slots[i - 1].attachedVudo is { IsOnPlace: true, IsLifted: false })
                return underPlanks + i;
        }

        return underPlanks;
    }
}
