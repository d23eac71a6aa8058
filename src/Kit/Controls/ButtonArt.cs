namespace UiKit;

/// <summary>A candy button without its text: a glossy face on a darker body, whose lower rim is the lip.</summary>
public sealed record ButtonArt(float Width, float Height, SKColor Color, bool Pressed = false) : Art
{
    const float Rim = 3;

    public float Radius { get; init; } = MathF.Min(0.34f * Height, 44);

    public float Lip { get; init; } = MathF.Round(Math.Clamp(0.09f * Height, 6, 14));

    /// <summary>Overrides the lip colour, which is otherwise a shade of the face.</summary>
    public SKColor? LipColor { get; init; }

    /// <summary>Off for small buttons placed on other art.</summary>
    public bool CastsShadow { get; init; } = true;

    /// <summary>The vertical centre for text and icons. It moves down when pressed.</summary>
    public float FaceCentre => (Height - Lip) / 2 + 1 + Sunk;

    public override SKSize Size => new(Width, Height);

    public override SKRect Middle => SKRect.Create(Width / 2 - 1, 0, 2, Height);

    /// <summary>The button at its minimum width. It stretches in the middle, so one cached picture serves every width.</summary>
    public ButtonArt Narrow => this with { Width = MathF.Min(Width, 2 * MathF.Ceiling(Radius + 0.1f * Height) + 8) };

    public override SKRect Bounds => CastsShadow ? Grown(3 * Lip, below: Lip) : base.Bounds;

    float Sunk => Pressed ? 0.7f * Lip : 0;

    float FaceHeight => Height - Lip;

    public static ButtonArt Disabled(float width, float height) =>
        new(width, height, Palette.Disabled) { LipColor = Palette.DisabledLip };

    /// <summary>The cream tile of a booster.</summary>
    public static ButtonArt Booster(float side) =>
        new(side, side, SKColor.Parse("#FFF3DC")) { Radius = 36, LipColor = SKColor.Parse("#D9A468") };

    /// <summary>The tile of a booster that isn't unlocked yet.</summary>
    public static ButtonArt LockedBooster(float side) => new(side, side, SKColor.Parse("#9FB4BF")) { Radius = 36 };

    /// <summary>White letters with an outline in the button's own shade.</summary>
    public static TextStyle Text(float size, SKColor button) =>
        new("display", size, SKColors.White) { Outline = button.Dark(0.55f), Depth = MathF.Max(2, 0.06f * size) };

    public static TextStyle DisabledText(float size) =>
        new("display", size, Palette.DisabledText) { Outline = Palette.DisabledOutline, OutlineWidth = 0.07f * size, Depth = 0.04f * size };

    public override void Paint(SKCanvas canvas)
    {
        if (CastsShadow)
            PaintShadow(canvas);

        canvas.Fill(Shape.Box(0, Sunk, Width, Height - Sunk, Radius),
            Brush.Down(LipColor ?? Color.Dark(0.3f), LipColor ?? Color.Dark(0.42f)).Between(FaceHeight - Radius, Height));
        canvas.Fill(Shape.Box(Rim, Sunk + Rim, Width - 2 * Rim, FaceHeight - Rim, Radius - Rim), Face());
        if (!Pressed)
            PaintGloss(canvas);

        PaintInnerLine(canvas);
    }

    Brush Face()
    {
        var shaded = Color.Mix(Color.Dark(0.5f), Pressed ? 0.2f : 0.12f);
        var face = Pressed
            ? Brush.Down((shaded, 0), (Color, 0.55f), (Color, 1))
            : Brush.Down((Color.Light(0.3f), 0), (Color, 0.55f), (shaded, 1));
        return face.Between(Sunk, Sunk + FaceHeight);
    }

    void PaintShadow(SKCanvas canvas)
    {
        var foot = Shape.Box(2, Lip / 2, Width - 4, Height - Lip / 2, Radius);
        canvas.Shadow(foot, Pressed ? 3 : 0.7f * Lip, Pressed ? 4 : 0.8f * Lip, 0.38f);
    }

    void PaintGloss(SKCanvas canvas)
    {
        var inset = Rim + 0.06f * Height;
        canvas.Fill(Shape.Box(inset, Rim + 0.055f * Height, Width - 2 * inset, 0.44f * FaceHeight, 0.72f * Radius),
            Brush.Down(SKColors.White.Fade(0.34f), SKColors.White.Fade(0.06f)).Between(Rim, FaceHeight / 2));
    }

    void PaintInnerLine(SKCanvas canvas)
    {
        var line = Shape.Box(4.5f, Sunk + 4.5f, Width - 9, FaceHeight - 6, Radius - 4);
        canvas.Outline(line, 3, Brush
            .Down(SKColors.White.Fade(Pressed ? 0.15f : 0.75f), SKColors.White.Fade(0), SKColors.White.Fade(0.12f))
            .Between(Sunk, Sunk + FaceHeight));
    }
}
