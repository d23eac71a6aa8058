namespace Engine;

/// <summary>
/// Uses libraries once on idle cores. Their first use loads code and reflects over types, which would otherwise hold up the start.
/// </summary>
static class WarmUps
{
    /// <summary>With fewer cores the jobs would only take time from the game's own threads.</summary>
    const int LeastCores = 4;

    /// <summary>What the first scene and the first picture need.</summary>
    public static void StartEarly(GameDefinition definition) => Start([UseJson, .. definition.EarlyWarmUps, ShapeText]);

    /// <summary>What the scenes after the first picture need.</summary>
    public static void StartLate(GameDefinition definition) => Start([.. definition.LateWarmUps, static () => _ = SoundSystem.AllSounds]);

    static void Start(Action[] jobs)
    {
        if (Environment.ProcessorCount < LeastCores)
            return;

        foreach (var job in jobs)
            Task.Run(job);
    }

    static void UseJson() => Json.ReadAuthored<Sample>(Json.Write(new Sample()));

    static void ShapeText() => _ = new ShapedText(new MarkedText("A"), "display", "en");

    sealed class Sample
    {
        public float Number = 1;
        public List<int> List = [1];
        public Dictionary<string, string> Map = new() { ["key"] = "value" };
    }
}
