/*
 * Drives tweens, and rows made of them, through a headless game and compares values, transforms
 * and callback order with what the timing predicts. Play builds a scene with one object named
 * "it", and the tests move time on with Advance, in seconds, or Frame, in frames. Callbacks append
 * words to a list, so one joined string proves both their order and how often they ran. The easing
 * test alone needs no game.
 */
namespace Engine.Tests.Running;

public sealed class TweenTests
{
    static HeadlessGame Play() => Stage.Play(_ => new SceneObject("it").Add<Probe>());

    /// <summary>
    /// Looked up anew at each use, so a game from Play must be running and the object must still
    /// exist.
    /// </summary>
    static SceneObject It => Scenes.FindObject("it")!;

    /// <summary>
    /// The expected text is the callbacks in order, then the final value. A plain kill halfway
    /// leaves 0.5 and skips "complete"; a kill with completion jumps to 1 and completes before it
    /// reports the kill.
    /// </summary>
    [Theory]
    [InlineData("end", "complete kill 1")]
    [InlineData("kill", "kill 0.5")]
    [InlineData("kill with completion", "complete kill 1")]
    [InlineData("destroy", "kill 0.5")]
    public void Tween_ends_once(string how, string expected)
    {
        using var game = Play();
        var log = new List<string>();
        var value = 0f;
        var tween = Tweens.Value(It, 0, 1, 1, step => value = step).With(Ease.Linear)
            .OnComplete(() => log.Add("complete")).OnKill(() => log.Add("kill"));
        Assert.Equal(0, value);

        game.Advance(0.5f);
        Assert.Equal(0.5f, value, 0.001f);
        switch (how)
        {
            case "end": game.Advance(1); break;
            case "kill": tween.Kill(); break;
            case "kill with completion": tween.Kill(complete: true); break;
            case "destroy": It.Destroy(); break;
        }

        // By now the tween is dead in all four cases. If this call still had an effect, the log
        // would hold a second "complete" or the value would leave 0.5.
        tween.Kill(complete: true);
        game.Advance(1);
        // The invariant culture keeps the decimal point, where some system languages would write
        // "0,5".
        log.Add(value.ToString("0.##", System.Globalization.CultureInfo.InvariantCulture));
        Assert.Equal(expected, string.Join(' ', log));
        Assert.False(tween.IsAlive);
    }

    /// <summary>
    /// The callbacks, the zero-length tween and the inner row take no time, so a pass lasts the 0.5
    /// seconds of "long". At 0.3 the part joined at 0.25 has fired but "last" has not; at 1.3 both
    /// passes are over, and "complete" comes once for the two.
    /// </summary>
    [Fact]
    public void A_row_plays_in_order_empty_parts_included_and_loops()
    {
        using var game = Play();
        var log = new List<string>();
        var inner = new TweenRow(It).Call(() => log.Add("inner"));
        var row = new TweenRow(It)
            .Call(() => log.Add("first"))
            .Append(Tweens.Value(It, 0, 1, 0, _ => { }).OnComplete(() => log.Add("zero")))
            .Append(inner)
            .Append(Tweens.Value(It, 0, 1, 0.5f, _ => { }).OnStart(() => log.Add("long")))
            .Join(Tweens.Later(It, 0.25f, () => log.Add("joined")))
            .Call(() => log.Add("last"));
        row.Loop(2).OnComplete(() => log.Add("complete"));
        game.Advance(0.3f);
        Assert.Equal("first zero inner long joined", string.Join(' ', log));

        game.Advance(1);
        Assert.Equal("first zero inner long joined last first zero inner long joined last complete", string.Join(' ', log));
    }

    [Fact]
    public void Yoyo_ends_at_its_start_and_can_pause_from_its_own_step()
    {
        using var game = Play();
        // Each leg takes 0.2 seconds: the scale is near 3 at 0.2 and back at 1 after 0.4. The wide
        // first tolerance allows for a frame that does not land exactly on the turn.
        It.ScaleTo(3, 0.2f).Loop(2, toAndFro: true);
        game.Advance(0.2f);
        Assert.Equal(3, It.Transform.Scale.X, 0.05f);
        game.Advance(0.3f);
        Assert.Equal(1, It.Transform.Scale.X, 0.001f);

        var steps = 0;
        Tween held = null!;
        // The callback reads `held` when it runs, which is why the variable is declared before the
        // tween is built. Pausing from the step lets one step through per start or resume, however
        // many frames follow.
        held = Tweens.Value(It, 0, 1, 1, _ => steps++).OnStep(() => held.Pause());
        game.Frame(5);
        Assert.Equal(1, steps);
        held.Resume();
        game.Frame(5);
        Assert.Equal(2, steps);
    }

    [Fact]
    public void Row_plays_backwards_and_takes_an_overall_ease_and_speed()
    {
        using var game = Play();
        // One pass takes 2 seconds: x to 10 in the first, then y to 10 and x to 20 in half a
        // second each. The last two lie in a nested row, so reversal and easing must reach through
        // it.
        TweenRow Stairs() => new TweenRow(It)
            .Append(It.MoveXTo(10, 1).With(Ease.Linear))
            .Append(new TweenRow(It).Append(It.MoveYTo(10, 0.5f).With(Ease.Linear)).Append(It.MoveXTo(20, 0.5f).With(Ease.Linear)));

        var seen = new List<string>();
        void Look(float after)
        {
            game.Advance(after);
            seen.Add($"{It.Transform.Position.X:0} {It.Transform.Position.Y:0}");
        }

        Stairs().Loop(2, toAndFro: true);
        // The looks fall at 0.5, 1.25, 1.75, 2.25, 2.75, 3.5 and 4.5 seconds. After 2 the row runs
        // backwards, so 2.25 shows the same place as 1.75, and 4.5 lies beyond the end, back at
        // the start.
        foreach (var wait in new[] { 0.5f, 0.75f, 0.5f, 0.5f, 0.5f, 0.75f, 1 })
            Look(wait);

        Assert.Equal(["5 0", "10 5", "15 10", "15 10", "10 5", "5 0", "0 0"], seen);

        // Twice as fast, and slow at its beginning.
        seen.Clear();
        Stairs().With(Ease.InQuad).AtSpeed(2);
        // At double speed the row lasts 1 second. Halfway, the quadratic ease gives 0.25, which is
        // 0.5 seconds into the stairs and so x = 5.
        Look(0.5f);
        Look(0.6f);
        Assert.Equal(["5 0", "20 10"], seen);
    }

    [Fact]
    public void A_row_paused_by_its_own_callback_stops_right_there()
    {
        using var game = Play();
        var log = new List<string>();
        TweenRow row = null!;
        // "b" needs no time of its own, so it would land in the same frame if the pause took
        // effect only at the next one. Each resume runs on to the pause in the following pass,
        // hence "a b a" after the first.
        row = new TweenRow(It).Call(() => log.Add("a")).Call(() => row.Pause()).Call(() => log.Add("b"));
        row.Loop(2).OnComplete(() => log.Add("complete"));
        game.Advance(1);
        Assert.Equal("a", string.Join(' ', log));

        row.Resume();
        game.Advance(1);
        Assert.Equal("a b a", string.Join(' ', log));
        row.Resume();
        game.Advance(1);
        Assert.Equal("a b a b complete", string.Join(' ', log));

        // Killing with completion still completes it.
        log.Clear();
        row = new TweenRow(It).Call(() => row.Pause()).Call(() => log.Add("end"));
        // Completion runs through both passes and is not held up by the pausing callback, so "end"
        // appears twice.
        row.Loop(2).Kill(complete: true);
        Assert.Equal("end end", string.Join(' ', log));
    }

    [Fact]
    public void Nested_tween_still_belongs_to_its_own_target()
    {
        using var game = Play();
        var log = new List<string>();
        var (coin, heart) = (new SceneObject("coin"), new SceneObject("heart"));
        // The row belongs to "it", its parts to the coin and the heart. Destroying the coin kills
        // its part without completing it, completing the heart's part sets its scale to 2 at once,
        // and the row still reaches its own end.
        new TweenRow(It)
            .Append(coin.ScaleTo(2, 1).OnComplete(() => log.Add("coin")).OnKill(() => log.Add("coin killed")))
            .Join(heart.ScaleTo(2, 1).OnComplete(() => log.Add("heart")).OnKill(() => log.Add("heart killed")))
            .OnComplete(() => log.Add("row"));
        Assert.True(Tweens.AnyOn(coin));
        game.Advance(0.5f);

        coin.Destroy();
        Tweens.KillOf(heart, complete: true);
        Assert.False(Tweens.AnyOn(heart));
        Assert.Equal(2, heart.Transform.Scale.X);
        game.Advance(1);
        Assert.Equal("coin killed, heart, heart killed, row", string.Join(", ", log));

        log.Clear();
        // The coin is destroyed by now, so even a tween of no length is killed rather than
        // completed.
        coin.ScaleTo(1, 0).OnComplete(() => log.Add("coin")).OnKill(() => log.Add("coin killed"));
        game.Frame(2);
        Assert.Equal(["coin killed"], log);
    }

    [Fact]
    public void A_change_of_speed_counts_from_now_on()
    {
        using var game = Play();
        var value = 0f;
        var tween = Tweens.Value(It, 0, 1, 1, step => value = step).With(Ease.Linear);
        game.Advance(0.5f);
        // Half a second at full speed gives 0.5, and half a second at half speed adds 0.25.
        // Applying the new speed to the whole second would give 0.5 instead.
        tween.AtSpeed(0.5f);
        game.Advance(0.5f);
        Assert.Equal(0.75f, value, 0.001f);
    }

    [Fact]
    public void Punches_and_shakes_come_back_to_where_they_began()
    {
        using var game = Play();
        // A start away from the origin tells a return to the starting place from a reset to zero.
        It.Transform.LocalPosition = new Vector3(5, 6, 7);
        It.Punch(0.3f, 0.5f);
        It.ShakePosition(new Vector3(10), 0.5f);
        It.PunchAngles(new Vector3(0, 0, 20), 0.5f);
        game.Advance(0.2f);
        Assert.NotEqual(new Vector3(5, 6, 7), It.Transform.LocalPosition);
        game.Advance(1);
        Assert.Equal(Vector3.One, It.Transform.Scale);
        Assert.Equal(new Vector3(5, 6, 7), It.Transform.LocalPosition);
        Assert.Equal(0, It.Transform.Angles.Z, 0.001f);
        Assert.False(Tweens.AnyOn(It));
    }

    [Fact]
    public void Every_easing_begins_and_ends_where_it_should()
    {
        // Walks the enum itself, so an easing added later is covered without a change here.
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.True(Math.Abs(Easing.At(ease, 0)) < 0.001f, $"{ease} begins at {Easing.At(ease, 0)}");
            Assert.True(Math.Abs(Easing.At(ease, 1) - 1) < 0.001f, $"{ease} ends at {Easing.At(ease, 1)}");
        }
    }

    [Fact]
    public void Steady_frames_allocate_nothing()
    {
        using var game = Play();
        IEnumerator<Wait> Endless()
        {
            while (true)
                yield return 0.05f;
        }

        // The tweens last 50 seconds and the sequences have no end, so the measured frames contain
        // steady work. The 20 frames before them take the one-time allocations.
        for (var i = 0; i < 500; i++)
        {
            It.MoveXTo(100, 50);
            The<Probe>()!.Run(Endless());
        }

        game.Frame(20);
        Assert.Equal(0, Memory.AllocatedBy(() => game.Frame(100)));
    }
}
