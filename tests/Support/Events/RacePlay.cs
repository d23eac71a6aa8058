using GiftBox.Common;
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Game.Tests;

/// <summary>Steps of the race tests. They need none of the races' screens.</summary>
public static class RacePlay
{
    public static PreparedSave Friday => new(45, "Friday 10:00", Gold: 1000);

    public static SpaceRaceManager Space => SpaceRaceManager.Instance!;

    extension(RaceManagerBase race)
    {
        public RaceSaveData Run => race.Engine!.SaveData!;

        /// <summary>State, stage from 1 on, and league, such as "InOffer 2 L0".</summary>
        public string Status => $"{race.Engine!.CurrentState} {race.Engine.CurrentStageIndex + 1} L{race.ActiveLeagueIndex}";

        /// <summary>Starts the stage on offer and wins levels one minute apart, as many as it needs if none are given.</summary>
        public void Play(PlayedLevel level, int? wins = null)
        {
            race.StartRace();
            for (var left = wins ?? (int)race.Engine!.CurrentStageTarget; left > 0; left--)
            {
                level.SkipHours(1.0 / 60);
                EventTypes.LEVEL_UP.Raise(new LevelUpEParams(50, 50, isRealCheckPoint: true, attemptCount: 1));
            }
        }

        /// <summary>Claims the result and watches its reward.</summary>
        /// <returns>False if nothing was won, or nothing paid yet.</returns>
        public bool Claim(PlayedLevel level)
        {
            bool? isCompleted = null;
            race.Economy.ProcessClaim(race.LastOrder, () => isCompleted = true, () => isCompleted = false);
            while (isCompleted is null && GiveRewardPopup.IsShowing)
            {
                level.Advance(1);
                level.Tap(Screen.Size / 2);
            }

            return isCompleted!.Value;
        }
    }
}
