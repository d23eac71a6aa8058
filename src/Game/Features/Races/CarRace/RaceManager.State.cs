using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Races.LegacyRace.Runtime;

/// <summary>The race's stored state, with times on the device's clock.</summary>
partial class RaceManager
{
    internal const string PlayCountKey = "RacePlayCount";

    const string StartDateKey = "Race_StartDate";
    const string EndDateKey = "Race_EndDate";
    const string NextRaceDateKey = "Race_NextRaceDate";
    const string RejectCountKey = "RejectRaceCount";
    const string ClaimableKey = "new_race_reward_can_be_claimable";
    const double UnreadableDateHours = -8760;
    const float NoProgress = 500_000;

    /// <summary>No pause is longer; a date further away comes from a wrong clock.</summary>
    const int LongestPauseMinutes = 24 * 60;

    public bool RaceActive { get => Preferences.GetFlag("Race_Active"); private set => Preferences.SetFlag("Race_Active", value); }

    public DateTime StartDate { get => GetDate(StartDateKey); private set => SetDate(StartDateKey, value); }

    public DateTime EndDate { get => GetDate(EndDateKey); private set => SetDate(EndDateKey, value); }

    /// <summary>The end of the pause after a race or a declined offer.</summary>
    public DateTime NextRaceDate { get => GetDate(NextRaceDateKey); private set => SetDate(NextRaceDateKey, value); }

    /// <summary>The level at which a racer wins.</summary>
    public int TargetVudo { get => Preferences.GetInt("Race_TargetVudo", 1); private set => Preferences.SetInt("Race_TargetVudo", value); }

    /// <summary>The player's level at the start.</summary>
    public float StartVudo { get => Preferences.GetFloat("Race_StartVudo", 1); private set => Preferences.SetFloat("Race_StartVudo", value); }

    /// <summary>All progress is measured from this level.</summary>
    public float TargetVudoFirst { get => Preferences.GetFloat("Race_TargetVudoFirst"); private set => Preferences.SetFloat("Race_TargetVudoFirst", value); }

    /// <summary>The player's rank, 1 to 5; after the finish the final one.</summary>
    public int LastOrder { get => Preferences.GetInt("Race_LastOrder"); private set => Preferences.SetInt("Race_LastOrder", value); }

    /// <summary>The number of finished races. A damaged one counts from 0.</summary>
    public int LevelIndex { get => Math.Max(0, Preferences.GetInt("Race_LevelIndex")); private set => Preferences.SetInt("Race_LevelIndex", value); }

    /// <summary>Which of <see cref="RaceLevels"/> the race runs by.</summary>
    public int CurrentRaceIndex { get => Math.Max(0, Preferences.GetInt("Race_CurrentRaceIndex")); private set => Preferences.SetInt("Race_CurrentRaceIndex", value); }

    /// <summary>Offers shown on the day of <see cref="LastOfferDateString"/>.</summary>
    public int DailyOfferedCount { get => Preferences.GetInt("Race_DailyOfferedCount"); private set => Preferences.SetInt("Race_DailyOfferedCount", value); }

    public string LastOfferDateString
    {
        get => Preferences.GetText("Race_LastOfferDate");
        private set
        {
            Preferences.SetText("Race_LastOfferDate", value);
            Preferences.Flush();
        }
    }

    /// <summary>Offers declined since the last race.</summary>
    public int RejectRaceCount { get => Preferences.GetInt(RejectCountKey); private set => Preferences.SetInt(RejectCountKey, value); }

    /// <summary>The number of races started.</summary>
    public int RacePlayCount { get => Preferences.GetInt(PlayCountKey); private set => Preferences.SetInt(PlayCountKey, value); }

    /// <summary>The last started race, as its reward and its mission progress name it.</summary>
    public string RaceId => $"legacy-{RacePlayCount}";

    /// <summary>A finished race waits for its claim.</summary>
    public bool RewardCanBeClaimable { get => Preferences.GetFlag(ClaimableKey); private set => Preferences.SetFlag(ClaimableKey, value); }

    /// <summary>The player has opened the rules once.</summary>
    public bool InfoButtonTutorialShowed
    {
        get => Preferences.GetFlag("RaceInfoButtonTutorialShowed");
        set => Preferences.SetFlag("RaceInfoButtonTutorialShowed", value);
    }

    internal Stored<RacerOpponentSaveData> Opponents { get; } = new(OpponentsKey, static data => data.opponents?.Contains(null!) == false);

    /// <summary>A racer's progress in levels; the player's is their position on the track.</summary>
    public float GetPlayersLastTarget(int racer) => Preferences.GetFloat(ProgressKey(racer), NoProgress);

    /// <param name="isForce">Also writes a lower value.</param>
    public void SetPlayersLastTarget(int racer, float value, bool isForce)
    {
        if (isForce || value >= GetPlayersLastTarget(racer))
            Preferences.SetFloat(ProgressKey(racer), value);
    }

    public bool IsInCooldown() => NextRaceDate is var next && next > Time.LocalNow && next <= Time.LocalNow.AddMinutes(LongestPauseMinutes);

    static string ProgressKey(int racer) => string.Create(CultureInfo.InvariantCulture, $"Race_Player{racer}LastTarget");

    static DateTime GetDate(string key) => TimeConverter.Parse(Preferences.GetText(key, fallback: null) ?? TimeConverter.NowEnUs, UnreadableDateHours);

    static void SetDate(string key, DateTime date) => Preferences.SetText(key, TimeConverter.DateTimeToString(date));
}
