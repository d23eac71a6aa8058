using SkiaSharp;

namespace Engine.Tests.Window;

public class ScreenPlaceTests
{
    [Theory]
    [InlineData(1080, 1920, 0, 0)]
    [InlineData(360, 640, 0, 0)]
    [InlineData(1920, 1080, 656, 0)]
    [InlineData(540, 1200, 0, 240)]
    public void The_screen_is_the_largest_part_of_the_window_in_its_shape_and_lies_at_the_bottom(int width, int height, int left, int top)
    {
        var place = ScreenPlace.In(new SKSizeI(width, height));

        Assert.Equal((left, top), (place.Left, place.Top));
        Near(new Vector2(0, Screen.Height), place.ToScreen(left, top));
        Near(new Vector2(Screen.Width, 0), place.ToScreen(width - left, height));
    }

    static void Near(Vector2 expected, Vector2 actual) => Assert.True((expected - actual).Length() < 2, $"{actual} instead of {expected}");
}
