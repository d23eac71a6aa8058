using static Quenmarsh.Vellacor.Endless.EventTypesChallengeMode;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the main game's booster screens need from challenge levels.</summary>
public static class ChallengeBoosters
{
    internal static readonly EventTypesChallengeMode[] DisarmingEvents = [CHALLENGE_LEVEL_INITIALIZED, CHALLENGE_LEVEL_CLOSED, CHALLENGE_LEVEL_COMPLETED];

    /// <summary>True while a challenge level is loaded, whatever the game state.</summary>
    public static bool HasCurrentLevel => ChallengeModeGamePlayManager.Instance?.GetCurrentChallengeLevel() is not null;

    /// <summary>The challenge screen's button for undo, free move or reverse; null for the other boosters.</summary>
    public static RewardedAdButtonBase? ButtonOf(BoosterTypes type) => ChallengeModeUI.Shown?.ButtonOf(type);

    /// <summary>Pulses that button once.</summary>
    public static void Indicate(BoosterTypes type) => ButtonOf(type)?.Indicate();

    /// <summary>Saves the unlock at once, so that a crash doesn't bring the popup and its gift a second time.</summary>
    public static void OnBoosterClaimed(BoosterTypes type)
    {
        ChallengeSaveLoadController.Instance?.SaveOrLog();
        SaveLoadController.Instance?.RequestGameDataSave();
        Indicate(type);
    }
}
