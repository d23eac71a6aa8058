/*
 * Keeps the set timers in one list and fires the due ones once a frame, measured by the host's
 * seconds and not by game time. Creating, firing and disposing a timer go through
 * ClockTimer.Change, which edits the list under a lock. A stopped timer is simply absent from it.
 */
namespace Engine;

/// <summary>The host's clock as a time provider. Timers fire on the main thread, in the next frame.</summary>
sealed class TaskClock(Host host) : TimeProvider
{
    readonly List<ClockTimer> set = [];
    readonly List<ClockTimer> firing = [];

    public override TimeZoneInfo LocalTimeZone => host.TimeZone;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => new(DateTime.SpecifyKind(host.UtcNow, DateTimeKind.Utc));

    public override long GetTimestamp() => (long)(host.SecondsSinceStart * TimeSpan.TicksPerSecond);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new ClockTimer(this, () => callback(state));
        timer.Change(dueTime, period);
        return timer;
    }

    public void FireDueTimers()
    {
        lock (set)
        {
            foreach (var timer in set)
            {
                if (timer.Due <= GetTimestamp())
                    firing.Add(timer);
            }
        }

        // Called from a second list, since Fire changes the first one, which would break a loop
        // over it.
        foreach (var timer in firing)
            timer.Fire();

        firing.Clear();
    }

    sealed class ClockTimer(TaskClock clock, Action call) : ITimer
    {
        TimeSpan repeat;

        public long Due { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (clock.set)
            {
                clock.set.Remove(this);
                (Due, repeat) = (clock.GetTimestamp() + dueTime.Ticks, period);
                if (dueTime != Timeout.InfiniteTimeSpan)
                    clock.set.Add(this);
            }

            return true;
        }

        public void Fire()
        {
            // Set again before the call, so that a callback that changes or disposes its own timer
            // has the last word. The next time counts from now: a one-second timer fired at 5.3 is
            // due at 6.3.
            Change(repeat > TimeSpan.Zero ? repeat : Timeout.InfiniteTimeSpan, repeat);
            try
            {
                call();
            }
            catch (Exception error)
            {
                Log.Error("A timer callback failed", error);
            }
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, default);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
