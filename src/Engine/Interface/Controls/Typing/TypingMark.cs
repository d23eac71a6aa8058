/*
 * Draws the selection and caret in the style of the label on the same object, one line high and
 * vertically centred. InputField sets the positions, measured from the label's left edge, so the
 * mark scrolls along with the text.
 */
namespace Engine;

/// <summary>The caret and the selected part of a text that is being typed.</summary>
sealed class TypingMark : Visual
{
    public const float Width = 4;

    static readonly SKPaint paint = new();

    public TypingMark() => CatchesTouches = false;

    public bool ShowsCaret { get; set => Show(ref field, value); }

    public float Caret { get; set => Show(ref field, value); }

    public (float Start, float End) Selection { get; set => Show(ref field, value); }

    protected override void Draw(Pen pen)
    {
        var style = Object.Get<Label>()!.Style;
        var height = style.Size * style.LineHeight;
        var top = (pen.Size.Height - height) / 2;
        var color = style.Color;
        // The paint is shared, so each rectangle sets its colour first; the selection gets a
        // quarter of the pen's alpha, 255 giving 63.
        paint.Color = color.WithAlpha((byte)(pen.Color.Alpha / 4));
        if (Selection.Start != Selection.End)
            pen.Canvas.DrawRect(new SKRect(Math.Min(Selection.Start, Selection.End), top, Math.Max(Selection.Start, Selection.End), top + height), paint);

        paint.Color = color.WithAlpha(pen.Color.Alpha);
        if (ShowsCaret)
            pen.Canvas.DrawRect(SKRect.Create(Caret, top, Width, height), paint);
    }
}
