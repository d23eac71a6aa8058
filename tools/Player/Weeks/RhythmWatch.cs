using LavaQuest;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Notes after how many visits home each event that begins offers itself, and which jumps of the lava quest the player sees.</summary>
sealed class RhythmWatch
{
    public const char Seen = 'x';
    const char Missed = '-';

    /// <summary>The program ended between the won level and the jump.</summary>
    public const char Cut = '!';

    readonly WatchedGame game;
    readonly WeeksRecord record;

    /// <summary>The events that wait to introduce themselves, each with the start of its run.</summary>
    readonly Dictionary<LiveOpKey, (DateTime Start, Introduction Introduction)> waiting = [];

    bool wasAtHome;

    /// <summary>Only such visits count. After a challenge the calendar is in front, and a start has offers of its own.</summary>
    bool isFromLevel;
    bool hadUnseenStep;
    int questLevel;
    string? questEnd;

    /// <summary>The clock was set, and some of the events that began with it still wait.</summary>
    bool isClockNew;

    public RhythmWatch(WatchedGame game, WeeksRecord record)
    {
        (this.game, this.record) = (game, record);
        game.Game.FrameEnded += Watch;
        game.Ending += OnEnding;
    }

    /// <summary>Call it when the clock was set. A year's events may then begin at once, and end again before their turn.</summary>
    public void NoteClock() => isClockNew = true;

    /// <summary>A visit that the program's end cuts short doesn't count.</summary>
    void OnEnding()
    {
        wasAtHome = false;
        if (WatchedGame.IsLoaded && LavaQuestTurns.HasUnseenStep
            && (GameStateManager.Instance!.CheckGameState(GameStates.LEVEL_COMPLETE) || LavaQuestTurns.Instance is { LevelUp.IsQueued: true }))
            NoteLastJump(Cut);
    }

    void Watch()
    {
        if (!WatchedGame.IsLoaded)
            return;

        WatchQuest();
        if (GameStateManager.IsAtHome == wasAtHome || GameStateManager.Instance!.CheckGameState(GameStates.SETTINGS))
            return;

        wasAtHome = GameStateManager.IsAtHome;
        if (wasAtHome)
            isFromLevel = GameStateManager.Instance.GetPreviousGameState() is not (GameStates.MAIN_MENU or GameStates.CHALLENGE_MODE);

        var due = HomeTurn.DueIntroductions.ConvertAll(static item => item.LiveOp);
        if (isClockNew)
        {
            waiting.Clear();
            isClockNew = due.Count > 0;
            return;
        }

        foreach (var (liveOp, (start, introduction)) in waiting.ToList())
        {
            var isRunning = Cycle.Current(liveOp)?.Start == start;
            if (isRunning && due.Contains(liveOp))
            {
                introduction.Visits += !wasAtHome && isFromLevel ? 1 : 0;

                // A program that is killed soon after a visit forgets it, with all else that it hadn't written yet.
                var visitsLeft = EventIntroductions.VisitsLeft(liveOp);
                introduction.Visits -= wasAtHome && visitsLeft > introduction.VisitsLeft ? 1 : 0;
                introduction.VisitsLeft = visitsLeft;
                continue;
            }

            waiting.Remove(liveOp);
            var isShown = isRunning && !EventIntroductions.IsDue(liveOp);

            // One that the player has joined with its button, or whose run was over soon, needed no introduction.
            if (!isShown && (isRunning || !introduction.IsLate))
                continue;

            game.Trace($"{liveOp} has {(isShown ? "offered" : "never offered")} itself on visit {introduction.Visits}");
            record.Introductions.Add(introduction);
        }

        foreach (var liveOp in due)
        {
            var introduction = new Introduction
            {
                Event = $"{liveOp}", IsMonday = CloudEventClock.Now.DayOfWeek == DayOfWeek.Monday, Visits = 1, Begun = $"seed {game.Seed}, {Time.LocalNow:MM-dd HH:mm}",
            };
            waiting.TryAdd(liveOp, (Cycle.Current(liveOp)!.Value.Start, introduction));
        }
    }

    /// <summary>The last step always shows, as the prize follows it.</summary>
    void WatchQuest()
    {
        var (quest, hasUnseenStep) = (LavaQuestManagerSaveLoad.Quest, LavaQuestTurns.HasUnseenStep);
        var (level, end) = (quest.level, quest.eventEndTime);
        var isRunning = LavaQuestManagerState.State == LavaQuestStates.Started;

        // A quest that comes back after a wrong clock goes on as an incomplete one.
        if (isRunning && level > 0 && end != questEnd)
        {
            record.QuestJumps.Add("");
        }
        else if (isRunning && level == questLevel + 1)
        {
            if (level == 1 || record.QuestJumps.Count == 0)
                record.QuestJumps.Add("");

            record.QuestJumps[^1] += Missed;
        }
        else if (isRunning && hadUnseenStep && !hasUnseenStep && HomeTurn.IsOpen<LavaQuestCanvasMain>())
            NoteLastJump(Seen);

        (questLevel, questEnd, hadUnseenStep) = (level, end, hasUnseenStep);
    }

    void NoteLastJump(char what)
    {
        if (record.QuestJumps is [.., [.., Missed or Cut]])
            record.QuestJumps[^1] = record.QuestJumps[^1][..^1] + what;
    }
}

/// <summary>The first offer of an event's run.</summary>
sealed class Introduction
{
    public string Event = "";

    /// <summary>It began to wait on the day on which most events begin.</summary>
    public bool IsMonday;

    /// <summary>Where to find it with "--trace on".</summary>
    public string Begun = "";

    /// <summary>The visits home until it showed, with that one.</summary>
    public int Visits;

    /// <summary>By the game's own count.</summary>
    public int VisitsLeft = int.MaxValue;

    public bool IsLate => Visits > (IsMonday ? RhythmReport.MostVisitsOnMonday : RhythmReport.MostVisits);
}
