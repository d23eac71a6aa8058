/*
 * Counts how many of 60 frames PictureRate finds due for each kind of motion. A small scene moves
 * by a tween, by clouds or not at all; each round runs a frame, asks IsDue, and on a picture notes
 * it and clears the flags, as a drawn frame would.
 */
using System.Numerics;

namespace Engine.Tests.Window;

public sealed class PictureRateTests
{
    const float FrameLength = 1 / 60f;

    /// <param name="idleSeconds">Since the last input.</param>
    [Theory]
    [InlineData("endless tween", 5, true, 20)]
    [InlineData("endless tween", 5, false, 30)]
    [InlineData("endless tween", 0, true, 60)]
    [InlineData("clouds", 5, true, 20)]
    [InlineData("tween", 5, true, 60)]
    [InlineData("tween and clouds", 5, true, 60)]
    [InlineData("nothing", 5, true, 0)]
    public void Scenery_is_drawn_less_often_while_nobody_plays(string motion, double idleSeconds, bool isDrawnByProcessor, int expected)
    {
        using var game = Stage.Play(_ =>
        {
            var canvas = new SceneObject("Canvas");
            canvas.Add<Canvas>();
            if (motion.Contains("clouds", StringComparison.Ordinal))
                canvas.AddChild("Clouds").Add<Clouds>();
            if (motion.Contains("tween", StringComparison.Ordinal))
            {
                // Ten seconds outlast the test, so the plain tween is in motion throughout. Made
                // endless, it counts as scenery.
                var tween = canvas.AddChild("Picture").MoveLocalYTo(500, 10);
                if (motion == "endless tween")
                    tween.Forever();
            }
        });
        var screen = game.Runtime.Screen;
        var rate = new PictureRate(screen, isDrawnByProcessor);
        rate.NoteInput(0);
        game.Advance(0.5f);
        // The start of the scene asks for drawing too. Without this reset the row "nothing" would
        // count a picture.
        screen.NeedsDrawing = screen.HasMovedScenery = false;

        var pictures = 0;
        for (var frame = 0; frame < 60; frame++)
        {
            game.Runtime.Frame(FrameLength);
            var now = idleSeconds + frame / 60.0;
            // The flags stay set in a skipped frame, so its motion is drawn with the next due one.
            // At a rate of 20 that is each third frame.
            if (!rate.IsDue(now))
                continue;

            rate.NotePicture(now);
            screen.NeedsDrawing = screen.HasMovedScenery = false;
            pictures++;
        }

        Assert.Equal(expected, pictures);
    }

    /// <summary>
    /// The attribute lets this motion count as scenery, which may be drawn less often.
    /// </summary>
    [Scenery]
    sealed class Clouds : Component
    {
        protected override void EachFrame() => Object.Transform.LocalPosition += Vector3.UnitX;
    }
}
