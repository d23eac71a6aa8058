/*
 * Reports race starts and finishes for two families of payload types that arrive under the same
 * two bus events. Each handler first converts a legacy payload to the current type, so that one
 * block of code builds the event for both.
 */
using Current = Races.BigRace.Scripts.ScriptsOld;
using Legacy = Races.LegacyRace.Runtime;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The start and finish of races, which the car race announces with payloads of its own.</summary>
partial class EventListener
{
    void ListenToRaces()
    {
        ReportAny(EventTypes.RaceStarted, OnRaceStarted);
        ReportAny(EventTypes.RaceCompleted, OnRaceCompleted);
    }

    static void OnRaceStarted(object? payload)
    {
        // The copy is by position: the legacy Vudo values land in the Score fields, yet are still
        // sent under the Vudo keys.
        if (payload is Legacy.RaceStartEParams legacy)
            payload = new Current.RaceStartEParams(legacy.RaceStartVudo, legacy.RaceTargetVudo, legacy.RaceOfferType, legacy.RaceType);
        // Legacy payloads are already converted here, so this drops just null and foreign types.
        if (payload is not Current.RaceStartEParams race)
            return;

        Send("RaceStart", new()
        {
            ["RaceStartVudo"] = race.RaceStartScore,
            ["RaceTargetVudo"] = race.RaceTargetScore,
            ["RaceOfferType"] = race.RaceOfferType,
            ["RaceType"] = race.RaceType,
        });
    }

    static void OnRaceCompleted(object? payload)
    {
        // Conversion must come before the type check below, which would otherwise discard every
        // legacy finish.
        if (payload is Legacy.RaceCompletedEParams legacy)
            payload = new Current.RaceCompletedEParams(legacy.Rank, legacy.CompletePercentage, legacy.StartVudo, legacy.TargetVudo, legacy.RaceType);
        if (payload is not Current.RaceCompletedEParams race)
            return;

        Send("RaceFinish", new()
        {
            ["Rank"] = race.Rank,
            ["CompletePercent"] = race.CompletePercentage,
            ["RaceStartVudo"] = race.StartScore,
            ["RaceTargetVudo"] = race.TargetScore,
            ["RaceType"] = race.RaceType,
        });
    }
}
