/*
 * Checks where ScreenPlace puts the game's screen in windows of other shapes, by its corners and
 * by how its edges meet the pixels.
 */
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
        // A window of 1920 × 1080 leaves room for a screen about 608 wide, so (1920 - 608) / 2 =
        // 656 is free on each side. In a tall window all free room lies above.
        var place = ScreenPlace.In(new SKSizeI(width, height));

        Assert.Equal((left, top), (place.Left, place.Top));
        // Screen coordinates count upwards, so the top left corner has the full height.
        Near(new Vector2(0, Screen.Height), place.ToScreen(left, top));
        Near(new Vector2(Screen.Width, 0), place.ToScreen(width - left, height));
    }

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1367, 769)]
    [InlineData(433, 769)]
    [InlineData(432, 769)]
    [InlineData(701, 1403)]
    public void The_screen_ends_between_two_pixels_where_the_window_goes_on_and_covers_the_rest(int width, int height)
    {
        var place = ScreenPlace.In(new SKSizeI(width, height));
        var (size, isWide) = (new Vector2(Screen.Width, Screen.Height) * place.Scale, place.Top == 0);

        // Along the free axis the size must be whole pixels; along the other it may exceed the
        // window by up to 2. In 433 × 769 the width is 433 and the height about 769.8.
        var (free, covered, window) = isWide ? (size.X, size.Y, height) : (size.Y, size.X, width);
        Assert.Equal(MathF.Round(free), free, 0.001f);
        Assert.InRange(covered - window, -0.001f, 2);
        Assert.InRange(isWide ? place.Left + size.X : place.Top + size.Y, 0, (isWide ? width : height) + 0.001f);
    }

    static void Near(Vector2 expected, Vector2 actual) => Assert.True((expected - actual).Length() < 2, $"{actual} instead of {expected}");
}
