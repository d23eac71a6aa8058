/*
 * Moves scheduled live ops through their states by the clock and computes the time windows they
 * run in. UpdateAll visits each state, UpdateState lets Advance take a step and then raises the
 * events, and UpdateAll saves once at the end if something changed. A locked live op gets its
 * first window from its start mode. When a run and its cooldown are over, EndOrRepeat finishes the
 * live op or gives it a new window.
 */
namespace Quenmarsh.LiveOps;

/// <summary>The state machine: each update moves a live op at most one step.</summary>
partial class LiveOpsManager
{
    const int DaysPerWeek = 7;

    /// <summary>The window that starts in this week (from Monday), or next week's if that one is over.</summary>
    public static (DateTime Start, DateTime End) GetWeeklyWindowUtc(LiveOpConfig config, DateTime nowUtc)
    {
        var monday = nowUtc.Date.AddDays(-DaysSinceMonday(nowUtc.DayOfWeek));
        var start = monday.AddDays(DaysSinceMonday(config.weeklyStartDay)).AddHours(config.weeklyStartHourUtc);
        var end = monday.AddDays(DaysSinceMonday(config.weeklyEndDay)).AddHours(config.weeklyEndHourUtc);
        // An end at or before the start belongs to the following week: Friday to Monday gives an
        // end three days after the start, not four days before it.
        if (end <= start)
            end = end.AddDays(DaysPerWeek);
        // The end is exclusive. With the default Monday 0:00 to Thursday 0:00, Wednesday gets the
        // running window, and Thursday 0:00 already gets next week's.
        return end <= nowUtc ? (start.AddDays(DaysPerWeek), end.AddDays(DaysPerWeek)) : (start, end);
    }

    /// <summary>True if listeners were notified.</summary>
    public bool UpdateState(LiveOpRuntimeState state, bool forceNotify)
    {
        if (!configById.TryGetValue(state.id, out var config))
            return false;

        var before = state.state;
        Advance(state, config);
        // A forced call notifies without a step, but the activated and finished events below still
        // need a real change of state.
        if (state.state == before && !forceNotify)
            return false;

        Notify(state);
        if (state.state != before && state.state == LiveOpState.Active)
            ActivatedEvent.Invoke(state.id);
        else if (state.state != before && state.state == LiveOpState.Finished)
            FinishedEvent.Invoke(state.id);
        return true;
    }

    /// <summary>
    /// DayOfWeek counts from Sunday as 0, so Monday becomes 0 and Sunday (0 + 6) % 7 = 6.
    /// </summary>
    static int DaysSinceMonday(DayOfWeek day) => ((int)day + 6) % DaysPerWeek;

    void UpdateAll(bool forceNotify)
    {
        var needsSave = forceNotify;

        // By index, because a listener may add states.
        for (var i = 0; i < stateById.Count; i++)
        {
            var state = stateById.GetAt(i).Value;
            var end = state.endUtcTicks;

            // A repeating live op gets a new window without changing its state.
            needsSave |= UpdateState(state, forceNotify) || state.endUtcTicks != end;
        }

        if (needsSave)
            SaveState();
    }

    void Advance(LiveOpRuntimeState state, LiveOpConfig config)
    {
        var now = CurrentUtc;
        switch (state.state)
        {
            case LiveOpState.Locked:
                HandleLocked(state, config);
                break;
            case LiveOpState.Upcoming when now >= state.StartUtc:
                state.Set(LiveOpState.Active, state.StartUtc, state.endUtcTicks == 0 ? state.StartUtc.AddHours(config.durationHours) : state.EndUtc);
                break;
            // Must stand before the next case, which would otherwise end the run without its
            // cooldown. The cooldown replaces the stored window: noticed at 10:00 with 2 hours, it
            // lasts from 10:00 to 12:00, and then the next case applies.
            case LiveOpState.Active when now >= state.EndUtc && config.cooldownHours > 0:
                state.Set(LiveOpState.Cooldown, now, now.AddHours(config.cooldownHours));
                break;
            case LiveOpState.Active or LiveOpState.Cooldown when now >= state.EndUtc:
                EndOrRepeat(state, config);
                break;
        }
    }

    void HandleLocked(LiveOpRuntimeState state, LiveOpConfig config)
    {
        // Manual and remote-controlled live ops have no first window, so they stay locked here.
        if (config.enabledByDefault && FirstWindow(config) is var (start, end))
            state.Set(CurrentUtc >= start ? LiveOpState.Active : LiveOpState.Upcoming, start, end);
    }

    (DateTime Start, DateTime End)? FirstWindow(LiveOpConfig config)
    {
        return config.startMode switch
        {
            LiveOpStartMode.WeeklyRecurring => GetWeeklyWindowUtc(config, CurrentUtc),
            LiveOpStartMode.AbsoluteTime => From(config.absoluteStartUtc),
            LiveOpStartMode.RelativeToInstall => From(new DateTime(GetFirstLaunchTicks(), DateTimeKind.Utc).AddHours(config.relativeStartHours)),
            _ => null,
        };

        (DateTime, DateTime) From(DateTime start) => (start, start.AddHours(config.durationHours));
    }

    void EndOrRepeat(LiveOpRuntimeState state, LiveOpConfig config)
    {
        if (!config.repeatable)
        {
            state.state = LiveOpState.Finished;
        }
        else if (config.startMode == LiveOpStartMode.WeeklyRecurring)
        {
            var (start, end) = GetWeeklyWindowUtc(config, CurrentUtc);
            // Upcoming even if the window has already begun; the next update then activates it.
            state.Set(LiveOpState.Upcoming, start, end);
        }
        else
        {
            StartNow(state, config);
        }
    }

    /// <summary>
    /// Begins a run at the current time rather than at the old end, and clears the claim of the
    /// previous run. From Active the state stays the same, so UpdateAll notices the repeat by its
    /// new end.
    /// </summary>
    void StartNow(LiveOpRuntimeState state, LiveOpConfig config)
    {
        state.Set(LiveOpState.Active, CurrentUtc, CurrentUtc.AddHours(config.durationHours));
        state.rewardClaimed = false;
    }
}
