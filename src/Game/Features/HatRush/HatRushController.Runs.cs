using System.Globalization;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless.Timer;
using Scripts.HatRush.HatRushLeague;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>Keeps the races that the player has left, so that a wrong clock takes none of them.</summary>
partial class HatRushController
{
    readonly KeptRuns runs = new("HatRush", isLocal: true);

    /// <summary>The calendar's race can be offered: the player hasn't run it before, and takes part in no other one now.</summary>
    public bool CanBegin => runs.CanBegin(Joined, Scheduled);

    /// <summary>The race that a level won now counts for; null for none. One that is over still takes what was won before its end.</summary>
    public string? ActiveRun => CanShowHatRushInCheckPointUI() && (!HasHatRushCompleted() || WonLevels.DueFor(LiveOpKey.HatRush) > 0)
        ? HatRushTimeController.GetEndDateTime().Ticks.ToString(CultureInfo.InvariantCulture)
        : null;

    /// <summary>The race that isn't closed yet. It ends with its cycle, and began somewhere in it.</summary>
    EventRun? Joined => IsHatRushSessionActive() ? Cycle.RunEndingAt(LiveOpKey.HatRush, HatRushTimeController.GetEndDateTime()) : null;

    static EventRun? Scheduled => Cycle.Current(LiveOpKey.HatRush)?.Run;

    /// <summary>The rivals stand at the finish. The start also stores an update time, and a damaged end lies before it.</summary>
    static bool IsSettled => SaveLoadController.GetRacerLastUpdateTime() is { } updated
        && updated >= HatRushTimeController.GetEndDateTime() && updated > HatRushTimeController.GetStartDateTime();

    /// <summary>The prize is paid, so this race never comes back.</summary>
    public void FinishRace()
    {
        if (Joined is { } run)
            runs.Finish(run);
    }

    /// <summary>Goes on with a race that a wrong clock has ended, and puts one aside that begins after now while another one can be run.</summary>
    public void FollowClock()
    {
        if (Joined is { } run && IsSettled && !HasHatRushCompleted())
        {
            if (runs.TryGetState(run, out KeptRace? ended))
                GoOnWith(ended);
        }
        else if (runs.TryReturn(Joined, Scheduled, out KeptRace? left))
        {
            KeepRace();
            GoOnWith(left);
        }
        else if (Joined is not null && CanBegin)
        {
            KeepRace();
            new PreferenceCopy().PutBack(SaveLoadController.BelongsToRace);
            SaveLoadController.Flush();
        }
    }

    void KeepRace()
    {
        if (Joined is { } run)
            runs.Keep(run, new KeptRace { Values = PreferenceCopy.Take(SaveLoadController.BelongsToRace), League = HatRushTables.Current.Leagues.SavedLeague });
    }

    void GoOnWith(KeptRace race)
    {
        race.Values.PutBack(SaveLoadController.BelongsToRace);
        HatRushTables.Current.Leagues.SavedLeague = race.League;

        // The rivals have run ahead meanwhile.
        var racers = GetGamerDatas();
        foreach (var racer in racers)
            racer.Score = HatRushGamerData.IsPlayer(racer) ? GetScoreValue() : 0;

        SaveStandings(HatRushScoreController.CalculateOpponentsDeterministic(racers));
        isHatGained = false;
    }

    /// <summary>A race as it was before its end.</summary>
    sealed class KeptRace
    {
        public PreferenceCopy Values = new();

        /// <summary>The end of the race has moved it.</summary>
        public HatRushLeagueDifficulty League;
    }
}
