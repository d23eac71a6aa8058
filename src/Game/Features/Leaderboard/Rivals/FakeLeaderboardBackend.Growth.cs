using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Leaderboard;

/// <summary>Takes back what the world's rivals have gained while the clock was ahead.</summary>
partial class FakeLeaderboardBackend
{
    /// <summary>The scores before each step of several days. Those from before a single day aren't kept.</summary>
    readonly KeptRuns growth = new("WorldBoard");

    static DateTime ToUtc(DateTime time) => LiveOpsCalendarBasicRegistry.ToUtc(LiveOpKey.WeeklyContest, time);

    void KeepScores(PersistentBoardData board, DateTime last, DateTime now)
    {
        growth.Keep(new(ToUtc(last), ToUtc(now)), new KeptScores { Ticks = last.Ticks, Scores = board.bots.ConvertAll(static bot => bot.score) });

        // Before the save with the new scores.
        if (!Preferences.Flush())
            Log.Warning("[Leaderboard] The rivals' earlier scores could not be written; they go out with the next flush.");
    }

    /// <summary>False if the scores of this time aren't known. Then the rivals wait until the clock has caught up.</summary>
    bool TryUndoGrowth(PersistentBoardData board, DateTime now, ref DateTime last)
    {
        if (!growth.TryGetState(new EventRun(ToUtc(now), ToUtc(now.AddDays(2))), out KeptScores? kept))
            return false;

        last = new DateTime(kept.Ticks);
        foreach (var (bot, score) in board.bots.Zip(kept.Scores))
            bot.score = score;

        return true;
    }

    sealed class KeptScores
    {
        /// <summary>Local time.</summary>
        public long Ticks;

        /// <summary>In the order of the board, to which rivals are only ever added.</summary>
        public List<long> Scores = [];
    }
}
