using SkiaSharp;

namespace Engine.Tests.Interface;

public sealed class ControlTests
{
    readonly List<string> log = [];

    static T Put<T>(SceneObject parent, float width, float height, Action<T>? setUp = null) where T : Component, new()
    {
        var at = parent.AddChild(typeof(T).Name);
        at.Transform.Size = new Vector2(width, height);
        at.Add<TouchArea>();
        return at.Add(setUp);
    }

    [Fact]
    public void A_toggle_turns_with_each_tap_and_tells_only_real_changes()
    {
        Toggle toggle = null!;
        using var game = Stage.Play(_ => toggle = Put<Toggle>(Canvas.Add("page"), 100, 100, made => made.Changed += on => log.Add(on.ToString())));
        game.Tap(toggle);
        game.Tap(toggle);
        toggle.IsOn = false;
        toggle.SetSilently(true);
        game.Tap(toggle);
        toggle.Interactable = false;
        game.Tap(toggle);
        Assert.Equal(["True", "False", "False"], log);
    }

    [Fact]
    public void A_slider_follows_the_finger_and_its_parts_follow_the_value()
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
        Assert.Equal(15, slider.Value);
        Assert.Equal(100, slider.Filled!.Transform.Width);
        Assert.Equal(540, slider.Knob!.Transform.Position.X);

        game.Drag(slider, new Vector2(61, 300));
        Assert.Equal(18, slider.Value);
        game.Drag(slider, new Vector2(-999, 0));
        Assert.Equal(10, slider.Value);

        log.Clear();
        slider.SetSilently(12);
        slider.SlideValueTo(20, 0.5f);
        game.Advance(0.6f);
        Assert.Equal(["13", "14", "15", "16", "17", "18", "19", "20"], log);
        Assert.Equal(640, slider.Knob.Transform.Position.X);
    }

    sealed record Block : Art
    {
        public override SKSize Size => new(100, 50);

        public override void Paint(SKCanvas canvas) => canvas.DrawRect(SKRect.Create(Size), new SKPaint { Color = SKColors.Red });
    }

    public static TheoryData<string, Action<Picture>, string> Shown => new()
    {
        // What shows at the upper left, the upper right, the lower left and the lower right of 200 × 200.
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
            picture = Picture.Add(Canvas.Add("page"), new Block());
            picture.Object.Transform.PlaceAt(0, 0, 200, 200);
        });
        change(picture);

        using var image = game.Draw();
        using var pixels = image.PeekPixels();
        var seen = new[] { (30, 30), (170, 30), (30, 170), (170, 170) }.Select(place => pixels.GetPixelColor(place.Item1, place.Item2));
        Assert.Equal(corners, string.Join(' ', seen.Select(color => color == SKColors.Red ? "Red" : color == SKColors.Lime ? "Lime" : "-")));
    }
}
