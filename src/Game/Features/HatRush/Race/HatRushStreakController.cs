/*
 * Turns checkpoint wins and race failures into numbered streaks whose state lives in saved data,
 * not in fields: one streak type, plus an id and a level for wins and for fails. The two listeners
 * drop events outside an active race session and pass the rest to HandleCheckpointResult. It
 * weighs the saved type, the result and whether this was the first attempt, then raises a level or
 * ends one streak and starts the other.
 */
using static Quenmarsh.Vellacor.Endless.HatRush.SaveLoadController;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>Numbers the streaks of wins and of fails during races, for the reports. They carry over from race to race.</summary>
public sealed class HatRushStreakController : Component
{
    static readonly Streak wins = new(StreakType.Win, DataTypes.HATRUSH_WINSTREAK_ID, DataTypes.HATRUSH_WINSTREAK_LEVEL);
    static readonly Streak fails = new(StreakType.Fail, DataTypes.HATRUSH_FAILSTREAK_ID, DataTypes.HATRUSH_FAILSTREAK_LEVEL);

    public enum StreakType { None, Win, Fail }

    public static HatRushStreakController? Instance => The<HatRushStreakController>();

    public StreakType CurrentStreak => (StreakType)GetDataInt(DataTypes.HATRUSH_STREAK_TYPE_INDEX);

    public int WinstreakId => GetDataInt(wins.Id);

    public int WinstreakLevel => GetDataInt(wins.Level);

    public int FailstreakId => GetDataInt(fails.Id);

    public int FailstreakLevel => GetDataInt(fails.Level);

    static bool IsFirstAttempt => GetSetPlayerDataValues.GetLastCheckpointPlayedCount() == 0;

    /// <summary>
    /// With a win streak at level 3, a fail sets the win level to 0 and starts a fail streak at
    /// level 1. Failing the same checkpoint again or passing it on a retry changes nothing. Failing
    /// the next one at the first attempt makes the level 2, so the fail level counts checkpoints,
    /// not attempts.
    /// </summary>
    public void HandleCheckpointResult(bool success, bool isFirstAttempt)
    {
        switch (CurrentStreak, success, isFirstAttempt)
        {
            case (StreakType.Win, true, _):
                Increase(wins.Level);
                break;
            case (StreakType.Win, false, _):
                End(wins);
                Start(fails);
                break;
            case (StreakType.Fail, true, true):
                End(fails);
                Start(wins);
                break;
            case (StreakType.Fail, true, false):
                Log.Info("Başarıyla geçildi ama önceki denemede fail var, failstreak devam ediyor.");
                break;
            case (StreakType.Fail, false, true):
                Increase(fails.Level);
                break;
            case (StreakType.Fail, false, false):
                break;
            // Without a saved streak, a win on a retry starts a fail streak too.
            default:
                Start(success && isFirstAttempt ? wins : fails);
                break;
        }
    }

    protected override void WhenActive()
    {
        this.Listen<LevelUpEParams>(EventTypes.CHECKPOINT_REACHED, OnCheckpointReached);
        this.Listen(EventTypesHatRush.HatRushFailed, OnHatRushFailed);
    }

    static void Increase(DataTypes counter) => SaveDataInt(counter, GetDataInt(counter) + 1);

    static void Start(Streak streak)
    {
        SaveDataInt(DataTypes.HATRUSH_STREAK_TYPE_INDEX, (int)streak.Type);
        Increase(streak.Id);
        SaveDataInt(streak.Level, 1);
        Log.Info($"{streak.Type}streak başladı: ID = {GetDataInt(streak.Id)}, Level = 1");
    }

    /// <summary>
    /// Logs first, because the level is lost afterwards. The saved type stays as it was, so a Start
    /// has to follow.
    /// </summary>
    static void End(Streak streak)
    {
        Log.Info($"{streak.Type}streak sona erdi: ID = {GetDataInt(streak.Id)}, Level = {GetDataInt(streak.Level)}");
        SaveDataInt(streak.Level, 0);
    }

    /// <summary>The count of attempts has been reset by now, so the payload tells whether this was the first.</summary>
    void OnCheckpointReached(LevelUpEParams step)
    {
        if (step.IsRealCheckPoint && HatRushController.Instance?.IsHatRushSessionActive() == true)
            HandleCheckpointResult(success: true, isFirstAttempt: step.AttemptCount <= 1);
    }

    void OnHatRushFailed()
    {
        if (HatRushController.Instance is not { } race || !race.IsHatRushSessionActive())
            return;

        HandleCheckpointResult(success: false, IsFirstAttempt);
        var racers = race.GetGamerDatas();
        // Throws if the roster has no player.
        racers.First(HatRushGamerData.IsPlayer).series = 0;
        SetGamerDatas(racers);
    }

    sealed record Streak(StreakType Type, DataTypes Id, DataTypes Level);
}
