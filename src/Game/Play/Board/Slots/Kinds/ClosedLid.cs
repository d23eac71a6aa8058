using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The lid of a slot that isn't in play, in the wood of its table, with an engraved text.</summary>
public sealed class ClosedLid() : WorldVisual(BoardOrder.Slots), ILanguageChanged
{
    const float TextTop = 214;
    const float ClosingSeconds = 0.18f;

    readonly SKRoundRect hollow = new(SKRect.Create(SlotPlan.Width, SlotPlan.Height), SlotPlan.Radius);

    TableController? table;
    SlotArt lid = new(SlotLook.Closed);
    LidWordArt words = new("");

    /// <summary>How much of the slot is still open, from 0 to 1.</summary>
    float openShare;

    public Phrase Text
    {
        get;
        set
        {
            field = value;
            LanguageChanged();
        }
    }

    /// <summary>Slides shut over the slot, which has just been emptied.</summary>
    public void SlideShut()
    {
        ShowOpen(1);
        Tweens.Value(this, 1, 0, ClosingSeconds, ShowOpen).With(Ease.OutQuad).UntilTap();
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

        if (openShare > 0)
        {
            DrawClosing(pen);
            return;
        }

        pen.Draw(lid, -SlotPlan.Width / 2, -SlotPlan.Height / 2);
        if (words.Text != "")
            pen.Draw(words, -words.Size.Width / 2, TextTop - SlotPlan.Height / 2);
    }

    void ShowOpen(float share)
    {
        openShare = share;
        Redraw();
    }

    void DrawClosing(Pen pen)
    {
        var canvas = pen.Canvas;
        canvas.Save();
        canvas.Translate(-SlotPlan.Width / 2, -SlotPlan.Height / 2);
        pen.Draw(lid with { Look = SlotLook.Open }, 0, 0);
        canvas.ClipRoundRect(hollow, SKClipOperation.Intersect, antialias: true);
        pen.Draw(lid, 0, -openShare * SlotPlan.Height);
        canvas.Restore();
    }
}
