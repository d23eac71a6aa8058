using SkiaSharp;

namespace LavaQuest;

/// <summary>A player on the quest: an animal's head on a pawn, 130 high, standing on <see cref="Foot"/>.</summary>
/// <param name="Animal">An icon file.</param>
/// <param name="Pose">0 cheers, 1 waves, 2 stands.</param>
public sealed record QuestPlayerArt(string Animal, SKColor Shirt, int Pose = 0) : Art
{
    public const int Poses = 3;

    /// <summary>The middle of the pawn's foot.</summary>
    public static readonly SKPoint Foot = new(64, 140);

    const string Body = "M-34 -4 Q-40 -50 -20 -62 H20 Q40 -50 34 -4 Q0 12 -34 -4 Z";
    const float HeadLength = 84;
    const float HeadRoom = 94;
    const float HeadY = -86;

    /// <summary>For each unit of the head.</summary>
    const float LeastPixels = 1.6f;

    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    static readonly string[] arms =
    [
        "M-26 -42 Q-48 -46 -50 -72 M26 -42 Q48 -46 50 -72",
        "M-26 -42 Q-48 -46 -50 -72 M26 -44 Q44 -36 42 -18",
        "M-26 -44 Q-44 -36 -42 -18 M26 -44 Q44 -36 42 -18",
    ];

    /// <summary>Turns any colour into a dark rim.</summary>
    static readonly float[] hardInk = [0, 0, 0, 0, 0.23f, 0, 0, 0, 0, 0.08f, 0, 0, 0, 0, 0.25f, 0, 0, 0, 14, -0.5f];

    public override SKSize Size => new(128, 154);

    public override SKRect Bounds => Grown(6);

    public override void Paint(SKCanvas canvas)
    {
        using var head = CreateHead(canvas);
        Paint(canvas, head);
    }

    /// <summary>For a crowd, in which many share a head.</summary>
    internal void Paint(SKCanvas canvas, SKImage head)
    {
        using var place = canvas.Moved(Foot.X, Foot.Y);
        canvas.Fill(Shape.Oval(0, 0, 38, 10), QuestLook.Ink.Fade(0.4f), 3);
        canvas.StrokeContour(arms[Pose], 18, Shirt.Dark(0.62f));
        canvas.StrokeContour(arms[Pose], 11, Shirt.Light(0.12f));
        canvas.FillContour(
            Body, Brush.Across((Shirt.Dark(0.16f), 0), (Shirt.Light(0.3f), 0.3f), (Shirt, 0.62f), (Shirt.Dark(0.34f), 1)), Shirt.Dark(0.62f), 7);
        canvas.StrokeContour("M-30 -16 Q0 -4 30 -16", 6, SKColors.White.Fade(0.55f));
        canvas.DrawImage(head, SKRect.Create(-HeadRoom / 2, HeadY - HeadRoom / 2, HeadRoom, HeadRoom), smooth);
    }

    /// <summary>The head in a dark rim, which sets it off from any ground. It is drawn large, as the rim would be ragged at a small size.</summary>
    internal SKImage CreateHead(SKCanvas canvas)
    {
        var length = (int)MathF.Ceiling(HeadRoom * MathF.Max(LeastPixels, canvas.TotalMatrix.MapRadius(1)));
        var info = new SKImageInfo(length, length);
        using var bare = SKSurface.Create(info);
        bare.Canvas.Scale(length / HeadRoom);
        bare.Canvas.DrawCentred(new IconArt(Animal, HeadLength, 0), HeadRoom / 2, HeadRoom / 2);
        using var picture = bare.Snapshot();

        var softness = 1.6f * length / HeadRoom;
        using var blur = SKImageFilter.CreateBlur(softness, softness);
        using var harden = SKColorFilter.CreateColorMatrix(hardInk);
        using var dark = SKImageFilter.CreateColorFilter(harden, blur);
        using var rim = new SKPaint { ImageFilter = dark };
        using var rimmed = SKSurface.Create(info);
        rimmed.Canvas.DrawImage(picture, 0, 0, smooth, rim);
        rimmed.Canvas.DrawImage(picture, 0, 0, smooth);
        return rimmed.Snapshot();
    }
}
