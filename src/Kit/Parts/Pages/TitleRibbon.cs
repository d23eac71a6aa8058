/*
 * Draws a ribbon whose visible width follows share, which also scales the title. Unroll animates
 * share through Show, and Draw picks between nothing, two clipped halves and the whole art.
 */
namespace UiKit;

/// <summary>A title ribbon that unrolls from its centre.</summary>
public sealed partial class TitleRibbon : Visual
{
    const float UnrollSeconds = 0.26f;
    const float ClipMargin = 100;

    /// <summary>Below this share the tails would overlap.</summary>
    const float MinUnrollShare = 0.3f;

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
        // Hides the ribbon at once, as a caller such as PopupSheet may start the tween after a
        // delay.
        Show(0);
        return Tweens.Value(this, MinUnrollShare, 1, UnrollSeconds, Show).With(Ease.OutBack, 0.8f);
    }

    /// <summary>While unrolling, both halves are shifted inwards and clipped at the centre.</summary>
    protected override void Draw(Pen pen)
    {
        if (share < MinUnrollShare)
        {
            pen.Expect(art);
            return;
        }

        // Ease.OutBack overshoots, so share can pass 1; only the title grows beyond full size
        // then.
        if (share >= 1)
        {
            pen.Draw(art);
            return;
        }

        // With a width of 640 and a share of 0.5, each half moves 160 inwards and is clipped at
        // 320, leaving 160 to 480 visible.
        var (middle, hidden) = (art.Width / 2, (1 - share) * art.Width / 2);
        DrawHalf(pen, new SKRect(-ClipMargin, -ClipMargin, middle, art.Height + ClipMargin), hidden);
        DrawHalf(pen, new SKRect(middle, -ClipMargin, art.Width + ClipMargin, art.Height + ClipMargin), -hidden);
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
