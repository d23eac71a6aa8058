namespace UiKit;

/// <summary>The stitched ribbon with a title on it. It unrolls from its middle.</summary>
public sealed partial class TitleRibbon : Visual
{
    const float UnrollSeconds = 0.26f;
    const float Beyond = 100;

    /// <summary>Rolled up closer than this, its tails would cross.</summary>
    const float Narrowest = 0.3f;

    RibbonArt art = new(640, Palette.Red);
    float share = 1;

    public SKColor RibbonColor
    {
        get => art.Color;
        set
        {
            art = art with { Color = value };
            Refresh();
        }
    }

    public Tween Unroll()
    {
        Show(0);
        return Tweens.Value(this, Narrowest, 1, UnrollSeconds, Show).With(Ease.OutBack, 0.8f);
    }

    /// <summary>Half unrolled, its two halves lie closer together and end in the middle.</summary>
    protected override void Draw(Pen pen)
    {
        if (share < Narrowest)
            return;

        if (share >= 1)
        {
            pen.Draw(art);
            return;
        }

        var (middle, hidden) = (art.Width / 2, (1 - share) * art.Width / 2);
        DrawHalf(pen, new SKRect(-Beyond, -Beyond, middle, art.Height + Beyond), hidden);
        DrawHalf(pen, new SKRect(middle, -Beyond, art.Width + Beyond, art.Height + Beyond), -hidden);
    }

    protected override void CopyFrom(Component original)
    {
        base.CopyFrom(original);
        RibbonColor = ((TitleRibbon)original).RibbonColor;
    }

    void DrawHalf(Pen pen, SKRect half, float shift)
    {
        pen.Canvas.Save();
        pen.Canvas.ClipRect(half);
        pen.Draw(art, shift);
        pen.Canvas.Restore();
    }

    void Show(float newShare)
    {
        share = newShare;
        Title.Object.Transform.Scale = new Vector3(Math.Max(0, newShare));
        Redraw();
    }
}
