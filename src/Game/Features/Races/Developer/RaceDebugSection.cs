/*
 * Builds the debug page of one race from live texts and buttons. The first buttons act on the
 * race's manager, the later ones on a RaceDebugStages that Install creates for the page. Describe
 * puts the engine's state, times and standings into the upper text, with Format writing each time.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor;

/// <summary>The developer panel's page of one race: what it does, and buttons that move it along.</summary>
static class RaceDebugSection
{
    public static void Install(Scene scene, RaceManagerBase race)
    {
        // The buttons and the second text share this one object, so the chosen stage, the chosen
        // group and the changes last from one tap to the next.
        var stages = new RaceDebugStages(race);
        // The texts are passed as functions, so they can be read anew, while the section's name is
        // read once here. Last place is asked for with int.MaxValue, since the number of racers
        // isn't known here. The steps of 5 for start and completion are percentage points.
        scene.DebugSection(race.DisplayName)
            .Info(() => Describe(race))
            .Button("Start the stage", race.StartRace)
            .Button("Win a level", () => race.DebugAddPlayerScore(1))
            .Button("Finish first", () => race.DebugForceFinishAtRank(1))
            .Button("Finish second", () => race.DebugForceFinishAtRank(2))
            .Button("Finish third", () => race.DebugForceFinishAtRank(3))
            .Button("Finish last", () => race.DebugForceFinishAtRank(int.MaxValue))
            .Button("5 minutes on", race.DebugFastForward5Minutes)
            .Button("League up", () => race.DebugChangeLeague(1))
            .Button("League down", () => race.DebugChangeLeague(-1))
            .Button("End the cooldown", race.DebugResetCooldown)
            .Button("Forget rejected offers", race.DebugResetRejectCount)
            .Button("End the rest after a rejected offer", race.DebugResetOfferCooldown)
            .Button("Start afresh", race.DebugDeleteSave)
            .Button("Copy the built-in setup", () => Runtime.Current.Host.Clipboard = RaceJsonHelper.CleanJsonFloats(Json.Write(race.DefaultSetup)))
            .Info(() => stages.Description)
            .Button("Next stage", stages.ShowNext)
            .Button("Next group of rivals", stages.ShowNextGroup)
            .Button("Add a group", stages.AddGroup)
            .Button("Remove the group", stages.RemoveGroup)
            .Button("Rivals +", () => stages.ChangeRivals(1))
            .Button("Rivals -", () => stages.ChangeRivals(-1))
            .Button("Next kind of rival", stages.ChangeKind)
            .Button("Start later", () => stages.ChangeStart(5))
            .Button("Start earlier", () => stages.ChangeStart(-5))
            .Button("Get further", () => stages.ChangeCompletion(5))
            .Button("Get less far", () => stages.ChangeCompletion(-5))
            .Button("Target +", () => stages.ChangeTarget(1))
            .Button("Target -", () => stages.ChangeTarget(-1))
            .Button("Twice the time", () => stages.ScaleTime(2))
            .Button("Half the time", () => stages.ScaleTime(0.5f))
            .Button("Original stages", stages.Reset);
    }

    static string Describe(RaceManagerBase race)
    {
        // Everything below reads the engine, so a race without one gets a plain sentence instead.
        if (race.Engine is not { } engine)
            return "Not in the calendar, or the save isn't ready";

        // One decimal shows a rival's progress between two whole points, which a rounded score
        // would hide.
        var standings = string.Join(", ", engine.GetAllParticipants().Select(static racer => $"{racer.DisplayName} {racer.score:0.0}"));
        // Stage and league count from 0 in the code and from 1 in the text: index 0 of 3 stages
        // reads "stage 1 of 3". The limit of 3 rejected offers is part of the text, so it has to
        // be kept in step with the manager by hand.
        return $"{engine.CurrentState}, stage {engine.CurrentStageIndex + 1} of {race.TotalStages}, league {race.ActiveLeagueIndex + 1},"
            + $" run {race.RacePlayCount}\n"
            + $"Stage {Format(engine.GetStageRemainingTime())}, run {Format(engine.GetRemainingTime())}, cooldown {Format(engine.GetRemainingCooldown())}\n"
            + $"{race.RejectRaceCount} of 3 offers rejected today, rests {Format(race.GetRemainingOfferCooldown())}\n{standings}";
    }

    static Phrase Format(TimeSpan time) => TimeDisplayHelper.GetFormattedTime(time, completedText: "-");
}
