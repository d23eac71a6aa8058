namespace Engine.Tests;

/// <summary>Runs small scenes of probes that log their callbacks.</summary>
static class Stage
{
    public static HeadlessGame Play(params Action<Scene>[] scenes) =>
        new(new GameDefinition("Test", [.. scenes.Select((build, index) => new SceneRecipe($"Scene{index}", build))]));
}

/// <summary>Logs every callback as "name:callback" and runs the actions that a test attaches.</summary>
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

/// <summary>A probe that also logs frame callbacks.</summary>
sealed class FrameProbe : Probe
{
    protected override void EachFrame() => Say("frame");

    protected override void LateInFrame() => Say("late");
}
