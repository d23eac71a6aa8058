namespace UiKit;

/// <summary>The appearance of a slot without its coins.</summary>
public enum SlotLook
{
    /// <summary>A velvet hollow with a slit at every place.</summary>
    Open,

    /// <summary>A blue lid with a padlock, opened with gold.</summary>
    Locked,

    /// <summary>The blue lid with an open padlock, opened by a tap.</summary>
    Free,

    /// <summary>The blue lid without a padlock.</summary>
    Lid,

    /// <summary>A purple lid with an hourglass.</summary>
    ForRent,

    /// <summary>A plain wooden lid, for a slot that isn't available yet.</summary>
    Closed,
}

/// <summary>
/// A slot of the board. Coins, prices and texts are drawn on top; an open slot shows slits at the places
/// that no coin takes, and the shadow of the front coin.
/// </summary>
public sealed record SlotArt(SlotLook Look, int Coins = 0) : Art
{

    static readonly Shape outline = Shape.Box(0, 0, SlotPlan.Width, SlotPlan.Height, SlotPlan.Radius);

    public TableLook Table { get; init; } = TableLook.Maple;

    SKColor Depth => Table.Velvet.Top.Dark(0.6f);

    public override SKSize Size => new(SlotPlan.Width, SlotPlan.Height);

    public override SKRect Bounds => Grown(6);

    public override void Paint(SKCanvas canvas)
    {
        switch (Look)
        {
            case SlotLook.Open:
                PaintHollow(canvas);
                PaintSlits(canvas);
                PaintCoinShadow(canvas);
                break;
            case SlotLook.Locked or SlotLook.Free or SlotLook.Lid:
                PaintLid(canvas, SKColor.Parse("#7C93C9"));
                PaintGroove(canvas, 14, SKColors.Black.Fade(0.16f), SKColors.White.Fade(0.28f));
                if (Look != SlotLook.Lid)
                    canvas.DrawCentred(new IconArt(Look == SlotLook.Free ? Icon.OpenLock : Icon.Lock, SlotPlan.LockLength, 0.35f), SlotPlan.Width / 2, SlotPlan.Lock);
                break;
            case SlotLook.ForRent:
                PaintLid(canvas, SKColor.Parse("#A077E6"));
                PaintGroove(canvas, 14, SKColors.Black.Fade(0.16f), SKColors.White.Fade(0.28f));
                canvas.DrawCentred(new IconArt(Icon.Hourglass, 100, 0.35f), SlotPlan.Width / 2, 172);
                break;
            case SlotLook.Closed:
                PaintLid(canvas, Table.Lid, shine: 0.7f);
                PaintGroove(canvas, 16, Table.Lip.Fade(0.5f), Table.Shine.Fade(0.6f));
                PaintCarving(canvas, 116, turn: 0);
                PaintCarving(canvas, 286, turn: 180);
                PaintEngravedLock(canvas, SlotPlan.Width / 2, SlotPlan.Height / 2 - 16);
                break;
        }
    }

    void PaintHollow(SKCanvas canvas)
    {
        canvas.Fill(
            Shape.Box(-3, -2, SlotPlan.Width + 6, SlotPlan.Height + 7, SlotPlan.Radius + 3),
            Brush.Down(Table.Lip.Fade(0), Table.Shine).Between(SlotPlan.Height - 120, SlotPlan.Height + 6));
        canvas.Fill(
            Shape.Box(-3, -4, SlotPlan.Width + 6, 0.6f * SlotPlan.Height, SlotPlan.Radius + 3),
            Brush.Down(Table.Lip.Fade(0.9f), Table.Lip.Fade(0)).Between(-4, 120));
        canvas.Fill(outline, Table.Velvet.Brush);
        canvas.InnerShadow(outline, 16, 12, Depth.Fade(0.62f));
        canvas.InnerShadow(outline, 0, 5, Depth.Fade(0.5f));
    }

    /// <summary>One slit per place, at the coin's foot. The rear place never shows, and the last two are cut short by the curve.</summary>
    void PaintSlits(SKCanvas canvas)
    {
        for (var place = Math.Max(1, Coins); place < SlotPlan.Places; place++)
        {
            var width = place switch { SlotPlan.Places - 1 => 58, SlotPlan.Places - 2 => 74, _ => 86 };
            var left = (SlotPlan.Width - width) / 2;
            var top = SlotPlan.FaceCentre(place).Y + 55;
            canvas.Fill(Shape.Pill(left, top, width, 7), Depth.Fade(0.6f));
            canvas.Fill(Shape.Pill(left + 1, top + 6, width - 2, 2.5f), Table.Velvet.Bottom.Light(0.5f).Fade(0.28f));
        }
    }

    void PaintCoinShadow(SKCanvas canvas)
    {
        if (Coins == 0)
            return;

        var foot = SlotPlan.FaceCentre(Coins - 1).Y + 9;
        using var clip = canvas.Within(outline);
        canvas.Fill(Shape.Oval(SlotPlan.Width / 2, foot, CoinHull.Diameter / 2 + 1, CoinHull.Lean * CoinHull.Diameter / 2),
            Depth.Fade(0.6f), blur: 7);
    }

    void PaintLid(SKCanvas canvas, SKColor color, float shine = 1)
    {
        canvas.Fill(outline.Inset(-3), Brush.Down(Table.Lip.Fade(0.9f), Table.Lip.Fade(0.5f)));
        canvas.Fill(outline, Brush.Down(color.Light(0.16f), color, color.Dark(0.08f)));
        canvas.Outline(outline.Inset(2.5f), 4, Brush.Down(
            SKColors.White.Fade(0.6f * shine), SKColors.White.Fade(0.05f), color.Dark(0.5f).Fade(0.35f * shine)));
    }

    static void PaintGroove(SKCanvas canvas, float inset, SKColor top, SKColor bottom) =>
        canvas.Outline(outline.Inset(inset), 3, Brush.Down(top, bottom));

    /// <summary>Three ornaments in a fan; waves are stacked instead.</summary>
    void PaintCarving(SKCanvas canvas, float y, float turn)
    {
        using var ornament = Table.Motif.Path();
        var isStacked = Table.Motif == TableMotif.Wave;
        foreach (var spread in (int[])[-52, 0, 52])
        {
            foreach (var (drop, color) in new[] { (2, Table.Shine.Fade(0.55f)), (0, Table.Lid.Dark(0.13f)) })
            {
                using var place = canvas.Moved(SlotPlan.Width / 2, y + drop, spread == 0 || isStacked ? 0.9f : 0.68f, isStacked ? turn : turn + spread);
                canvas.Translate(0, isStacked ? 0.4f * spread - 42 : -44);
                canvas.Fill(ornament, color);
            }
        }
    }

    void PaintEngravedLock(SKCanvas canvas, float x, float y)
    {
        var seat = Shape.Disc(x, y, 38);
        canvas.Fill(seat, Brush.Down(Table.Lip, Table.Lid.Dark(0.14f)));
        canvas.Outline(seat, 3, Brush.Down(Table.Lip.Dark(0.2f), Table.Shine));

        var brass = Table.Shine;
        using var place = canvas.Moved(x, y, 0.34f);
        using var shackle = Contour.Of("M-27 0 V-20 A27 30 0 0 1 27 -20 V0");
        canvas.Outline(shackle, 14, brass);
        canvas.Fill(Shape.Box(-42, -8, 84, 60, 14), brass);
    }
}
