using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

/// <summary>Opens challenge levels from the home page and plays them through taps.</summary>
public static class Challenges
{
    public static ChallengeModeGamePlayManager Flow => ChallengeModeGamePlayManager.Instance!;

    public static ChallengeLevelStates State => Flow.GetChallengeLevelState();

    public static SlotController Slots => TableManager.ShownSlots!;

    /// <summary>Opens a level without the calendar and without booster popups, and starts its clock.</summary>
    public static void OpenChallenge(this PlayedLevel level, int uniqueId)
    {
        var index = ChallengeLevelsContainer.Instance!.GetLevelOrderIndexByUniqueID(uniqueId);
        Assert.True(ChallengeModeLevelSelectionController.Instance!.CanPlayChallengeLevel(index), $"Challenge level {uniqueId} can't be played.");
        (GlobalVariables.ChallengeGameData.FreeMoveUnLocked, GlobalVariables.ChallengeGameData.ReverseUnLocked) = (true, true);
        GameHackController.OpenChallengeLevel(index);
        level.StartChallenge();
    }

    /// <summary>Waits until the coins of an opened level lie on the table, and starts its clock if it has one.</summary>
    public static void StartChallenge(this PlayedLevel level)
    {
        Assert.True(level.Game.AdvanceUntil(static () => State is ChallengeLevelStates.Initialized or ChallengeLevelStates.Playing));
        if (State == ChallengeLevelStates.Initialized)
            level.Tap("START");

        level.Advance(0.4f);
    }

    /// <summary>Plays steps such as "0>3 2>1 merge", each after the board has settled. A refused move fails the test.</summary>
    public static void PlayChallenge(this PlayedLevel level, string steps)
    {
        foreach (var (number, step) in steps.Split(' ', StringSplitOptions.RemoveEmptyEntries).Index())
        {
            if (step == "merge")
            {
                level.Tap(ChallengeModeUI.Shown!.MergeButton);
            }
            else
            {
                var moved = GlobalVariables.GameData.Player.VudoMoved;
                Array.ForEach(step.Split('>'), slot => level.TapChallengeSlot(int.Parse(slot, CultureInfo.InvariantCulture)));
                Assert.True(GlobalVariables.GameData.Player.VudoMoved > moved, $"Step {number + 1} ({step}) was refused in state {State}.");
            }

            level.SettleChallenge();
        }
    }

    public static void TapChallengeSlot(this PlayedLevel level, int slot) => level.Tap(Slots.SlotSystems[slot].OnScreen());

    /// <summary>True if the level is completed within the time that its last animations take.</summary>
    public static bool IsChallengeWon(this PlayedLevel level) =>
        level.Game.AdvanceUntil(static () => State is ChallengeLevelStates.Complete or ChallengeLevelStates.Fail) && State == ChallengeLevelStates.Complete;

    /// <summary>Bombs start a frame after the move that sets them off.</summary>
    static void SettleChallenge(this PlayedLevel level)
    {
        const int StillFrames = 3;
        var still = 0;
        Assert.True(level.Game.AdvanceUntil(() => (still = Flow.IsBoardSettled ? still + 1 : 0) > StillFrames));
    }
}
