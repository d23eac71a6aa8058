/*
 * Runs one game through the wanted moments, sends it the taps that fall due on the way, and joins
 * the pictures into one PNG. The first Save keeps the game's clock in "now" and collects the
 * pictures; the second lays them out in a grid, frees them and writes the file.
 */
using System.Numerics;
using SkiaSharp;

namespace Gallery;

/// <summary>Draws a game at several moments, side by side, to check animations.</summary>
static class FrameStrip
{
    const int Gap = 8;
    const int MaxColumns = 8;

    public static void Save(Exhibit exhibit, Options options)
    {
        using var game = exhibit.Save.Start(exhibit.Game);
        var now = 0f;
        var waiting = options.Taps.OrderBy(tap => tap.Second).ToList();
        var pictures = new List<SKImage>();
        foreach (var moment in options.Moments.Order())
        {
            // Taps due at or before this moment go first, so a tap at 1 s already shows in the
            // picture for 1 s.
            while (waiting is [var tap, ..] && tap.Second <= moment)
            {
                waiting.RemoveAt(0);
                Advance(tap.Second);
                // Taps count y from the top and the game counts it from the bottom: on a 1920 high
                // screen, 100 becomes 1820.
                game.Tap(new Vector2(tap.X, Screen.Height - tap.Y));
                // Counts the two frames that a tap takes as time passed, so later steps are not
                // too long.
                now += 2 * game.FrameLength;
            }

            Advance(moment);
            pictures.Add(options.Windows is [var size, ..] ? game.DrawWindow(size) : game.Draw(options.Scale));
        }

        Save(pictures, options.Picture!);

        void Advance(float to)
        {
            // Moments are absolute, while the game wants the time to add. Just after a tap "now"
            // can lie beyond the target, and Math.Max keeps it from going back.
            game.Advance(to - now);
            now = Math.Max(now, to);
        }
    }

    static void Save(List<SKImage> pictures, string file)
    {
        var (width, height) = (pictures[0].Width + Gap, pictures[0].Height + Gap);
        var columns = Math.Min(MaxColumns, pictures.Count);
        // Rounds up: 10 pictures in 8 columns give (10 + 7) / 8 = 2 rows.
        var rows = (pictures.Count + columns - 1) / columns;
        using var surface = SKSurface.Create(new SKImageInfo(columns * width - Gap, rows * height - Gap));
        foreach (var (index, picture) in pictures.Index())
        {
            surface.Canvas.DrawImage(picture, index % columns * width, index / columns * height, SKSamplingOptions.Default);
            // Takes over the caller's pictures; the list must not be used after this.
            picture.Dispose();
        }

        using var combined = surface.Snapshot();
        HeadlessGame.SavePicture(combined, file);
    }
}
