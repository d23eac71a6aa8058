using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Game.Tests;

/// <summary>Steps of the race tests, without the races' screens.</summary>
static class RacePlay
{
    public static PreparedSave Friday => new(45, "Friday 10:00", Gold: 1000);

    public static SpaceRaceManager Space => SpaceRaceManager.Instance!;

    extension(RaceManagerBase race)
    {
        public RaceSaveData Run => race.Engine!.SaveData!;

        /// <summary>State, stage from 1 on, and league.</summary>
        public string Status => $"{race.Engine!.CurrentState} {race.Engine.CurrentStageIndex + 1} L{race.ActiveLeagueIndex}";

        /// <summary>Starts the stage on offer and wins as many levels as it needs.</summary>
        public void WinStage()
        {
            race.StartRace();
            for (var level = (int)race.Engine!.CurrentStageTarget; level > 0; level--)
                WinLevel();
        }

        /// <summary>Claims the result and waits until its reward was shown.</summary>
        /// <returns>False if the claim failed.</returns>
        public bool Claim(PlayedLevel level)
        {
            bool? isCompleted = null;
            race.Economy.ProcessClaim(race.LastOrder, () => isCompleted = true, () => isCompleted = false);
            for (var taps = 0; isCompleted is null && taps < 10; taps++)
            {
                level.Advance(1);
                level.Tap(Screen.Size / 2);
            }

            Assert.NotNull(isCompleted);
            return isCompleted.Value;
        }
    }

    public static void WinLevel() => SpaceRaceManager.Instance!.DebugAddPlayerScore(1);
}
