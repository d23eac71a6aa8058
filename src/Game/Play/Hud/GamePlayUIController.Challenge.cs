/*
 * Hides the level buttons while a challenge level runs, along with the header if the remote config
 * has HeaderActive set, and passes requests for the challenge popups on to UIManager. Calling
 * SwitchUIPartsForChallengeMode with true brings the parts back and then sets up the race buttons.
 * Requests for the complete and fail popups are dropped while the table is changing, but those for
 * the quit and time limit popups go through.
 */
using Races.LegacyRace.Runtime;
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes way for the challenge HUD, and opens its popups.</summary>
partial class GamePlayUIController
{
    static bool IsTableChanging => GameStateManager.Instance?.CheckGameState(GameStates.TABLE_CHANGING) == true;

    /// <param name="value">False when a challenge level starts, true when it has closed.</param>
    public void SwitchUIPartsForChallengeMode(bool value)
    {
        // The end of a challenge must not undo the clear-screen switch, so true alone isn't enough
        // to show the buttons.
        buttons.SetActive(value && !IsScreenCleared);
        if (value)
            InitializeRaceButtons();

        if (GlobalVariables.RemoteConfigRecord is { HeaderActive: true })
            header.SetActive(value);
    }

    public void ActivationChallengeModeLevelComplete(bool value)
    {
        if (!IsTableChanging)
            UIManager.Instance?.ActivationChallengeModeCompleteUI(value);
    }

    public void ActivationChallengeModeLevelFailUI(bool value)
    {
        if (!IsTableChanging)
            UIManager.Instance?.ChallengeModeFailUI?.ChangeActivation(value);
    }

    public void ActivationChallengeModeQuitUI(bool value) => UIManager.Instance?.ChallengeModeQuitUI?.ChangeActivation(value);

    public void ActivationChallengeLevelTimeLimitUI(bool value) => UIManager.Instance?.ChallengeModeTimeLimitUI?.ChangeActivation(value);

    static void InitializeRaceButtons()
    {
        if (RaceCalendarAvailability.IsLegacyConfigured())
            RaceManager.Instance?.InitializeRaceButton();

        foreach (var race in (ReadOnlySpan<RaceManagerBase?>)[BigRaceManager.Instance, IslandRaceManager.Instance, SpaceRaceManager.Instance])
        {
            // The pattern also fails for null, so a race whose manager doesn't exist is skipped.
            if (race is { Enabled: true, Object.IsActive: true })
                race.InitializeRaceButton();
        }
    }
}
