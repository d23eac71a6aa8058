/*
 * Renders synthesized sounds and music into arrays and measures them, so no sound device is
 * needed. Make and PlayTune synthesize before playing, so that the samples are ready when the
 * mixer asks for them. Listen then pulls samples from a mixer, which is what moves its time on;
 * successive calls continue one another. Peak, Decibels, Strength and LargestJump turn the samples
 * into numbers to assert on. Two tests near the end go through a running game and its sound system
 * instead.
 */
namespace Engine.Tests;

public sealed class SoundTests
{
    /// <summary>
    /// At tempo 240 the four steps fill exactly one second, the length by which the loop test finds
    /// its seams.
    /// </summary>
    const string OneBar = """{ "bar": { "tempo": 240, "parts": { "a": { "sound": "glass" } }, "phrases": { "A": { "chords": "C", "lines": { "a": ["C5 . E5 G5"] } } }, "form": ["A a"] } }""";

    /// <summary>
    /// Shared by the tests of this class, while xUnit builds a new instance, and so a new mixer,
    /// for each test.
    /// </summary>
    static readonly SoundLibrary book = SoundLibrary.FromAssets();

    readonly SoundMixer mixer = new(book.FindScore);

    [Fact]
    public void Every_sound_keeps_to_the_common_peak_and_ends_without_a_click()
    {
        foreach (var (name, recipe) in book.Recipes)
        {
            for (var step = 0; step < recipe.Steps; step++)
            {
                var samples = Make(name, step).Samples.Ready!;
                var peak = Decibels(Peak(samples));
                // As amplitudes, the bounds are about 0.032 and 0.254.
                Assert.True(peak is > -30 and < -11.9f, $"{name} {step} peaks at {peak:F1} dB");
                // The last four samples must stay below an amplitude of 0.001; full silence gives
                // minus infinity and passes too.
                Assert.True(Decibels(Peak(samples[^4..])) < -60, $"{name} {step} breaks off");
            }
        }
    }

    /// <summary>
    /// Step 5 lies an octave above step 0, at 2093 Hz against 1046.5. The pitch multiplies the
    /// frequency, so step 0 at pitch 2 gives the same tone.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 1046.5f)]
    [InlineData(1, 1, 1174.7f)]
    [InlineData(3, 1, 1568.0f)]
    [InlineData(5, 1, 2093.0f)]
    [InlineData(0, 2, 2093.0f)]
    [InlineData(0, 0.5f, 523.3f)]
    public void Coins_climb_the_scale_step_by_step(int step, float pitch, float hertz)
    {
        mixer.Effects.Play(Make("coin", step), 1, pitch);

        var output = Listen(0.15f);

        // The expected tone must be four times as strong as its neighbours, 6 % away on either
        // side, which is about a semitone.
        Assert.True(Strength(output, hertz) > 4 * Strength(output, hertz * 1.06f));
        Assert.True(Strength(output, hertz) > 4 * Strength(output, hertz / 1.06f));
    }

    [Fact]
    public void Many_overlapping_sounds_are_neither_cut_off_nor_too_loud()
    {
        var first = Play("bell");
        var alone = Peak(Listen(0.05f));
        var second = Play("bell");
        var together = Peak(Listen(0.05f));
        // The second bell has to add to the first: one that replaced it would not reach 1.3 times
        // the peak.
        Assert.True(first.IsPlaying && second.IsPlaying && together > alone * 1.3f);

        for (var i = 0; i < 80; i++)
            Play("ready", i % 8);

        var last = Play("fail");
        var crowd = Listen(0.5f);
        Assert.True(last.IsPlaying);
        // The lower bound shows that the crowd is really mixed loudly, the upper one that the
        // limiter holds it.
        Assert.InRange(Peak(crowd), 0.5f, Limiter.Ceiling + 0.001f);
    }

    [Fact]
    public void A_muted_group_is_silent_while_the_other_one_plays()
    {
        PlayTune("level");
        mixer.Music.Muted = true;
        // This stretch is rendered and dropped, so a short fade after muting does not count
        // against the silence that follows.
        Listen(0.1f);
        Assert.Equal(0, Peak(Listen(1)));

        Play("bell");
        Assert.True(Peak(Listen(0.2f)) > 0.1f);

        mixer.Effects.Muted = true;
        Listen(0.1f);
        Play("bell");
        Assert.Equal(0, Peak(Listen(0.2f)));

        mixer.Music.Muted = false;
        Assert.True(Peak(Listen(1)) > 0.02f);
    }

    [Fact]
    public void Music_fades_pauses_and_resumes_at_its_position()
    {
        PlayTune("home");
        Listen(3);
        mixer.Music.Pause(fade: 1);
        var fading = Listen(1.1f);
        // Compares the early part of the one-second fade with its late part; the indices count
        // single values, not seconds.
        Assert.True(Peak(fading[..20000]) > 3 * Peak(fading[75000..95000]));
        Assert.False(mixer.Music.IsPlaying);
        Assert.Equal(0, Peak(Listen(0.5f)));

        // Resumed music is audible at once; restarted music begins with silence.
        mixer.Music.Resume(fade: 0);
        Assert.True(Peak(Listen(0.02f)) > 0.005f);

        mixer.Music.Play("level", fade: 0.5f);
        // The new name holds at once, while the fade is still to come. This test does not prepare
        // "level", so it asserts its state and not its loudness.
        Assert.Equal("level", mixer.Music.Tune);
        Listen(0.6f);
        Assert.True(mixer.Music.IsPlaying);

        mixer.Music.Stop();
        Listen(0.02f);
        Assert.Equal(0, Peak(Listen(0.5f)));
    }

    [Fact]
    public void A_tune_loops_without_a_gap_or_a_click()
    {
        // This local library hides the shared one and takes the one-bar tune as its only score.
        var book = new SoundLibrary(File.ReadAllText(AssetFiles.Find("data/sounds.json")), OneBar);
        var looping = new SoundMixer(book.FindScore);
        book.FindScore("bar")!.Prepare(SynthesisMode.AtOnce);
        looping.Music.Play("bar");

        var output = Listen(5, looping);

        for (var round = 1; round < 5; round++)
        {
            var seam = round * SoundMixer.Rate * SoundMixer.Channels;
            // The seam sits at index 2000 of this cut, so 1500 to 2500 covers 500 values on both
            // sides of it.
            var around = output[(seam - 2000)..(seam + 4000)];
            Assert.True(Peak(around[1500..2500]) > 0.02f, "The old notes end too early");
            // A click would be a jump larger than those inside the bar before, which serves as the
            // measure.
            Assert.True(LargestJump(around) < 1.3f * LargestJump(output[(seam - 60000)..(seam - 4000)]), "It clicks");
        }
    }

    [Fact]
    public void A_stopped_tune_goes_on_with_the_phrase_it_had_reached()
    {
        // The first second sounds and the second is silent. Stopped at 1.5, the tune must begin
        // again at the start of the silent phrase: 0.9 seconds of nothing, then notes when the
        // form comes round. Starting over, or going on from 1.5 exactly, would be heard within the
        // 0.9 seconds.
        const string tune = """
            {
              "two": {
                "tempo": 240, "parts": { "a": { "sound": "glass" } }, "form": ["A a", "B a"],
                "phrases": { "A": { "chords": "C", "lines": { "a": ["C5 E5 G5 E5"] } }, "B": { "chords": "C", "lines": { "a": [". . . ."] } } }
              }
            }
            """;
        var library = new SoundLibrary(File.ReadAllText(AssetFiles.Find("data/sounds.json")), tune);
        var playing = new SoundMixer(library.FindScore);
        library.FindScore("two")!.Prepare(SynthesisMode.AtOnce);
        playing.Music.Play("two");
        Listen(1.5f, playing);
        playing.Music.Stop();
        Listen(4, playing);

        playing.Music.Play("two");
        Assert.Equal(0, Peak(Listen(0.9f, playing)));
        Assert.True(Peak(Listen(0.5f, playing)) > 0.02f);
    }

    [Fact]
    public void Sound_is_paused_while_the_program_is_paused()
    {
        Play("reward");
        var whole = Listen(1);

        var held = new SoundMixer(book.FindScore);
        held.Effects.Play(Make("reward"), 1, 1);
        var before = Listen(0.25f, held);
        held.Paused = true;
        Listen(0.1f, held);
        Assert.Equal(0, Peak(Listen(1, held)));
        held.Paused = false;
        var after = Listen(0.25f, held);

        // What comes after the pause follows on what came before it, but for a few milliseconds of fading.
        var place = whole.AsSpan().IndexOf(after.AsSpan(4000, 4000));
        // Without any loss the match would lie 4000 values past the end of `before`. A stretch
        // that is not found gives -1, and so a negative difference that fails.
        Assert.InRange(place - before.Length, 3000, 6000);
    }

    [Fact]
    public void A_sound_that_is_made_too_late_is_not_played()
    {
        using var done = new ManualResetEventSlim();
        var made = Make("coin");
        // The job blocks until `done` is set, which keeps the samples unready for as long as the
        // test wants.
        SoundClip Slow() => made with { Samples = new BackgroundJob<float[]>(() => { done.Wait(); return made.Samples.Ready!; }) };
        var (late, tooLate) = (Slow(), Slow());
        late.Samples.Prepare(SynthesisMode.OnWorkers);
        tooLate.Samples.Prepare(SynthesisMode.OnWorkers);

        var missed = mixer.Effects.Play(tooLate, 1, 1);
        Listen(0.04f);
        var voice = mixer.Effects.Play(late, 1, 1);
        // By now the first clip has waited 0.08 seconds and is given up, while the second has
        // waited 0.04 and may still start.
        Assert.Equal(0, Peak(Listen(0.04f)));
        Assert.False(missed.IsPlaying);

        done.Set();
        SpinWait.SpinUntil(() => late.Samples.Ready != null);
        Assert.True(voice.IsPlaying && Peak(Listen(0.04f)) > 0.1f);
    }

    [Fact]
    public void Playing_and_mixing_allocate_nothing()
    {
        var buffer = new float[1600];
        PlayTune("home");
        Play("coin");
        // Filling once beforehand keeps first-use allocations out of the measurement.
        mixer.Fill(buffer);

        Assert.Equal(0, Memory.AllocatedBy(() =>
        {
            for (var i = 0; i < 200; i++)
            {
                mixer.Effects.Play(book.Find("coin", 0)!, 0.5f, 1.1f).SetVolume(0.4f);
                mixer.Fill(buffer);
            }
        }));
    }

    [Fact]
    public void Without_a_device_sounds_keep_their_duration()
    {
        using var game = Stage.Play(_ => { });
        var coin = Sounds.Play("coin");
        Sounds.Music.Play("home");
        // The coin must outlast 0.1 seconds but not 0.3; the five paused seconds between do not
        // count.
        game.Advance(0.1f);
        Assert.True(coin.IsPlaying);

        game.Runtime.Pause(true);
        game.Advance(5);
        game.Runtime.Pause(false);
        Assert.True(coin.IsPlaying);

        game.Advance(0.2f);
        Assert.False(coin.IsPlaying);
        Assert.True(Sounds.Music.IsPlaying);
        // An unknown name gives a handle that is not playing instead of an exception.
        Assert.False(Sounds.Play("no such sound").IsPlaying);
    }

    /// <summary>The window is closed by then, and the last save can take seconds.</summary>
    [Fact]
    public void Nothing_sounds_while_the_program_ends()
    {
        var isHeard = false;
        using var game = Stage.Play(_ => new SceneObject("save").Add<Probe>().On["quit"] = () =>
        {
            var coin = Sounds.Play("coin");
            Runtime.Current.Part<SoundSystem>().Advance(5);
            // Five seconds would long have ended a coin, so one that still counts as playing shows
            // that the sound system stood still.
            isHeard = !coin.IsPlaying;
        });

        game.Runtime.Quit();
        Assert.False(isHeard);
    }

    static SoundClip Make(string name, int step = 0)
    {
        var clip = book.Find(name, step)!;
        clip.Samples.Prepare(SynthesisMode.AtOnce);
        return clip;
    }

    static float Peak(ReadOnlySpan<float> samples)
    {
        var peak = 0f;
        foreach (var sample in samples)
            peak = Math.Max(peak, Math.Abs(sample));

        return peak;
    }

    /// <summary>
    /// An amplitude of 1 is 0 dB, 0.5 is about -6 dB, and 0 is minus infinity.
    /// </summary>
    static float Decibels(float value) => 20 * MathF.Log10(value);

    /// <summary>
    /// Channels are interleaved, so the next value of the same channel lies Channels places further
    /// on.
    /// </summary>
    static float LargestJump(float[] samples) => samples.Zip(samples.Skip(SoundMixer.Channels), (one, next) => Math.Abs(next - one)).Max();

    /// <summary>The magnitude of one frequency.</summary>
    static float Strength(float[] samples, float hertz)
    {
        // Correlates the first channel with a rotating unit vector, as one term of a Fourier
        // transform does. The sum grows with the length, so compare strengths from the same
        // samples only. Math.Tau makes the product a double, so the divisions do not truncate.
        var sum = Complex.Zero;
        for (var i = 0; i < samples.Length; i += SoundMixer.Channels)
            sum += samples[i] * Complex.FromPolarCoordinates(1, Math.Tau * hertz * i / SoundMixer.Channels / SoundMixer.Rate);

        return (float)sum.Magnitude;
    }

    SoundHandle Play(string name, int step = 0) => mixer.Effects.Play(Make(name, step), 1, 1);

    void PlayTune(string name)
    {
        book.FindScore(name)!.Prepare(SynthesisMode.AtOnce);
        mixer.Music.Play(name);
    }

    float[] Listen(float seconds, SoundMixer? from = null)
    {
        // Rounds down to whole frames before multiplying, so the channels stay aligned from one
        // call to the next.
        var samples = new float[(int)(seconds * SoundMixer.Rate) * SoundMixer.Channels];
        (from ?? mixer).Fill(samples);
        return samples;
    }
}
