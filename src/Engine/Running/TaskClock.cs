namespace Engine;

/// <summary>The host's clock for awaited work. What falls due is told on the game's thread, in the next frame.</summary>
sealed class TaskClock(Host host) : TimeProvider
{
    readonly List<Alarm> set = [];
    readonly List<Alarm> ringing = [];

    public override TimeZoneInfo LocalTimeZone => host.TimeZone;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => new(DateTime.SpecifyKind(host.UtcNow, DateTimeKind.Utc));

    public override long GetTimestamp() => (long)(host.SecondsSinceStart * TimeSpan.TicksPerSecond);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var alarm = new Alarm(this, () => callback(state));
        alarm.Change(dueTime, period);
        return alarm;
    }

    public void FireDueTimers()
    {
        lock (set)
        {
            foreach (var alarm in set)
            {
                if (alarm.Due <= GetTimestamp())
                    ringing.Add(alarm);
            }
        }

        foreach (var alarm in ringing)
            alarm.Ring();

        ringing.Clear();
    }

    sealed class Alarm(TaskClock clock, Action call) : ITimer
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

        public void Ring()
        {
            Change(repeat > TimeSpan.Zero ? repeat : Timeout.InfiniteTimeSpan, repeat);
            try
            {
                call();
            }
            catch (Exception error)
            {
                Log.Error("What was due failed", error);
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
