/*
 * Checks sequences, which are iterators that a component runs and that yield what they wait for,
 * and async work that returns to the game thread. Play starts a game with one Probe as the owner,
 * and Owner looks it up anew at each use, even while it is hidden. The tests append letters or
 * words to a string or log, so its content shows how far each sequence has come.
 */
namespace Engine.Tests.Running;

public sealed class SequenceTests
{
    readonly List<string> log = [];

    Probe Owner => The<Probe>()!;

    HeadlessGame Play() => Stage.Play(_ => new SceneObject("owner").Add<Probe>(probe => probe.Log = log));

    [Fact]
    public void Starting_runs_up_to_the_first_wait_and_a_hidden_owner_refuses()
    {
        using var game = Play();
        var said = "";
        IEnumerator<Wait> Steps()
        {
            said += "a";
            yield return 1f;
            said += "c";
        }

        Owner.Run(Steps());
        said += "b";
        // Just short of the wait of one second, so "c" is still missing; the two frames that
        // follow pass it.
        game.Advance(0.98f);
        Assert.Equal("ab", said);
        game.Frame(2);
        Assert.Equal("abc", said);

        Owner.Object.SetActive(false);
        // A refused sequence does not even run its first part, or another "a" would appear.
        Assert.False(Owner.Run(Steps()).IsRunning);
        Assert.Equal("abc", said);
    }

    [Fact]
    public void Sequence_that_hides_its_owner_runs_to_its_next_wait_then_cleans_up()
    {
        using var game = Play();
        log.Clear();
        IEnumerator<Wait> Steps()
        {
            try
            {
                Owner.Object.SetActive(false);
                log.Add("x");
                yield return Wait.NextFrame;
                log.Add("never");
            }
            finally
            {
                log.Add("f");
            }
        }

        var sequence = Owner.Run(Steps());
        // All of this happens inside Run. The body goes on to its next yield after hiding its
        // owner, and is then disposed there, which runs the finally block but not the line after
        // the yield.
        Assert.Equal([":inactive", "x", "f"], log);
        Assert.False(sequence.IsRunning);
    }

    [Fact]
    public void Waiting_sequence_resumes_however_the_awaited_one_ended()
    {
        using var game = Play();
        var said = "";
        IEnumerator<Wait> Long()
        {
            yield return 100f;
        }

        IEnumerator<Wait> Outer(Sequence inner, Tween tween, Task task)
        {
            yield return inner;
            said += "s";
            yield return tween;
            said += "t";
            yield return task;
            said += "k";
        }

        var inner = Owner.Run(Long());
        var tween = Owner.ScaleTo(2, 100);
        // The task has already failed when the sequence reaches it. Its exception must not be
        // thrown into the sequence, or "k" would never be added.
        Owner.Run(Outer(inner, tween, Task.FromException(new InvalidOperationException())));
        game.Frame();
        Assert.Equal("", said);
        inner.Stop();
        game.Frame();
        Assert.Equal("s", said);
        tween.Kill();
        game.Frame(2);
        Assert.Equal("stk", said);
    }

    [Fact]
    public void The_time_scale_stops_game_time_only()
    {
        using var game = Play();
        var said = "";
        IEnumerator<Wait> Steps(Wait wait, string end)
        {
            yield return wait;
            said += end;
        }

        Time.Scale = 0;
        Owner.Run(Steps(0.1f, "game"));
        Owner.Run(Steps(Wait.Unscaled(0.1f), "unscaled"));
        game.Advance(1);
        Assert.Equal("unscaled", said);
    }

    [Fact]
    public void Awaited_work_comes_back_to_the_game_thread_in_a_later_frame()
    {
        using var game = Play();
        var release = new TaskCompletionSource();
        var thread = 0;
        async Task Work()
        {
            await release.Task;
            thread = Environment.CurrentManagedThreadId;
        }

        var work = Work();
        var elsewhere = new Thread(release.SetResult);
        elsewhere.Start();
        // Join makes sure the result is set before the check, so the work is unfinished only
        // because its continuation waits for a frame.
        elsewhere.Join();
        Assert.False(work.IsCompleted);
        game.Frame();
        Assert.True(work.IsCompleted);
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
    }

    [Fact]
    public void A_workers_result_is_there_in_the_next_frame_every_time()
    {
        using var game = Play();
        var arrived = 0;
        // The compound assignment reads arrived before it awaits, so overlapping calls would lose
        // counts. Each answer has to arrive in the one frame before the next question.
        async Task Ask(int question) => arrived += await Runtime.Current.Host.Work(() => question);

        for (var i = 1; i <= 300; i++)
        {
            _ = Ask(1);
            game.Frame();
            Assert.Equal(i, arrived);
        }
    }

    [Fact]
    public void Time_limits_of_awaited_work_run_on_real_time()
    {
        using var game = Play();
        Time.Scale = 0;
        var answer = new TaskCompletionSource<int>();
        var late = answer.Task.WaitAsync(TimeSpan.FromSeconds(5), Time.Provider);
        var pause = Task.Delay(TimeSpan.FromSeconds(3), Time.Provider);
        game.Advance(2.9f);
        Assert.False(pause.IsCompleted);
        // The total is now 4.9 seconds, past the pause of 3 and short of the limit of 5, which the
        // next 0.2 seconds cross. All this time game time stands still.
        game.Advance(2);
        Assert.True(pause.IsCompletedSuccessfully);
        Assert.False(late.IsCompleted);
        game.Advance(0.2f);
        Assert.IsType<TimeoutException>(late.Exception?.InnerException);
    }
}
