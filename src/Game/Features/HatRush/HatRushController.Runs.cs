using System.Globalization;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless.Timer;
using Scripts.HatRush.HatRushLeague;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>Keeps the races that the player has left, so that a wrong clock takes none of them.</summary>
partial class HatRushController
{
    /// <summary>A race ends with its cycle, and began somewhere in it.</summary>
    public JoinedRuns<KeptRace> Runs => field ??= new(
        "HatRush", LiveOpKey.HatRush,
        () => IsHatRushSessionActive() ? Cycle.RunEndingAt(LiveOpKey.HatRush, HatRushTimeController.GetEndDateTime()) : null,
        static () => new() { Values = PreferenceCopy.Take(SaveLoadController.BelongsToRace), League = HatRushTables.Current.Leagues.SavedLeague },
        PutBack,
        static () => IsSettled);

    /// <summary>The race that a level won now counts for; null for none. One that is over still takes what was won before its end.</summary>
    public string? ActiveRun => CanShowHatRushInCheckPointUI() && (!HasHatRushCompleted() || WonLevels.DueFor(LiveOpKey.HatRush) > 0)
        ? HatRushTimeController.GetEndDateTime().Ticks.ToString(CultureInfo.InvariantCulture)
        : null;

    /// <summary>The rivals stand at the finish. The start also stores an update time, and a damaged end lies before it.</summary>
    static bool IsSettled => SaveLoadController.GetRacerLastUpdateTime() is { } updated
        && updated >= HatRushTimeController.GetEndDateTime() && updated > HatRushTimeController.GetStartDateTime();

    void PutBack(KeptRace? race)
    {
        (race?.Values ?? new()).PutBack(SaveLoadController.BelongsToRace);
        if (race is null)
        {
            SaveLoadController.Flush();
            return;
        }

        HatRushTables.Current.Leagues.SavedLeague = race.League;

        // The rivals have run ahead meanwhile.
        var racers = GetGamerDatas();
        foreach (var racer in racers)
            racer.Score = HatRushGamerData.IsPlayer(racer) ? GetScoreValue() : 0;

        SaveStandings(HatRushScoreController.CalculateOpponentsDeterministic(racers));
        isHatGained = false;
    }

    /// <summary>A race as it was before its end.</summary>
    public sealed class KeptRace
    {
        public PreferenceCopy Values = new();

        /// <summary>The end of the race has moved it.</summary>
        public HatRushLeagueDifficulty League;
    }
}
