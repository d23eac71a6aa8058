namespace Engine.Tests;

/// <summary>Plays small scenes made of probes, which write down what they hear.</summary>
static class Stage
{
    public static HeadlessGame Play(params Action<Scene>[] scenes) =>
        new(new GameDefinition("Test", [.. scenes.Select((build, index) => new SceneRecipe($"Scene{index}", build))]));
}

/// <summary>Writes every callback as "name:what" into its log, and does what a test hangs on to it.</summary>
class Probe : Component
{
    public string Name = "";
    public List<string> Log = [];
    public Dictionary<string, Action> On = [];

    public void Say(string what)
    {
        Log.Add($"{Name}:{what}");
        if (On.TryGetValue(what, out var action))
            action();
    }

    protected override void WhenCreated() => Say("created");

    protected override void WhenActive() => Say("active");

    protected override void WhenStarted() => Say("started");

    protected override void WhenInactive() => Say("inactive");

    protected override void WhenDestroyed() => Say("destroyed");

    protected override void WhenFocused(bool focused) => Say(focused ? "focused" : "unfocused");

    protected override void WhenPaused(bool paused) => Say(paused ? "paused" : "resumed");

    protected override void WhenQuitting() => Say("quit");

    protected override void WhenSceneLoaded(Scene scene) => Say("loaded");
}

/// <summary>The same, hearing frames, too.</summary>
sealed class FrameProbe : Probe
{
    protected override void EachFrame() => Say("frame");

    protected override void LateInFrame() => Say("late");
}
