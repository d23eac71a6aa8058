using static Quenmarsh.Vellacor.Endless.HatRush.SaveLoadController;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The saved values of the race.</summary>
partial class HatRushController
{
    /// <summary>True from the start of a race until it is closed, which is after its end.</summary>
    public bool IsHatRushSessionActive() => GetDataInt(DataTypes.SESSION_ACTIVE) == 1;

    public void ChangeSession(bool isActive) => SaveDataInt(DataTypes.SESSION_ACTIVE, isActive ? 1 : 0);

    /// <summary>The multiplier of the next win.</summary>
    public int GetMultiplierValue() => MultiplierAt(GetMultiplierIndex());

    public int GetNextWinHats() => HatRushScoreController.CalculatePlayerNewScore(GetMultiplierValue(), currentScore: 0);

    public int GetMultiplierIndex() => ClampStep(GetDataInt(DataTypes.HATRUSH_MULTIPLIER));

    /// <param name="value">One of <see cref="HatRushMultiplierValues"/>, not an index.</param>
    public void SetMultiplierIndex(int value) => SaveDataInt(DataTypes.HATRUSH_MULTIPLIER, Array.IndexOf(HatRushMultiplierValues, value));

    /// <summary>The index, not the value, of the multiplier that scored last.</summary>
    public int GetPrevMultiplierValue() => ClampStep(GetDataInt(DataTypes.HATRUSH_PREV_MULTIPLIER));

    /// <inheritdoc cref="SetMultiplierIndex"/>
    public void SetPrevMultiplierValue(int value) => SaveDataInt(DataTypes.HATRUSH_PREV_MULTIPLIER, Array.IndexOf(HatRushMultiplierValues, value));

    public int GetScoreValue() => GetDataInt(DataTypes.HATRUSH_SCORE);

    public void SetPlayerScoreValue(int value) => SaveDataInt(DataTypes.HATRUSH_SCORE, value);

    public int GetPlayerRankValue() => GetDataInt(DataTypes.HATRUSH_RANK);

    public void SetPlayerRankValue(int value) => SaveDataInt(DataTypes.HATRUSH_RANK, value);

    public int GetHatRushStartCheckPoint() => GetDataInt(DataTypes.HATRUSH_SESSION_START_CHECKPOINT);

    public void SetHatRushStartCheckPoint(int value) => SaveDataInt(DataTypes.HATRUSH_SESSION_START_CHECKPOINT, value);

    public int GetHatRushEndCheckPoint() => GetDataInt(DataTypes.HATRUSH_SESSION_END_CHECKPOINT);

    public void SetHatRushEndCheckPoint(int value) => SaveDataInt(DataTypes.HATRUSH_SESSION_END_CHECKPOINT, value);

    /// <summary>The racers by rank. A running race that has lost its roster gets a new one, with the player's hats.</summary>
    public List<HatRushGamerData> GetGamerDatas()
    {
        var racers = SaveLoadController.GetGamerDatas();
        if (racers.Count > 0 || !IsHatRushSessionActive())
            return racers;

        Log.Warning("The running hat rush has no roster and gets a new one");
        return SaveStandings(HatRushScoreController.CalculateOpponentsDeterministic(HatRushRaceCreator.CreateGamerDatas(GetScoreValue())));
    }

    /// <summary>Ranks the racers, and saves them with the player's rank.</summary>
    public List<HatRushGamerData> SaveStandings(List<HatRushGamerData> racers)
    {
        var ranked = HatRushScoreController.ReOrderGamerDatas(racers);
        SetPlayerRankValue(ranked.First(HatRushGamerData.IsPlayer).Rank);
        SetGamerDatas(ranked);
        return ranked;
    }

    static int ClampStep(int index) => Math.Clamp(index, 0, HatRushMultiplierValues.Length - 1);

    static int MultiplierAt(int index) => HatRushMultiplierValues[ClampStep(index)];
}
