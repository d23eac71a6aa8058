/*
 * Plays 3000 rounds of random operations on four owners, mixed with frames, and checks that
 * whatever began also ended, and ended once. Act makes one random change; callbacks and sequence
 * steps may call it again through React, so changes also arrive while the engine is updating.
 * Watch and Steps raise `open` when a tween or sequence begins and lower it at its end, so the
 * count must be zero after the cleanup. The dice are seeded with the round number, which lets a
 * failing round be replayed alone.
 */
namespace Engine.Tests.Running;

/// <summary>Sequences and tweens that start, stop, hide and destroy each other's owners at every step.</summary>
public sealed class TimingFuzzTests : WithoutErrors
{
    readonly List<string> faults = [];
    readonly List<SceneObject> owners = [];
    readonly List<Sequence> sequences = [];
    readonly List<Tween> tweens = [];
    Random dice = new(0);
    /// <summary>
    /// Budget of Act calls, refilled before each frame and shared by direct and nested calls; it
    /// bounds the recursion from Act through callbacks and back.
    /// </summary>
    int callsLeft;
    int open;

    [Fact]
    public void Sequences_and_tweens_end_once_under_random_reentrant_changes()
    {
        using var game = Stage.Play(_ => { });
        for (var round = 1; round <= 3000; round++)
        {
            dice = new Random(round);
            owners.Clear();
            sequences.Clear();
            tweens.Clear();
            for (var i = 0; i < 4; i++)
                owners.Add(new SceneObject($"{i}").Add<Probe>());

            for (var frame = 0; frame < 15; frame++)
            {
                callsLeft = 40;
                Act();
                Act();
                game.Frame();
                Assert.Equal("", string.Join(", ", faults.Select(fault => $"round {round}: {fault}")));
            }

            // Callbacks fired here can still call Act with what is left of the last frame's
            // budget, so two more frames pass before the count is taken.
            owners.ForEach(owner => owner.Destroy());
            Tweens.KillAll();
            game.Frame(2);
            Assert.Equal((round, 0), (round, open));
            Assert.DoesNotContain(sequences, sequence => sequence.IsRunning);
            Assert.DoesNotContain(tweens, tween => tween.IsAlive);
        }
    }

    void React()
    {
        if (dice.Next(3) == 0)
            Act();
    }

    void Act()
    {
        // With a budget of 40, the fortieth call brings it to 0 and still acts; the next one
        // returns.
        if (--callsLeft < 0)
            return;

        var owner = owners[dice.Next(owners.Count)];
        // Cases are tried in order, and a failed guard passes the number on: an 11 with both lists
        // empty ends at `< 19` and toggles the owner.
        switch (dice.Next(20))
        {
            case < 5:
                sequences.Add(owner.Get<Probe>()!.Run(Steps(owner)));
                break;
            case < 9:
                tweens.Add(Watch(NewTween(owner)));
                break;
            case < 11:
                var row = new TweenRow(owner);
                // Gives one to four parts, whose owners may differ from the row's.
                for (var i = dice.Next(4); i >= 0; i--)
                    (dice.Next(3) == 0 ? row.Call(React) : row).Append(Watch(NewTween(owners[dice.Next(owners.Count)])));

                tweens.Add(Watch(row));
                break;
            case < 13 when sequences.Count > 0:
                sequences[dice.Next(sequences.Count)].Stop();
                break;
            case < 15 when tweens.Count > 0:
                tweens[dice.Next(tweens.Count)].Kill(complete: dice.Next(2) == 0);
                break;
            case 15 when tweens.Count > 0:
                var tween = tweens[dice.Next(tweens.Count)];
                if (tween.IsPaused)
                    tween.Resume();
                else
                    tween.Pause();
                break;
            case 16:
                Tweens.KillOf(owner, complete: dice.Next(2) == 0);
                break;
            case < 19:
                owner.SetActive(!owner.ActiveSelf);
                break;
            case 19 when dice.Next(4) == 0:
                owner.Destroy();
                break;
        }
    }

    Tween NewTween(SceneObject owner)
    {
        var tween = owner.MoveXTo(dice.Next(100), dice.Next(4) / 20f);
        if (dice.Next(3) == 0)
            tween.After(dice.Next(3) / 30f);

        if (dice.Next(4) == 0)
            tween.Loop(2, toAndFro: dice.Next(2) == 0);

        return dice.Next(4) == 0 ? tween.UntilHidden() : tween;
    }

    Tween Watch(Tween tween)
    {
        var isDead = false;
        open++;
        return tween
            .OnStep(() =>
            {
                Check(!isDead, "a step after the end");
                React();
            })
            .OnComplete(() =>
            {
                Check(!isDead, "completed after its end");
                React();
            })
            .OnKill(() =>
            {
                // The end is recorded before React, so nested changes already meet a dead tween.
                Check(!isDead, "ended twice");
                isDead = true;
                open--;
                React();
            });
    }

    IEnumerator<Wait> Steps(SceneObject owner)
    {
        // An iterator's body starts at its first step, so a sequence ended before that leaves
        // `open` untouched.
        open++;
        try
        {
            for (var i = 0; i < 5; i++)
            {
                Check(owner.IsActive, "a sequence of a hidden one");
                React();
                // The awaited sequence or tween may have ended already, or be this very sequence.
                yield return dice.Next(6) switch
                {
                    0 => 0.03f,
                    1 => Wait.EndOfFrame,
                    2 when sequences.Count > 0 => sequences[dice.Next(sequences.Count)],
                    3 when tweens.Count > 0 => tweens[dice.Next(tweens.Count)],
                    4 => Wait.Until(() => dice.Next(2) == 0),
                    _ => Wait.NextFrame,
                };
            }
        }
        finally
        {
            open--;
            React();
        }
    }

    /// <summary>
    /// Collects faults instead of throwing inside an engine callback; the test asserts on the list
    /// after each frame.
    /// </summary>
    void Check(bool holds, string fault)
    {
        if (!holds)
            faults.Add(fault);
    }
}
