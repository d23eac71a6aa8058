/*
 * Connects names of sounds to clips and scores, and these to the mixer and an output. Each
 * successful lookup also asks for the samples or score to be prepared in the way that the output
 * wants. The game calls Advance once per frame, which reaches the mixer only through outputs
 * without a clock of their own. One lazily read library serves all instances, while each has its
 * own mixer.
 */
namespace Engine;

/// <summary>Owns the sound library, the mixer and the output for one run of the program.</summary>
public sealed class SoundSystem : IDisposable
{
    /// <summary>Recipes and samples are immutable, so all runs share one library.</summary>
    static readonly Lazy<SoundLibrary> library = new(ReadLibrary);

    readonly HashSet<string> missing = [];
    readonly SoundMixer mixer;
    readonly ISoundOutput output;

    public SoundSystem()
        : this(Runtime.Current.Host.OpenSound())
    {
    }

    public SoundSystem(ISoundOutput output)
    {
        // FindTune uses output, which is not set yet, so the mixer may only store the delegate
        // here.
        mixer = new SoundMixer(FindTune);
        this.output = Start(output);

        // Asks the output that really started: after a fallback to the silent one, no samples are
        // made.
        if (Making == SynthesisMode.OnWorkers)
            Task.Run(MakeEarlySounds);
    }

    public SoundBus Effects => mixer.Effects;

    public MusicBus Music => mixer.Music;

    /// <summary>While true, all sounds hold their position.</summary>
    public bool Paused
    {
        get => mixer.Paused;
        set => mixer.Paused = value;
    }

    public static IEnumerable<string> AllSounds => library.Value.Recipes.Keys;

    /// <summary>Every tune with its loop length in seconds.</summary>
    public static IEnumerable<(string Name, float Seconds)> AllTunes => library.Value.Tunes;

    /// <summary>How many steps a sound has; 0 = there is no such sound.</summary>
    public static int CountSteps(string name) => library.Value.Recipes.GetValueOrDefault(name)?.Steps ?? 0;

    SynthesisMode Making => output.Making;

    public SoundHandle Play(string name, float volume = 1, float pitch = 1, int step = 0) =>
        Find(name, step) is { } clip ? Effects.Play(clip, volume, pitch) : default;

    /// <summary>Called once per game frame.</summary>
    public void Advance(float seconds) => output.Advance(seconds);

    public void Dispose() => output.Dispose();

    static SoundLibrary ReadLibrary()
    {
        try
        {
            return SoundLibrary.FromAssets();
        }
        catch (Exception error)
        {
            // Lazy would keep an exception and throw it again at each use, so an empty library
            // takes its place.
            Log.Error("The recipes of the sounds can't be read; the game stays silent", error);
            return new SoundLibrary("{}", "{}");
        }
    }

    static void MakeEarlySounds()
    {
        foreach (var (name, recipe) in library.Value.Recipes.Where(recipe => recipe.Value.Early))
        {
            // This already runs on a worker, so AtOnce makes the steps here, one after another.
            for (var step = 0; step < recipe.Steps; step++)
                library.Value.Find(name, step)!.Samples.Prepare(SynthesisMode.AtOnce);
        }
    }

    ISoundOutput Start(ISoundOutput wanted)
    {
        if (wanted.Start(mixer))
            return wanted;

        Log.Warning("There is no sound device; the game stays silent");
        wanted.Dispose();
        // The recursion ends here, as the silent output's Start returns true.
        return Start(new SilentSoundOutput());
    }

    SoundClip? Find(string name, int step)
    {
        var clip = library.Value.Find(name, step);
        if (clip == null)
            Miss(name);

        clip?.Samples.Prepare(Making);
        return clip;
    }

    BackgroundJob<Score>? FindTune(string name)
    {
        var score = library.Value.FindScore(name);
        if (score == null)
            Miss(name);

        score?.Prepare(Making);
        return score;
    }

    void Miss(string name)
    {
        // Add is false for a name seen before, so each is reported once.
        if (missing.Add(name))
            Log.Warning($"There is no sound called '{name}'");
    }
}
