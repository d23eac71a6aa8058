namespace UiKit;

/// <summary>A player's portrait: an animal in a white frame on the player's color.</summary>
public sealed record AvatarArt(Icon Animal, float Length, SKColor Color) : Art
{
    /// <summary>Off if the caller draws its own frame.</summary>
    public bool Framed { get; init; } = true;

    /// <summary>The player's own portrait, for use on a button.</summary>
    public static AvatarArt Portrait(Icon animal, float length) => new(animal, length, SKColor.Parse("#FFC36B")) { Framed = false };

    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0, below: 4);

    public override void Paint(SKCanvas canvas)
    {
        var frame = Shape.Box(0, 0, Length, Length, 0.28f * Length);
        var portrait = frame.Inset(Framed ? 0.06f * Length : 0);
        if (Framed)
        {
            canvas.Fill(frame.Lower(4), Color.Dark(0.5f));
            canvas.Fill(frame, SKColors.White);
        }

        canvas.Fill(portrait, Brush.Down(Color.Light(0.55f), Color.Light(0.1f)));

        using var clip = canvas.Within(portrait);
        canvas.DrawCentred(new IconArt(Animal, 0.8f * Length, 0.25f), Length / 2, 0.54f * Length);
    }
}
