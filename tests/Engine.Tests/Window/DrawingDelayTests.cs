using SkiaSharp;

namespace Engine.Tests.Window;

public sealed class DrawingDelayTests
{
    /// <summary>Frames: . in time, L late, P preparing a page, R late as it has prepared one, r in time with one, W late in a window of another size.</summary>
    [Theory]
    [InlineData("....", "drawn drawn drawn drawn")]
    [InlineData("LLLL", "delayed drawn delayed drawn")]
    [InlineData("PPPPP", "delayed delayed drawn delayed delayed")]
    [InlineData("PPRL", "delayed delayed delayed drawn")]
    [InlineData("Pr", "delayed drawn")]
    [InlineData("LR", "delayed delayed")]
    [InlineData("WL", "drawn drawn")]
    public void Late_frames_leave_their_drawing_to_the_next_one_but_pictures_keep_coming(string frames, string expected)
    {
        var delay = new DrawingDelay();
        delay.NotePicture(new SKRectI(0, 0, 540, 960));

        Assert.Equal(expected, string.Join(' ', frames.Select(Play)));

        string Play(char frame)
        {
            var pixels = new SKRectI(0, 0, frame == 'W' ? 600 : 540, 960);
            var page = frame switch { 'P' => PageProgress.Preparing, 'R' or 'r' => PageProgress.Prepared, _ => PageProgress.NoneWaits };
            if (delay.TryDelay(pixels, TimeSpan.FromMilliseconds(frame is '.' or 'r' ? 2 : 9), page))
                return "delayed";

            delay.NotePicture(pixels);
            return "drawn";
        }
    }
}
