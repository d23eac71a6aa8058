/*
 * Plays the interface controls through simulated taps, drags and keys and checks what they report
 * and where their parts end up. Each test builds its page inside Stage.Play, mostly with Put, and
 * acts on it through the returned game. Change events write to the shared log, whose exact content
 * shows both that a real change is reported and that a silent or repeated one is not. The page is
 * 1080 by 1920 units, so a control left in the middle has its centre at X 540.
 */
using SkiaSharp;

namespace Engine.Tests.Interface;

public sealed class ControlTests : WithoutErrors
{
    readonly List<string> log = [];

    /// <summary>
    /// Gives the new object a size and a TouchArea before the control is added, and setUp runs as
    /// part of adding it.
    /// </summary>
    static T Put<T>(SceneObject parent, float width, float height, Action<T>? setUp = null) where T : Component, new()
    {
        var at = parent.AddChild(typeof(T).Name);
        at.Transform.Size = new Vector2(width, height);
        at.Add<TouchArea>();
        return at.Add(setUp);
    }

    [Fact]
    public void Toggle_flips_on_tap_and_reports_only_real_changes()
    {
        Toggle toggle = null!;
        using var game = Stage.Play(_ => toggle = Put<Toggle>(Canvas.Add("page"), 100, 100, made => made.Changed += on => log.Add(on.ToString())));
        game.Tap(toggle);
        game.Tap(toggle);
        // The second tap has already turned it off, so this changes nothing and must not be
        // logged.
        toggle.IsOn = false;
        // Turns it on without a report, which is why the next tap logs a second "False".
        toggle.SetSilently(true);
        game.Tap(toggle);
        toggle.Interactable = false;
        game.Tap(toggle);
        Assert.Equal(["True", "False", "False"], log);
    }

    [Fact]
    public void Slider_follows_the_pointer_and_positions_its_parts()
    {
        Slider slider = null!;
        using var game = Stage.Play(_ =>
        {
            slider = Put<Slider>(Canvas.Add("page"), 200, 40, made => (made.Low, made.High, made.IsWhole) = (10, 20, true));
            slider.Changed += value => log.Add($"{value}");
            slider.Filled = slider.Object.AddChild("filled");
            slider.Filled.Transform.Fill();
            slider.Knob = slider.Object.AddChild("knob");
            slider.Knob.Transform.Size = new Vector2(30, 30);
        });

        game.Tap(slider);
        // A tap hits the middle, and halfway from 10 to 20 is 15; the filled part is then half of
        // 200 wide and the knob stands at 540.
        Assert.Equal(15, slider.Value);
        Assert.Equal(100, slider.Filled!.Transform.Width);
        Assert.Equal(540, slider.Knob!.Transform.Position.X);

        // The pointer ends 61 right of the middle, at 161 of 200, which gives 18.05 and as a whole
        // number 18. The 300 downwards or upwards has no effect.
        game.Drag(slider, new Vector2(61, 300));
        Assert.Equal(18, slider.Value);
        // Far beyond the left end the value stops at Low.
        game.Drag(slider, new Vector2(-999, 0));
        Assert.Equal(10, slider.Value);

        log.Clear();
        slider.SetSilently(12);
        Assert.Empty(log);
        slider.Value = 20;
        Assert.Equal(["20"], log);
        // The right end lies half the width, 100, from the middle at 540.
        Assert.Equal(640, slider.Knob.Transform.Position.X);
    }

    [Fact]
    public void Input_field_applies_its_filter_and_editing_keys()
    {
        InputField field = null!;
        Button elsewhere = null!;
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("page");
            // Covers the page behind the field, so a tap beside the field lands on another
            // control.
            elsewhere = Put<Button>(page, 1080, 1920);
            field = Put<InputField>(page, 400, 80, made =>
            {
                made.LengthLimit = 8;
                // Returning '\0' drops the letter; others are turned into capitals.
                made.Filter = (_, _, letter) => char.IsDigit(letter) ? '\0' : char.ToUpperInvariant(letter);
                made.Changed += log.Add;
                made.Finished += text => log.Add($"finished {text}");
            });
        });
        // Nothing has been tapped yet, so no field takes these letters.
        game.Type("unheard");
        game.Tap(field);
        // The digits and the line break drop out. A, B and É take 3 chars and the astronaut 5,
        // which fills the limit of 8 and leaves no room for c. The whole text is reported as one
        // change.
        game.Type("a1b\n2é👩‍🚀c");
        // Removes the astronaut as one sign, although it consists of several chars.
        game.Key(InputKey.Backspace);
        Assert.Equal(["ABÉ👩‍🚀", "ABÉ"], log);

        log.Clear();
        // From "ABÉ", the caret goes behind A and Delete takes B. "AÉ" is copied and pasted at the
        // end, where End has also lifted the selection, and Enter finishes the typing.
        game.Key(InputKey.Home);
        game.Key(InputKey.Right);
        game.Key(InputKey.Delete);
        game.Key(InputKey.SelectAll);
        game.Key(InputKey.Copy);
        game.Key(InputKey.End);
        game.Key(InputKey.Paste);
        game.Key(InputKey.Enter);
        game.Type("unheard");
        Assert.Equal(["AÉ", "AÉAÉ", "finished AÉAÉ"], log);

        log.Clear();
        field.SetSilently("new");
        game.Tap(field);
        // Tapping elsewhere finishes the typing just as Enter does.
        game.Tap(new Vector2(10, 10));
        Assert.Equal(["finished new"], log);
        Assert.False(field.IsTyping);

        // A text longer than the field moves along: what is typed stays in view, and is tapped where it shows.
        field.SetSilently("MMMMMMMMMMMMMMMMMMMMMMMMMMMMMM");
        // Zero means no limit; with 8 the thirty letters would leave no room for another.
        field.LengthLimit = 0;
        game.Tap(field);
        game.Key(InputKey.End);
        // 195 right of the middle is 5 units inside the edge of the 400 wide field, where the end
        // of the scrolled text shows. The letter must land behind the last M.
        game.Tap(field.OnScreen(new Vector2(195, 0)));
        game.Type("z");
        Assert.EndsWith("MZ", field.Text);
    }

    [Fact]
    public void Tab_goes_to_the_next_field_and_a_password_shows_dots()
    {
        InputField[] fields = [];
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("page");
            fields = [.. Enumerable.Range(0, 4).Select(i => Put<InputField>(page, 400, 80, field => field.Object.Transform.AnchoredPosition = new Vector2(0, -100 * i)))];
            // Tab has to pass over this inactive field, so "word" goes into the third one.
            fields[1].Object.SetActive(false);
            fields[2].ShowsDots = true;
        });
        game.Tap(fields[0]);
        game.Type("name");
        game.Key(InputKey.Tab);
        game.Type("word");
        game.Key(InputKey.Tab);
        game.Type("last");
        // Tab on the last field wraps round to the first, and BackTab returns to the last, where
        // "!" is added.
        game.Key(InputKey.Tab);
        game.Key(InputKey.BackTab);
        game.Type("!");
        Assert.Equal(["name", "", "word", "last!"], fields.Select(static field => field.Text));
        // Only the label is masked; Text still holds "word".
        Assert.Equal("••••", fields[2].Label.Text);
    }

    [Fact]
    public void Drop_down_opens_on_top_and_closes_on_outside_tap_or_back()
    {
        DropDown choice = null!;
        using var game = Stage.Play(_ =>
        {
            choice = Put<DropDown>(Canvas.Add("page"), 300, 80, made => (made.Options, made.Changed) = (["one", "two", "three"], option => log.Add($"{option}")));
            // This button on a higher canvas lies where the open list extends, and would catch the
            // tap on an option if the list did not open above it.
            Put<Button>(Canvas.Add("above", order: 5), 300, 10).Object.Transform.AnchoredPosition = new Vector2(0, -160);
        });

        game.Tap(choice);
        game.Tap(Scenes.FindObject("two")!);
        Assert.Equal("two", choice.Caption.Text);

        game.Tap(choice);
        game.Tap(new Vector2(10, 10));
        Assert.False(choice.IsOpen);

        game.Tap(choice);
        game.Key(InputKey.Back);
        Assert.False(choice.IsOpen);
        // Options count from 0, and closing without a choice reports nothing.
        Assert.Equal(["1"], log);
    }

    [Fact]
    public void Carousel_wraps_from_last_page_to_first()
    {
        Carousel carousel = null!;
        using var game = Stage.Play(_ =>
        {
            carousel = Put<Carousel>(Canvas.Add("page"), 500, 300, made => made.PageChanged += page => log.Add($"{page}"));
            for (var i = 0; i < 3; i++)
                carousel.Object.AddChild($"page {i}").Transform.Size = new Vector2(500, 300);
        });

        // Dragging right from page 0 shows the page before it, which is page 2; page 0 then waits
        // one page width to the right, at 540 + 500.
        game.Drag(carousel, new Vector2(200, 0));
        game.Advance(0.5f);
        Assert.Equal(540, carousel.Object.Children[2].Transform.Position.X, 0.5f);
        Assert.Equal(1040, carousel.Object.Children[0].Transform.Position.X, 0.5f);

        // Two on from page 2 is page 1, counted round the three pages.
        carousel.GoOn(2);
        game.Advance(0.5f);
        // This drag turns no page, as the log goes straight from 1 to 0.
        game.Drag(carousel, new Vector2(-200, 0), 2);
        game.Advance(0.5f);
        // With zero seconds the page is in place at once, so no time has to pass before its
        // position is checked.
        carousel.GoTo(0, seconds: 0);
        Assert.Equal(["2", "1", "0"], log);
        Assert.Equal(540, carousel.Object.Children[0].Transform.Position.X, 0.5f);
    }

    /// <summary>
    /// Each row holds a name, a change to a red 200 × 200 picture and the expected corners, where
    /// "-" is any other colour. The undistorted case shows none: art of 100 × 50 becomes a band of
    /// 200 × 100 in the middle, from 50 to 150, and the samples at 30 and 170 miss it.
    /// </summary>
    public static TheoryData<string, Action<Picture>, string> Shown => new()
    {
        // The colours at the upper left, upper right, lower left and lower right of 200 × 200.
        { "all", _ => { }, "Red Red Red Red" },
        { "its left part", picture => picture.FillAmount = 0.5f, "Red - Red -" },
        { "its upper part", picture => (picture.FillFrom, picture.FillAmount) = (FillFrom.Top, 0.5f), "Red Red - -" },
        { "a quarter turn from the top", picture => (picture.FillFrom, picture.FillAmount) = (FillFrom.Clockwise, 0.25f), "- Red - -" },
        { "the other way, from the right", picture => (picture.FillFrom, picture.FillAngle, picture.FillAmount) = (FillFrom.Anticlockwise, 90, 0.5f), "Red Red - -" },
        { "undistorted", picture => picture.KeepsAspect = true, "- - - -" },
        { "in one colour", picture => picture.Silhouette = SKColors.Lime, "Lime Lime Lime Lime" },
    };

    [Theory]
    [MemberData(nameof(Shown))]
    public void A_picture_shows(string _, Action<Picture> change, string corners)
    {
        Picture picture = null!;
        using var game = Stage.Play(_ =>
        {
            picture = Picture.Add(Canvas.Add("page"), new Block(SKColors.Red));
            picture.Object.Transform.PlaceAt(0, 0, 200, 200);
        });
        change(picture);

        using var image = game.Draw();
        // The pixels are a view into the image's memory, so the image must live longer; using
        // declarations are disposed in reverse order.
        using var pixels = image.PeekPixels();
        var seen = new[] { (30, 30), (170, 30), (30, 170), (170, 170) }.Select(place => pixels.GetPixelColor(place.Item1, place.Item2));
        Assert.Equal(corners, string.Join(' ', seen.Select(color => color == SKColors.Red ? "Red" : color == SKColors.Lime ? "Lime" : "-")));
    }
}
