/*
 * Stacks discs from back to front: a shadow, a darker rim set 7 lower, a white disc, a field in
 * the shirt's colour and the animal's icon, which is clipped to that field.
 */
using SkiaSharp;

namespace LavaQuest;

/// <summary>A player's round portrait; the own one has a golden frame.</summary>
public sealed record QuestPortraitArt(string Animal, SKColor Shirt, float Radius, bool IsMine = false) : Art
{
    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(24, below: 24);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Radius, Radius);
        var face = Shape.Disc(0, 0, Radius);
        canvas.Shadow(face, 12, 10, 0.5f);
        canvas.Fill(face.Lower(7), IsMine ? Palette.Gold.Dark(0.55f) : Shirt.Dark(0.6f));
        // The own portrait's white disc is 8 larger, so the gold one painted next leaves a white
        // rim.
        canvas.Fill(IsMine ? face.Inset(-8) : face, SKColors.White);
        if (IsMine)
            canvas.Fill(face, Brush.Metal(Palette.Gold));

        var inside = face.Inset(0.1f * Radius);
        canvas.Fill(inside, Brush.Down(Shirt.Light(0.6f), Shirt));
        using var clip = canvas.Within(inside);
        canvas.DrawCentred(new IconArt(Animal, 1.5f * Radius), 0, 0.12f * Radius);
    }
}
