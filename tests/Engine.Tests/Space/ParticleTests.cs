/*
 * Plays particle effects in a headless game and judges them by their picture: Seen draws a frame
 * and returns the rectangle around its bright pixels. Since dots fly at a known speed for a known
 * life, the expected width follows from the effect's numbers. The tests combine this with IsAlive
 * and Ended to tell dots that are gone from an effect that is over.
 */
using SkiaSharp;

namespace Engine.Tests.Space;

public sealed class ParticleTests
{
    static readonly Block dot = new(SKColors.White, 10, 10);
    static readonly ParticleEffect twentyDots = new(dot) { Burst = 20, Life = (0.5f, 0.9f), Speed = 100 };
    static readonly ParticleEffect endlessDots = new(dot) { Rate = 60, Life = 0.5f, Speed = 200 };

    /// <summary>
    /// Looks at every third pixel both ways, so edges are exact to about 3 pixels; a picture with
    /// nothing bright gives an empty rectangle.
    /// </summary>
    static SKRectI Seen(HeadlessGame game)
    {
        using var picture = game.Draw();
        using var pixels = picture.PeekPixels();
        var seen = SKRectI.Empty;
        for (var y = 0; y < pixels.Height; y += 3)
        {
            for (var x = 0; x < pixels.Width; x += 3)
            {
                // The first hit replaces the empty rectangle, because a union with it would
                // stretch to the corner at 0, 0.
                if (pixels.GetPixelColor(x, y).Red > 60)
                    seen = seen.IsEmpty ? new(x, y, x + 3, y + 3) : SKRectI.Union(seen, new(x, y, x + 3, y + 3));
            }
        }

        return seen;
    }

    [Fact]
    public void A_burst_plays_its_children_and_reports_its_end_once()
    {
        Particles burst = null!;
        var ends = 0;
        using var game = Stage.Play(_ =>
        {
            burst = Particles.Add(Canvas.Add("page"), twentyDots);
            Particles.Add(burst.Object.AddChild("holder"), twentyDots with { Delay = 1, Life = 0.5f });
            burst.Ended = () => ends++;
        });
        game.Advance(0.5f);
        Assert.Equal((false, 0), (burst.IsAlive, ends));

        // Taken before playing and compared at the end: particles must not use up the game's own
        // random numbers.
        var random = Chance.State;
        burst.Play();
        Assert.False(Seen(game).IsEmpty);
        game.Advance(0.4f);
        // After 0.4 seconds at speed 100 the dots are at most 40 away on either side, which with
        // their size makes 90.
        Assert.InRange(Seen(game).Width, 60, 100);

        // Between the two bursts nothing is seen, but more is to come.
        game.Advance(0.55f);
        // At 0.95 seconds the first dots are past their longest life of 0.9, and the child waits
        // until 1.
        Assert.Equal((true, true), (burst.IsAlive, Seen(game).IsEmpty));
        game.Advance(0.1f);
        Assert.False(Seen(game).IsEmpty);
        Assert.Equal(0, ends);

        game.Advance(2);
        Assert.Equal((false, 1), (burst.IsAlive, ends));
        Assert.Equal(random, Chance.State);
    }

    [Fact]
    public void A_stream_emits_until_stopped_and_clears_when_hidden()
    {
        using var game = Stage.Play(scene =>
        {
            scene.Add<Camera>();
            Particles.Add(null, endlessDots).PlaysWhenShown = true;
        });
        var stream = The<Particles>()!;
        game.Advance(3);
        // Dots reach 100 to either side in their half second, about 210 with their size.
        Assert.InRange(Seen(game).Width, 150, 220);

        stream.Stop();
        // Stopping ends the supply, not the dots: the last ones live out their 0.5 seconds, so the
        // stream is alive after 0.3 and over after 0.6. Hiding, further down, ends it at once.
        game.Advance(0.3f);
        Assert.True(stream.IsAlive);
        game.Advance(0.3f);
        Assert.False(stream.IsAlive);

        stream.Play();
        game.Advance(0.3f);
        stream.Object.SetActive(false);
        Assert.False(stream.IsAlive);

        stream.Object.SetActive(true);
        game.Advance(0.3f);
        stream.Clear();
        Assert.True(Seen(game).IsEmpty);
    }

    [Fact]
    public void Masks_clip_particles_and_trails_stay_in_place()
    {
        SceneObject window = null!;
        using var game = Stage.Play(_ =>
        {
            window = Canvas.Add("page").Object.AddChild("window");
            window.Transform.Size = new Vector2(60, 60);
            window.Add<Mask>();
            Particles.Add(window, endlessDots).Play();
        });
        game.Advance(1);
        // The stream alone would be about 210 wide, so the mask's 60 shows.
        Assert.InRange(Seen(game).Width, 55, 63);

        window.Get<Mask>()!.Enabled = false;
        var trail = window.GetInChildren<Particles>()!;
        trail.Restart();
        trail.Effect = endlessDots with { Speed = 0, StaysBehind = true };
        trail.Clear();
        trail.MoveXTo(1040, 0.4f).With(Ease.Linear);
        game.Advance(0.4f);
        // No dot has reached its life of 0.5 seconds yet, so the trail covers the emitter's whole
        // way. Dots carried along at speed 0 would cover a single spot.
        Assert.InRange(Seen(game).Width, 480, 520);
    }

    [Fact]
    public void A_steady_stream_allocates_nothing()
    {
        using var game = Stage.Play(scene =>
        {
            scene.Add<Camera>();
            Particles.Add(null, endlessDots).Play();
            Particles.Add(Canvas.Add("page"), endlessDots with { Spin = 90, Tumble = 1 }).Play();
        });
        using var surface = SKSurface.Create(new SKImageInfo(1080, 1920));
        var canvas = surface.Canvas;
        void Run(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                game.Frame();
                game.Runtime.Draw(canvas, 1);
            }
        }

        // Brings both streams to a steady number of dots before the measurement.
        Run(120);
        Assert.Equal(0, Memory.AllocatedBy(() => Run(20)));
    }
}
