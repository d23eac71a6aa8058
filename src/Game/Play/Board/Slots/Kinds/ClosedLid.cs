namespace Quenmarsh.Vellacor.Endless;

/// <summary>The lid of a slot that isn't in play, in the wood of its table, with an engraved text.</summary>
public sealed class ClosedLid() : WorldVisual(BoardOrder.Slots), ILanguageChanged
{
    const float TextTop = 214;

    TableController? table;
    SlotArt lid = new(SlotLook.Closed);
    LidWordArt words = new("");

    public Phrase Text
    {
        get;
        set
        {
            field = value;
            LanguageChanged();
        }
    }

    public void LanguageChanged()
    {
        words = words with { Text = Text.ToString() };
        Redraw();
    }

    protected override void Draw(Pen pen)
    {
        table ??= Object.GetInParents<TableController>();
        if (table is not null && !ReferenceEquals(table.Look, lid.Table))
            (lid, words) = (lid with { Table = table.Look }, words with { Table = table.Look });

        pen.Draw(lid, -SlotPlan.Width / 2, -SlotPlan.Height / 2);
        if (words.Text != "")
            pen.Draw(words, -words.Size.Width / 2, TextTop - SlotPlan.Height / 2);
    }
}
