/*
 * Checks labels in a running headless game: their drawing over several frames, their layout and
 * the sizes they choose. Play builds a scene with one label and hands it out, and each test
 * changes that label and then reads its Layout or the drawn pixels. Tests of pixels draw into a
 * surface in memory. Where the final picture may take several frames, they repeat the drawing
 * until the game needs no more, with a limit of twenty seconds.
 */
using Engine.Tests.Window;
using SkiaSharp;

namespace Engine.Tests.Text;

public sealed class LabelTests
{
    static readonly TextStyle style = new("display", 60, SKColors.White) { Outline = SKColors.Green, Depth = 4 };

    [Fact]
    public void A_scaled_text_is_sharp_again_when_it_stops()
    {
        using var game = Play(out var label);
        using var window = new MemorySurface((int)Screen.Width, (int)Screen.Height);
        Assert.True(SpinWait.SpinUntil(() => Draw() && !game.Runtime.NeedsDrawing, TimeSpan.FromSeconds(20)));
        label.Object.Transform.Scale = new Vector3(1.2f);
        // The first frame after the change must be drawn at once but may be provisional, which is
        // why the game still asks for drawing.
        Assert.True(Draw() && game.Runtime.NeedsDrawing);
        var swelling = window.Bytes();
        Assert.True(SpinWait.SpinUntil(() => Draw() && !game.Runtime.NeedsDrawing, TimeSpan.FromSeconds(20)));
        var resting = window.Bytes();

        // A second game shows the label at the larger scale from its first frame and serves as the
        // reference. Its drawing reuses the surface, which is possible because the earlier
        // pictures were already taken out as bytes.
        using var other = Play(out var alwaysLarge);
        alwaysLarge.Object.Transform.Scale = new Vector3(1.2f);
        other.Runtime.Draw(window.Begin(default), 1);

        Assert.False(resting.SequenceEqual(swelling));
        Assert.True(resting.SequenceEqual(window.Bytes()));

        bool Draw() => game.Runtime.Draw(window.Begin(default), 1, window: null, window);
    }

    [Fact]
    public void A_large_count_shows_in_every_frame_and_leaves_no_pictures_behind()
    {
        using var game = Play(out var label);
        using var window = new MemorySurface((int)Screen.Width, (int)Screen.Height);
        label.Style = style with { Size = 250 };
        Assert.True(SpinWait.SpinUntil(Draw, TimeSpan.FromSeconds(20)));

        // Each new text gets a single try, so Draw must succeed in the first frame that shows it.
        for (var count = 1000; count < 1010; count++)
        {
            label.Text = $"{count}";
            Assert.True(Draw());
        }

        // Ten different counts were shown, and only one picture may remain.
        Assert.Equal(1, game.Runtime.Part<ScenePainter>().PictureCount);

        bool Draw() => game.Runtime.Draw(window.Begin(default), 1, window: null, window);
    }

    [Fact]
    public void A_text_follows_its_rectangle_and_reports_its_preferred_size()
    {
        using var game = Play(out var label);
        label.Text = "Merge ten equal coins";
        Assert.Single(label.Layout.Lines);
        var (width, height) = (label.PreferredSize.X, label.PreferredSize.Y);

        // One unit less than the preferred width forces a second line, and the preferred height
        // then counts both lines.
        label.Object.Transform.Size = new Vector2(width - 1, 300);
        Assert.Equal(2, label.Layout.Lines.Count);
        Assert.Equal(2 * height, label.PreferredSize.Y);

        label.Object.Transform.Size = new Vector2(width, height);
        Assert.Single(label.Layout.Lines);

        (label.Wraps, label.SmallestSize, label.Margins) = (false, 10, new Vector4(width / 4, 0, width / 4, 0));
        // The margins take a quarter of the width on each side. Half is left for a text that
        // filled the whole at size 60, so the size must drop to about 30.
        Assert.InRange(label.Layout.Size, 29, 30);
    }

    [Fact]
    public void Grouped_labels_shrink_to_the_size_in_which_all_visible_ones_fit()
    {
        using var game = Play(out var label);
        var other = Label.Add(Canvas.Add("other"), "Merge ten equal coins", style with { Size = 30 });
        foreach (var each in (Label[])[label, other])
            (each.Wraps, each.SmallestSize, each.Object.Transform.Size) = (false, 10, new Vector2(200, 80));

        new LabelGroup().Add(label, other);
        Assert.InRange(other.Layout.Size, 11, 29);
        // The group shrinks its labels by one common factor, so styles of 60 and 30 stay at two to
        // one, for example 40 and 20.
        Assert.Equal(2 * other.Layout.Size, label.Layout.Size, 0.01f);

        // Both texts now fit at full size, so the first label must grow back without being touched
        // itself.
        other.Text = "OK";
        Assert.Equal(60, label.Layout.Size);

        other.Text = "Merge ten equal coins";
        // The long text is back, but a hidden label must not hold the others down.
        other.Object.SetActive(false);
        Assert.Equal(60, label.Layout.Size);
    }

    [Fact]
    public void Names_keep_what_looks_like_tags()
    {
        using var game = Play(out var label);
        (label.Text, label.ReadsTags, label.Case) = ("<b>Ida</b>", false, LetterCase.Upper);

        // With ReadsTags off, the tags are ordinary characters and change to upper case with the
        // rest.
        Assert.Equal("<B>IDA</B>", label.Layout.Characters);
    }

    [Fact]
    public void Sprites_are_drawn_inline()
    {
        using var game = Play(out var label);
        TextSettings.Current.FindPicture = name => name == "Coin5" ? new Block(SKColors.Gold, 60, 60) : null;
        label.Text = """I<sprite="Coins" name="Coin5">I""";

        var letters = label.Layout.Letters;
        Assert.Equal(3, letters.Count);
        // The picture is 60 wide, so its middle should be about 30 from either neighbour; 20
        // leaves some tolerance.
        Assert.InRange(letters[1].Bounds.MidX, letters[0].Bounds.Right + 20, letters[2].Bounds.Left - 20);

        // The same letter stands on both sides, so the picture lies in the centre of the screen.
        Assert.Equal(SKColors.Gold, game.ColorAt((int)Screen.Width / 2, (int)Screen.Height / 2));
    }

    static HeadlessGame Play(out Label label)
    {
        // The scene is built inside Stage.Play, so the label exists when that returns. A lambda
        // cannot assign an out parameter, hence the local variable.
        Label made = null!;
        var game = Stage.Play(_ => made = Label.Add(Canvas.Add("page"), "Merge", style));
        label = made;
        return game;
    }
}
