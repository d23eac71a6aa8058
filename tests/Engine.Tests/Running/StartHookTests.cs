/*
 * Registers three static methods of Diary as start hooks and checks that they run in order around
 * the first scene at each start. Diary keeps its state in static fields, which a restart has to
 * put back to their initial values before the hooks run.
 */
using Engine.Tests.Running;

[assembly: StartHook(typeof(Diary), nameof(Diary.Open))]
[assembly: StartHook(typeof(Diary), nameof(Diary.BeforeScene), StartMoment.BeforeFirstScene)]
[assembly: StartHook(typeof(Diary), nameof(Diary.AfterScene), StartMoment.AfterFirstScene)]

namespace Engine.Tests.Running;

public sealed class StartHookTests
{
    [Fact]
    public void Every_start_runs_its_hooks_and_finds_the_static_fields_as_a_new_process_would()
    {
        var outside = SynchronizationContext.Current;
        using (var game = new HeadlessGame(new GameDefinition("Test", [new("Only", _ => Diary.Lines!.Add("scene"))], typeof(Diary).Assembly)))
        {
            foreach (var startAgain in new[] { game.Restart, game.Kill })
            {
                // Openings must be 0 again before Open increments it; a value left over from the
                // first start would give "opened in 2".
                Assert.Equal("opened in 1, before, scene, after", string.Join(", ", Diary.Lines!));
                Diary.Title = "changed";
                startAgain();
                Assert.Equal("", Diary.Title);
            }
        }

        Assert.Same(outside, SynchronizationContext.Current);
    }
}

static class Diary
{
    public static string Title = "";
    public static int Openings;
    /// <summary>
    /// Null until Open has run, and the other hooks and the scene rely on that order.
    /// </summary>
    public static List<string>? Lines;

    public static void Open() => Lines = [$"opened in {++Openings}"];

    public static void BeforeScene() => Lines!.Add("before");

    public static void AfterScene() => Lines!.Add("after");
}
