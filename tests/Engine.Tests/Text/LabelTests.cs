using SkiaSharp;

namespace Engine.Tests.Text;

public sealed class LabelTests
{
    static readonly TextStyle style = new("display", 60, SKColors.White) { Outline = SKColors.Green, Depth = 4 };

    [Fact]
    public void A_swelling_text_is_sharp_again_when_it_rests()
    {
        using var game = Play(out var label);
        game.Draw().Dispose();
        label.Object.Transform.Scale = new Vector3(1.2f);
        var swelling = Pixels(game);
        Assert.True(game.Runtime.NeedsDrawing);
        var resting = Pixels(game);
        Assert.False(game.Runtime.NeedsDrawing);

        using var other = Play(out var alwaysLarge);
        alwaysLarge.Object.Transform.Scale = new Vector3(1.2f);

        Assert.NotEqual(swelling, resting);
        Assert.Equal(Pixels(other), resting);
    }

    [Fact]
    public void A_text_follows_its_rectangle_and_tells_layouts_what_it_needs()
    {
        using var game = Play(out var label);
        label.Text = "Merge ten equal coins";
        Assert.Single(label.Layout.Lines);
        var (width, height) = (label.PreferredSize.X, label.PreferredSize.Y);

        label.Object.Transform.Size = new Vector2(width - 1, 300);
        Assert.Equal(2, label.Layout.Lines.Count);
        Assert.Equal(2 * height, label.PreferredSize.Y);

        label.Object.Transform.Size = new Vector2(width, height);
        Assert.Single(label.Layout.Lines);

        (label.Wraps, label.SmallestSize, label.Margins) = (false, 10, new Vector4(width / 4, 0, width / 4, 0));
        Assert.InRange(label.Layout.Size, 29, 30);
    }

    [Fact]
    public void Names_keep_what_looks_like_tags()
    {
        using var game = Play(out var label);
        (label.Text, label.ReadsTags, label.Case) = ("<b>Ida</b>", false, LetterCase.Upper);

        Assert.Equal("<B>IDA</B>", label.Layout.Characters);
    }

    static HeadlessGame Play(out Label label)
    {
        Label made = null!;
        var game = Stage.Play(_ => made = Label.Add(Canvas.Add("page"), "Merge", style));
        label = made;
        return game;
    }

    static byte[] Pixels(HeadlessGame game)
    {
        using var picture = game.Draw();
        using var pixels = picture.PeekPixels();
        return pixels.GetPixelSpan().ToArray();
    }
}
