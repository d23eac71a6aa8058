/*
 * Holds the painted parts of the mission pages: cards, the chests' board, key racks, worth tokens,
 * and the plates and pills around points and locks. Each record gets its size and state through
 * its constructor and paints itself from back to front, without keeping anything between calls.
 * Size is the area used for layout, while Bounds adds the margin for rims, shadows and glow that
 * reach past it. Texts and progress are not painted here.
 */
using SkiaSharp;

namespace MissionCenter.Controllers;

/// <summary>What a mission's card shows.</summary>
public enum MissionCardState { Open, Ready, Claimed, Locked }

/// <summary>The body of a mission's card: a picture field in its colour above a cream sheet. It glows while it can be claimed.</summary>
public sealed record MissionCardArt(SKColor Color, MissionCardState State) : Art
{
    /// <summary>
    /// LockedPillArt derives its width from this one, so the two change together.
    /// </summary>
    public const float Width = 470;
    public const float Height = 404;

    public override SKSize Size => new(Width, Height);

    /// <summary>
    /// Leaves room for the glow of a ready card, which starts 16 outside the frame and fades out
    /// further.
    /// </summary>
    public override SKRect Bounds => Grown(40);

    /// <summary>
    /// A locked card keeps just a hint of its colour, mixed 0.72 towards grey. Rim and picture
    /// field both take it from here.
    /// </summary>
    SKColor Tint => State == MissionCardState.Locked ? Color.Mix(Palette.Disabled, 0.72f) : Color;

    /// <summary>
    /// Gold and green tell ready and claimed apart. Open and locked cards have a rim in the tint,
    /// which is grey for the locked one.
    /// </summary>
    SKColor Rim => State switch
    {
        MissionCardState.Ready => Palette.Gold,
        MissionCardState.Claimed => Palette.Green,
        _ => Tint,
    };

    SKColor Foot => State switch
    {
        MissionCardState.Ready => SKColor.Parse("#FFE9AE"),
        MissionCardState.Claimed => SKColor.Parse("#DDF3C8"),
        _ => Palette.DeepCream,
    };

    public override void Paint(SKCanvas canvas)
    {
        var frame = Shape.Box(0, 0, Width, Height, 46);
        // The glow and the white line lie under the frame, so 16 and 5 of them stay visible around
        // it.
        if (State == MissionCardState.Ready)
        {
            canvas.Fill(frame.Inset(-16), Palette.Gold.Fade(0.9f), 16);
            canvas.Fill(frame.Inset(-5), SKColors.White);
        }

        canvas.Shadow(frame, 10, 9, 0.3f);
        // The darker copy, 9 lower, shows below the frame as its thick lower edge.
        canvas.Fill(frame.Lower(9), Rim.Dark(0.45f));
        canvas.Fill(frame, Brush.Down(Rim.Light(0.35f), Rim, Rim.Dark(0.1f)));
        var face = frame.Inset(9);
        canvas.Fill(face, Brush.Down(Palette.LightCream, Foot));
        // The field and the sheet are plain boxes; this clip gives them the round corners of the
        // face.
        using (canvas.Within(face))
        {
            canvas.Fill(Shape.Box(0, 0, Width, 198), Brush.Down(Tint.Light(0.25f), Tint));
            canvas.DrawCentred(new RaysArt(300, SKColors.White, 0.34f, 14), Width / 2, 108);
            canvas.FillContour("M0 196 V168 Q130 132 260 160 Q380 184 470 150 V196 Z", Tint.Dark(0.3f).Fade(0.45f));

            // The rays reach below the picture field.
            canvas.Fill(Shape.Box(0, 197, Width, Height - 197), Brush.Down(Palette.LightCream, Foot));
            // Covers the joint between field and sheet: the hill ends at 196, the sheet starts at
            // 197, and the line runs from 194 to 200.
            canvas.Fill(Shape.Box(0, 194, Width, 6), SKColors.White);
        }

        // Spans 167 to 193 before its blur, so it rests on the hill just above the white line.
        canvas.Fill(Shape.Oval(Width / 2, 180, 78, 13), Palette.Shadow.Fade(0.4f), 6);
    }
}

/// <summary>The board of the chests, in a golden frame.</summary>
public sealed record MissionBoardArt(SKColor Color, float Width = 1032, float Height = 258) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(34, below: 16);

    /// <summary>
    /// The golden frame is what the inner box, inset by 10, leaves uncovered. The thin light line
    /// lies 3 further in and fades out towards the bottom.
    /// </summary>
    public override void Paint(SKCanvas canvas)
    {
        var board = Shape.Box(0, 0, Width, Height, 50);
        canvas.Shadow(board, 14, 14, 0.5f);
        canvas.Fill(board.Lower(9), Palette.Gold.Dark(0.55f));
        canvas.Fill(board, Brush.Down(Palette.Gold.Light(0.5f), Palette.Gold, Palette.DeepGold));
        canvas.Fill(board.Inset(10), Brush.Down(Color.Dark(0.18f), Color.Dark(0.46f)));
        canvas.Outline(board.Inset(13), 3, Brush.Down(SKColors.White.Fade(0.5f), SKColors.White.Fade(0)));
    }
}

/// <summary>The keyholes of a stage's chest, filled from the left.</summary>
public sealed record KeyRackArt(int Keys, int Holes) : Art
{
    /// <summary>
    /// Each hole takes 50, and the 12 pad the ends. Three holes make a width of 162 with centres at
    /// 31, 81 and 131, which leaves 31 on both sides.
    /// </summary>
    public override SKSize Size => new(12 + 50 * Holes, 52);

    public override SKRect Bounds => Grown(8);

    public override void Paint(SKCanvas canvas)
    {
        var rack = Shape.Pill(0, 0, Size.Width, Size.Height);
        canvas.Fill(rack.Inset(-4), Palette.Gold);
        canvas.Fill(rack, MissionLook.MeadowNight);
        for (var i = 0; i < Holes; i++)
        {
            // With 2 keys and 3 holes, the first two places show a key and the third a keyhole.
            // Keys beyond the number of holes are not drawn.
            if (i < Keys)
                canvas.DrawTurned(new IconArt(Icon.Key, 50), 31 + 50 * i, 26, -8);
            else
                PaintKeyhole(canvas, 31 + 50 * i, 26);
        }
    }

    static void PaintKeyhole(SKCanvas canvas, float x, float y)
    {
        using var place = canvas.Moved(x, y);
        canvas.Fill(Shape.Disc(0, 0, 18), SKColors.White.Fade(0.22f));
        canvas.FillContour("M0 -11 A7.5 7.5 0 0 1 4 2 L7 12 H-7 L-4 2 A7.5 7.5 0 0 1 0 -11 Z", MissionLook.MeadowNight.Dark(0.5f));
    }
}

/// <summary>What a mission is worth, on the corner of its card: a key, or a pill for its points.</summary>
public sealed record MissionTokenArt(MissionVariant Variant) : Art
{
    /// <summary>
    /// The two shapes differ in size, so whoever places the token must go by Size and not assume a
    /// square.
    /// </summary>
    public override SKSize Size => Variant == MissionVariant.Pursuit ? new(166, 68) : new(82, 82);

    public override SKRect Bounds => Grown(10);

    public override void Paint(SKCanvas canvas)
    {
        if (Variant == MissionVariant.Pursuit)
        {
            // The pill starts at 30 to leave room for the magnifier, which is centred near its
            // left end. With its white rim of 4 it ends at 166, the full width.
            var pill = Shape.Pill(30, 3, 132, 62);
            canvas.Fill(pill.Lower(4), Palette.Shadow.Fade(0.35f), 4);
            canvas.Fill(pill.Inset(-4), SKColors.White);
            canvas.Fill(pill, Brush.Down(MissionLook.Town.Light(0.2f), MissionLook.Town));
            canvas.DrawCentred(new IconArt(Icon.Magnifier, 68), 32, 33);
            return;
        }

        canvas.Fill(Shape.Disc(41, 44, 42), Palette.Shadow.Fade(0.35f), 4);
        canvas.Fill(Shape.Disc(41, 41, 41), SKColors.White);
        // A radius of 35 on a disc of 41 leaves a white rim of 6.
        canvas.Fill(Shape.Disc(41, 41, 35), Brush.Down(MissionLook.Meadow, MissionLook.Meadow.Dark(0.35f)));
        canvas.DrawTurned(new IconArt(Icon.Key, 66), 41, 41, -10);
    }
}

/// <summary>The white rim around the points bar.</summary>
public sealed record PointsTrackArt(float Width, float Height) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(6);

    public override void Paint(SKCanvas canvas)
    {
        var track = Shape.Pill(0, 0, Width, Height);
        // The rim lies outside the given size, so a bar of the same width and height fits the
        // track exactly.
        canvas.Fill(track.Inset(-4), SKColors.White.Fade(0.9f));
        canvas.Fill(track, MissionLook.TownNight);
    }
}

/// <summary>The plate below a Pursuit chest, for the points that open it.</summary>
public sealed record PointsPlateArt : Art
{
    public override SKSize Size => new(104, 52);

    public override SKRect Bounds => Grown(6);

    public override void Paint(SKCanvas canvas)
    {
        var plate = Shape.Pill(0, 0, 104, 52);
        canvas.Fill(plate.Inset(-4), SKColors.White);
        canvas.Fill(plate, Brush.Down(MissionLook.Town.Light(0.25f), MissionLook.Town));
    }
}

/// <summary>What replaces the bar on the card of a stage that isn't open yet.</summary>
public sealed record LockedPillArt : Art
{
    /// <summary>
    /// The card's width less 72 gives 398, which leaves 36 on each side when centred on the card.
    /// </summary>
    public override SKSize Size => new(MissionCardArt.Width - 72, 66);

    /// <summary>
    /// The padlock is larger than the pill: centred at (26, 28) with a side of 104, it reaches 26
    /// past the left edge and 24 past the top, before its turn.
    /// </summary>
    public override SKRect Bounds => Grown(30);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Pill(0, 0, Size.Width, Size.Height), Palette.DisabledLip);
        canvas.DrawTurned(new IconArt(Icon.Lock, 104), 26, 28, -8);
    }
}
