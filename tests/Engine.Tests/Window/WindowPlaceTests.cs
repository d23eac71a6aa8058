/*
 * Checks that NativeWindow.MoveInto shifts a saved window into a display of 1000 by 1000 without
 * changing its size.
 */
using SkiaSharp;

namespace Engine.Tests.Window;

public sealed class WindowPlaceTests
{
    /// <summary>
    /// From 699 the right edge would be 1221, so left becomes 1000 - 522 = 478. A height of 990
    /// would fit from 10, yet the top stays at 40.
    /// </summary>
    [Theory]
    [InlineData(300, 40, 800, 300, 40)]
    [InlineData(699, 50, 800, 478, 50)]
    [InlineData(-90, 400, 800, 0, 200)]
    [InlineData(300, 400, 990, 300, 40)]
    public void A_window_saved_on_another_display_opens_visible_with_its_title_bar(int left, int top, int height, int seenLeft, int seenTop)
    {
        var seen = NativeWindow.MoveInto(SKRectI.Create(left, top, 522, height), new SKRectI(0, 0, 1000, 1000));
        Assert.Equal(SKRectI.Create(seenLeft, seenTop, 522, height), seen);
    }
}
