/*
 * Gives access by name to the counters on the profile and fills them from a save. CopyFrom goes
 * one way, from the save to the variables, and nothing here writes back.
 */
using Quenmarsh.Core.EventBasedSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The statistics that the profile shows. The main save holds the saved values.</summary>
public sealed class ProfileUserStatVariableService : VariableService
{
    public static ProfileUserStatVariableService Instance => Runtime.Current.Part<ProfileUserStatVariableService>();
    public static IntegerVariable Race => Get("ProfileUserStatVariable_Race");
    public static IntegerVariable HatRush => Get("ProfileUserStatVariable_HatRush");
    public static IntegerVariable ComboRush => Get("ProfileUserStatVariable_ComboRush");
    public static IntegerVariable LavaQuest => Get("ProfileUserStatVariable_LavaQuest");
    public static IntegerVariable WinStreak => Get("ProfileUserStatVariable_WinStreak");
    public static IntegerVariable FirstTryWins => Get("ProfileUserStatVariable_FirstTryWins");

    protected override string ResourcePath => "ProfileUserStatVariable";

    /// <summary>
    /// Overwrites all six values. They are copies, so a later change in the save needs another call
    /// to show up.
    /// </summary>
    public static void CopyFrom(GameData save)
    {
        Race.Value = save.RaceWinCount;
        HatRush.Value = save.HatRushWinCount;
        ComboRush.Value = save.ComboRushWinCount;
        LavaQuest.Value = save.LavaQuestWinCount;
        WinStreak.Value = save.WinstreakMaxWinLifeTime;
        FirstTryWins.Value = save.FirstTryWinsCount;
    }

    /// <summary>
    /// Loads through the running service instance, so the runtime must exist before a statistic is
    /// read or written.
    /// </summary>
    static IntegerVariable Get(string name) => Instance.Load<IntegerVariable>(name)!;
}
