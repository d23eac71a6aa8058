/*
 * Holds the recipes and tunes read from JSON and hands out clips and scores. Find serves sounds by
 * step and Note serves instruments by pitch; both go through Clip, which keeps one SoundClip per
 * name and tuning. A clip is only a description with a job that makes the samples when prepared.
 * Scores are jobs as well, and making one also makes the samples of all its notes.
 */
using System.Collections.Concurrent;
using Newtonsoft.Json;

namespace Engine;

/// <summary>All recipes and tunes, and the clips made from them so far.</summary>
sealed class SoundLibrary
{
    /// <summary>
    /// A misspelt property in the JSON throws instead of being ignored.
    /// </summary>
    static readonly JsonSerializerSettings strict = new() { MissingMemberHandling = MissingMemberHandling.Error };

    readonly ConcurrentDictionary<(string Name, Tuning Tuning), SoundClip> clips = new();
    readonly Dictionary<string, SoundRecipe> recipes;
    readonly Dictionary<string, BackgroundJob<Score>> scores;
    readonly Synthesiser synthesiser;

    public SoundLibrary(string recipesJson, string tunesJson)
    {
        recipes = Read<SoundRecipe>(recipesJson);
        // The jobs use the synthesiser, which is set only on the next line; that works because
        // none runs before it is prepared.
        scores = Read<Tune>(tunesJson).ToDictionary(tune => tune.Key, tune => new BackgroundJob<Score>(() => MakeScore(tune.Value)));
        synthesiser = new Synthesiser(recipes);
    }

    public IReadOnlyDictionary<string, SoundRecipe> Recipes => recipes;

    /// <summary>
    /// Going through this computes every score not yet made, with its samples, on the calling
    /// thread.
    /// </summary>
    public IEnumerable<(string Name, float Seconds)> Tunes => scores.Select(score =>
    {
        score.Value.Prepare(SynthesisMode.AtOnce);
        return (score.Key, score.Value.Ready!.Length / (float)SoundMixer.Rate);
    });

    public static SoundLibrary FromAssets() => new(
        File.ReadAllText(AssetFiles.Find("data/sounds.json")),
        File.ReadAllText(AssetFiles.Find("data/tunes.json")));

    /// <summary>The clip of a sound at a step, clamped to the last step.</summary>
    public SoundClip? Find(string name, int step)
    {
        if (!recipes.TryGetValue(name, out var recipe))
            return null;

        return Clip(name, recipe, new Tuning(Math.Clamp(step, 0, recipe.Steps - 1)));
    }

    /// <summary>A sound played as an instrument.</summary>
    public SoundClip Note(string instrument, Pitch pitch)
    {
        var recipe = recipes[instrument];
        // The ratio moves the whole recipe so that its first note lands on the pitch: C4 on a
        // recipe starting at C5 gives about 0.5.
        return Clip(instrument, recipe, new Tuning(0, pitch.Hertz / recipe.Home.Hertz));
    }

    public BackgroundJob<Score>? FindScore(string tune) => scores.GetValueOrDefault(tune);

    Score MakeScore(Tune tune)
    {
        var score = new Score(tune, this);
        // Once a score is ready, its clips are too, so playing it needs no synthesis.
        foreach (var note in score.Notes)
            note.Clip.Samples.Prepare(SynthesisMode.AtOnce);

        return score;
    }

    /// <summary>
    /// Two threads may both describe a missing clip, but GetOrAdd returns the same one to both, so
    /// the samples aren't made twice.
    /// </summary>
    SoundClip Clip(string name, SoundRecipe recipe, Tuning tuning) =>
        clips.TryGetValue((name, tuning), out var clip) ? clip : clips.GetOrAdd((name, tuning), Describe(recipe, tuning));

    SoundClip Describe(SoundRecipe recipe, Tuning tuning) =>
        new(recipe, synthesiser.CountSamples(recipe), new BackgroundJob<float[]>(() => synthesiser.Make(recipe, tuning)));

    static Dictionary<string, T> Read<T>(string json) => JsonConvert.DeserializeObject<Dictionary<string, T>>(json, strict)!;
}
