using Quenmarsh.MergeCombo;
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Game.Tests;

/// <summary>Steps that the combo rush's tests share.</summary>
public static class ComboRushPlay
{
    /// <summary>38 hours before the end of a cycle.</summary>
    public static PreparedSave Saturday => new(30, "Saturday 12:00", Gold: 500);

    public static PreparedSave WithoutRace
    {
        get
        {
            var setup = MergeComboRemoteSetup.CreateDefault();
            setup.RaceActive = false;
            return Saturday.Serve("MergeComboSetup", setup);
        }
    }

    public static MergeComboRaceController Race => MergeComboRaceController.Instance!;

    public static MergeComboStates State => MergeComboStateController.Instance!.State;

    static MergeComboRewardsSO Ladder => MergeComboSettingsProvider.GetSettings().GetRewardSO();

    /// <summary>Starts a cycle without its offer.</summary>
    /// <param name="cups">The player's cups.</param>
    public static void StartCycle(int cups = 0)
    {
        MergeComboOfferController.Instance!.BeginCycle();
        MergeComboBarClickTutorialCompleted = 1;
        MergeComboTotalPointsInMenu = MergeComboPointsInMenuBar = PointsFor(cups);
        if (cups > 0 && MergeComboController.Instance!.MergeComboRaceActive)
            Race.AddPointsToPlayer(cups);

        Flush();
    }

    /// <summary>What fills this many milestones.</summary>
    public static int PointsFor(int milestones) => Ladder.MergeComboRewards.Take(milestones).Sum(static milestone => milestone.MergeComboPoint);
}
