/*
 * Checks drawn text by its pixels in bitmaps of 300 by 200. Draw gives a canvas to any drawing
 * code, DrawLabel uses it for a label in a short-lived game, and Ink measures the area that was
 * really painted. The tests compare that area, single pixels or whole pictures with the expected
 * place, colour or layout.
 */
using SkiaSharp;

namespace Engine.Tests.Text;

public sealed class TextDrawingTests
{
    static readonly TextStyle plain = new("text", 40, SKColors.Black);
    static readonly TextStyle outlined = new("display", 60, SKColors.White) { Outline = SKColors.Green, Depth = 4, Shadow = SKColors.Black };

    [Theory]
    [InlineData("display", "HIH", 0)]
    [InlineData("text", "HIH", 0)]
    [InlineData("text", "HIH", 40)]
    public void Centres_capitals(string face, string text, float maxWidth)
    {
        var ink = Ink(Draw(canvas => TextPainter.Draw(canvas, text, 150, 100, new TextStyle(face, 80, SKColors.Black), maxWidth: maxWidth)));

        // HIH is symmetrical and has neither descenders nor overhanging curves, so the middle of
        // its ink must be the requested point of 150, 100.
        Assert.InRange((ink.Top + ink.Bottom) / 2f, 99, 101);
        Assert.InRange((ink.Left + ink.Right) / 2f, 148, 152);
        // Zero stands for no limit. With a limit of 40, one more pixel is allowed for the edge.
        Assert.True(maxWidth == 0 || ink.Width <= maxWidth + 1);
    }

    [Fact]
    public void Overlaid_sentences_cover_each_other()
    {
        const string Hidden = "<color=#00000000>";
        var room = new TextBounds(290) { Align = TextAlign.Centre };
        // Both layouts hold the same sentence, and each makes transparent what the other shows.
        // Drawn over each other they must equal the plain sentence byte for byte, so colour tags
        // may not move any letter.
        var normal = TextLayout.Of($"You win {Hidden}1st place</color> in the race", plain, room);
        var highlight = TextLayout.Of($"{Hidden}You win </color>1st place{Hidden} in the race</color>", plain, room);
        var whole = TextLayout.Of("You win 1st place in the race", plain, room);

        var overlaid = Draw(canvas => { normal.Draw(canvas); highlight.Draw(canvas); });

        Assert.Equal(Draw(canvas => whole.Draw(canvas)).Bytes, overlaid.Bytes);
    }

    [Fact]
    public void Shows_the_beginning_in_its_place()
    {
        var layout = TextLayout.Of("MERGED", outlined);
        var whole = Ink(DrawLabel("MERGED", outlined, static _ => { }));
        var beginning = Ink(DrawLabel("MERGED", outlined, static label => label.ShownCharacters = 3));

        Assert.Equal(whole.Left, beginning.Left);
        // Outline and shadow reach beyond the third letter, so the ink may end a little after it,
        // but must end before the right side of the fourth.
        Assert.InRange(beginning.Right, layout.Letters[2].Bounds.Right, layout.Letters[3].Bounds.Right);
    }

    [Fact]
    public void Fades_an_outlined_text_as_one_piece()
    {
        var layout = TextLayout.Of("I", outlined with { Size = 150 });
        var letter = layout.Letters[0].Bounds;
        var picture = DrawLabel("I", layout.Style, static label => label.Color = SKColors.White.WithAlpha(128));

        // The white face lies over a green outline and a black shadow. If each were faded alone,
        // the lower ones would shine through, so the pixel must be pure white at alpha 128.
        Assert.Equal(new SKColor(255, 255, 255, 128), picture.GetPixel((int)letter.MidX, (int)letter.MidY));
    }

    static SKBitmap DrawLabel(string text, TextStyle style, Action<Label> change)
    {
        using var game = Stage.Play(_ =>
        {
            var label = Label.Add(Canvas.Add("page").Object, text, style);
            (label.Align, label.Rise) = (TextAlign.Left, TextRise.Top);
            // With the label at the origin and aligned to the top left, positions in its layout
            // can be compared directly with pixels of the picture.
            label.Object.Transform.PlaceAt(0, 0, 300, 200);
            change(label);
        });
        return Draw(canvas => game.Runtime.Draw(canvas, 1));
    }

    static SKBitmap Draw(Action<SKCanvas> draw)
    {
        var picture = new SKBitmap(300, 200);
        using var canvas = new SKCanvas(picture);
        draw(canvas);
        return picture;
    }

    /// <summary>
    /// Returns the smallest rectangle around all pixels with an alpha above 100, so faint smoothed
    /// edges do not count, or an empty one when nothing was painted. Right and Bottom lie one past
    /// the last pixel.
    /// </summary>
    static SKRectI Ink(SKBitmap picture)
    {
        var ink = SKRectI.Empty;
        for (var y = 0; y < picture.Height; y++)
        {
            for (var x = 0; x < picture.Width; x++)
            {
                // The first pixel replaces the empty rectangle, because a union with it would
                // stretch the result to the corner at 0, 0.
                if (picture.GetPixel(x, y).Alpha > 100)
                    ink = ink.IsEmpty ? SKRectI.Create(x, y, 1, 1) : SKRectI.Union(ink, SKRectI.Create(x, y, 1, 1));
            }
        }

        return ink;
    }
}
