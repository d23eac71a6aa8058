/*
 * Computes the samples of a recipe. Make sizes the buffer, lets Add mix the layers into it and
 * finally scales the whole to its peak. Each layer is rendered into its own buffer by AddNotes,
 * then filtered, then added. AddNote makes noise or sines under an Envelope, or calls Add again
 * when the layer plays another recipe, so recipes must not refer to each other in a circle.
 * Lengths are computed in milliseconds by the same recursion, without making any samples.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>A transposition by scale steps and by a frequency ratio.</summary>
readonly record struct Tuning(int Steps, float Ratio = 1)
{
    /// <summary>
    /// Plain hertz ignore the ratio as well as the steps. C5 with two steps becomes E5 before the
    /// ratio applies.
    /// </summary>
    public float Hertz(Pitch pitch) => pitch.IsNote ? pitch.Up(Steps).Hertz * Ratio : pitch.Hertz;
}

/// <summary>Turns recipes into samples.</summary>
sealed class Synthesiser(IReadOnlyDictionary<string, SoundRecipe> recipes)
{
    /// <summary>Every sound peaks here, so that a dozen of them still fit beside the music.</summary>
    public const float PeakDecibels = -12;

    /// <summary>After 1.5 decay times the amplitude is 0.1 %, which is inaudible.</summary>
    const float TailPerDecay = 1.5f;

    /// <summary>
    /// A partial that starts above this is left out.
    /// </summary>
    const float HighestHertz = 16000;

    /// <summary>The level of each detuned copy.</summary>
    const float DetunedLevel = 0.2f;

    const int SamplesPerMove = 32;

    /// <summary>
    /// Only the outermost recipe is scaled to a peak. One that is played as a layer goes through
    /// Add, so its own Level and Rate have no effect there.
    /// </summary>
    public float[] Make(SoundRecipe recipe, Tuning tuning)
    {
        var samples = new float[CountSamples(recipe)];
        Add(recipe, tuning, samples, recipe.Rate, 1);
        // Decibels to amplitude: -12 gives 10^(-0.6), about 0.25.
        SetPeak(samples, MathF.Pow(10, (PeakDecibels + recipe.Level + recipe.LevelPerStep * tuning.Steps) / 20));
        return samples;
    }

    /// <summary>
    /// SoundClip.Length comes from here before synthesis, and Make uses the same count, so the two
    /// agree. 151 ms at a rate of 24000 make 3625 samples.
    /// </summary>
    public int CountSamples(SoundRecipe recipe) => (int)(Length(recipe) * recipe.Rate / 1000) + 1;

    float Length(SoundRecipe recipe) => recipe.Layers.Max(Length);

    float Length(SoundLayer layer)
    {
        var length = layer.After + NoteLength(layer);
        var count = CountNotes(layer);
        for (var i = 0; i < count - 1; i++)
            length += Gap(layer, i, count);

        // Loose timing only delays notes, so room is added after the last one.
        return length + (layer.Loose > 0 ? layer.Every.To : 0);
    }

    float NoteLength(SoundLayer layer) => layer.Sound != null
        ? Length(recipes[layer.Sound])
        : layer.Attack + layer.Hold + layer.Decay * TailPerDecay;

    /// <summary>
    /// Without Times, "C5 E5 G5" has two spaces and three notes. With Times = 5, AddNotes starts
    /// the row again after the third.
    /// </summary>
    static int CountNotes(SoundLayer layer) => layer.Times > 0 ? layer.Times : layer.Notes.AsSpan().Count(' ') + 1;

    /// <summary>
    /// Notes have one gap fewer than their count, so count - 2 is the last gap's index. With four
    /// notes the progress is 0, 0.5, 1, which reaches both ends of the glide.
    /// </summary>
    static float Gap(SoundLayer layer, int note, int count) => layer.Every.At(note / (float)Math.Max(1, count - 2));

    void Add(SoundRecipe recipe, Tuning tuning, Span<float> into, int rate, float volume)
    {
        for (var i = 0; i < recipe.Layers.Length; i++)
        {
            var layer = recipe.Layers[i];
            // A buffer of its own keeps the layer's filters off the other layers and lets their
            // sweeps span just this layer.
            var samples = new float[(int)(Length(layer) * rate / 1000) + 1];
            // The fixed seed makes a recipe sound the same each time, while layers differ from
            // each other.
            AddNotes(layer, tuning, samples, rate, new Random(i + 1));
            ApplyFilters(layer, samples, rate);

            var strength = volume * (1 + layer.VolumePerStep * tuning.Steps);
            // A recipe played as a note may be longer than the space left after its start; the
            // rest is cut off.
            var count = Math.Min(samples.Length, into.Length);
            for (var s = 0; s < count; s++)
                into[s] += samples[s] * strength;
        }
    }

    void AddNotes(SoundLayer layer, Tuning tuning, float[] samples, int rate, Random random)
    {
        var notes = layer.Notes.Split(' ');
        var count = CountNotes(layer);
        var time = layer.After;

        for (var i = 0; i < count; i++)
        {
            // The delay goes into start but not into time, so deviations don't add up over the
            // row.
            var start = time + layer.Loose * random.NextSingle() * layer.Every.At(i / (float)count);
            var volume = layer.Volume.At(i / (float)Math.Max(1, count - 1)) * (1 - layer.Loose * random.NextSingle() * 0.6f);
            // Without a > both ends are the same element, and the pitch stays constant.
            var ends = notes[i % notes.Length].Split('>');
            var from = tuning.Hertz(Pitch.Parse(ends[0]));
            var to = tuning.Hertz(Pitch.Parse(ends[^1]));

            AddNote(layer, from, to, samples.AsSpan((int)(start * rate / 1000)), rate, volume, random);
            time += Gap(layer, i, count);
        }
    }

    void AddNote(SoundLayer layer, float from, float to, Span<float> into, int rate, float volume, Random random)
    {
        if (layer.Sound != null)
        {
            var recipe = recipes[layer.Sound];
            // The other recipe is transposed so that its first note sounds at from; to isn't used,
            // so it doesn't glide.
            Add(recipe, new Tuning(0, from / recipe.Home.Hertz), into, rate, volume);
            return;
        }

        into = into[..Math.Min(into.Length, (int)(NoteLength(layer) * rate / 1000))];
        if (layer.Noise)
        {
            AddNoise(into, new Envelope(layer, rate, 1), volume, random);
            return;
        }

        foreach (var partial in layer.Partials)
        {
            var ratio = partial[0];
            // Higher partials fade sooner: ratio 4 with damping 0.7 gives 0.38 of the decay time.
            // Ratios below 1 count as 1, so they don't outlast the base tone.
            var envelope = new Envelope(layer, rate, MathF.Pow(Math.Max(ratio, 1), -layer.Damping));
            var hertz = new Glide(from * ratio, to * ratio);
            var aside = layer.Detune == 0 ? 0 : volume * partial[1] * DetunedLevel;
            // What the two copies get is taken from the middle tone, so the strengths still add
            // up: 0.2 + 0.6 + 0.2.
            AddSine(into, hertz, envelope, volume * partial[1] - 2 * aside, rate);
            if (aside == 0)
                continue;

            var apart = MathF.Pow(2, layer.Detune / 1200);
            // Envelope is a struct that counts as it is read. Each call gets a copy from the
            // start; a shared one would already have faded.
            AddSine(into, new Glide(hertz.From * apart, hertz.To * apart), envelope, aside, rate);
            AddSine(into, new Glide(hertz.From / apart, hertz.To / apart), envelope, aside, rate);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void AddSine(Span<float> into, Glide hertz, Envelope envelope, float volume, int rate)
    {
        if (hertz.From > HighestHertz)
            return;

        // Rotating a complex number yields the sine without calling Sin for each sample.
        var point = new Complex(volume, 0);
        var turn = Complex.FromPolarCoordinates(1, Math.Tau * hertz.From / rate);
        // A constant pitch needs single steps only until the fade begins. A glide runs to the end
        // here, which leaves AddFadingSine nothing to do.
        var end = hertz.Moves ? into.Length : Math.Min(into.Length, envelope.Rising);

        for (var i = 0; i < end; i++)
        {
            // TakeEvents ignores the partial's shorter decay, so all partials of a note glide in
            // step. After it, At clamps the progress and the pitch stays.
            if (hertz.Moves && i % SamplesPerMove == 0)
                turn = Complex.FromPolarCoordinates(1, Math.Tau * hertz.At(i / (float)envelope.TakeEvents) / rate);

            into[i] += (float)point.Imaginary * envelope.Next();
            point *= turn;
        }

        // The envelope is at 1 here, so point can carry the fade from now on.
        AddFadingSine(into[end..], point, turn * envelope.Fall);
    }

    /// <summary>For a constant pitch, one complex multiplication applies rotation and decay to eight samples at once.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void AddFadingSine(Span<float> into, Complex point, Complex turn)
    {
        var lanes = Vector256<float>.Count;
        Span<float> x = stackalloc float[lanes];
        Span<float> y = stackalloc float[lanes];
        var leap = Complex.One;
        // Each lane starts one sample after the one before. Afterwards leap is turn to the power
        // of the lane count, which moves all lanes to the next group.
        for (var lane = 0; lane < lanes; lane++)
        {
            (x[lane], y[lane]) = ((float)(point * leap).Real, (float)(point * leap).Imaginary);
            leap *= turn;
        }

        var xs = Vector256.Create<float>(x);
        var ys = Vector256.Create<float>(y);
        var leapX = Vector256.Create((float)leap.Real);
        var leapY = Vector256.Create((float)leap.Imaginary);

        // A remainder shorter than one vector gets nothing added.
        for (; into.Length >= lanes; into = into[lanes..])
        {
            (Vector256.Create<float>(into) + ys).CopyTo(into);
            (xs, ys) = (xs * leapX - ys * leapY, xs * leapY + ys * leapX);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void AddNoise(Span<float> into, Envelope envelope, float volume, Random random)
    {
        for (var i = 0; i < into.Length; i++)
            into[i] += (random.NextSingle() * 2 - 1) * volume * envelope.Next();
    }

    static void ApplyFilters(SoundLayer layer, float[] samples, int rate)
    {
        // Those that are set run one after another, each on the output of the last.
        if (layer.Lowpass is { } lowpass)
            Filter.Apply(samples, FilterKind.Lowpass, lowpass, rate);
        if (layer.Highpass is { } highpass)
            Filter.Apply(samples, FilterKind.Highpass, highpass, rate);
        if (layer.Band is { } band)
            Filter.Apply(samples, FilterKind.Band, band, rate);
    }

    static void SetPeak(Span<float> samples, float peak)
    {
        var loudest = 0f;
        foreach (var sample in samples)
            loudest = Math.Max(loudest, Math.Abs(sample));

        // Silence has no peak to scale, and dividing by it would give NaN.
        if (loudest == 0)
            return;

        foreach (ref var sample in samples)
            sample *= peak / loudest;
    }

    /// <summary>Attack, hold and exponential decay.</summary>
    struct Envelope(SoundLayer layer, int rate, float decayFactor)
    {
        readonly int attack = (int)(layer.Attack * rate / 1000);
        float level = 1;
        int at;

        /// <summary>Samples until it begins to fade.</summary>
        public int Rising { get; } = (int)((layer.Attack + layer.Hold) * rate / 1000);

        /// <summary>Samples until the tone is almost silent; a glide ends here.</summary>
        public int TakeEvents { get; } = (int)((layer.Attack + layer.Hold + layer.Decay) * rate / 1000);

        /// <summary>Decay factor per sample.</summary>
        public float Fall { get; } = MathF.Pow(0.01f, 1000 / (layer.Decay * decayFactor * rate));

        public float Next()
        {
            if (at < attack)
            {
                // A smooth S-curve, flat at both ends, so the tone starts without a click: a
                // quarter of the way in, it's at 0.0625 × 2.5 = 0.16.
                var risen = at++ / (float)attack;
                return risen * risen * (3 - 2 * risen);
            }

            if (at++ >= Rising)
                level *= Fall;

            return level;
        }
    }
}
