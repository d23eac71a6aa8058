/*
 * Stores a few counters and one text per live feature directly in the preferences, without
 * caching. Each key is a fixed prefix followed by the enum member's name, so renaming either loses
 * the saved values. Nothing here links the counters: raising a mission id leaves its step and
 * attempt alone, and callers must reset those themselves.
 */
using static Quenmarsh.Vellacor.Endless.MissionsEventManager;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The mission ids, steps and attempts that live features count for their reports, kept in the preferences.</summary>
public sealed class SaveLoadLiveOps
{
    const string MissionPrefix = "Mission_";
    const string MissionIdKey = MissionPrefix + "MissionId_";
    const string AttemptKey = MissionPrefix + "Attempt_";
    const string StepKey = MissionPrefix + "MissionStep_";
    const string LastMissionIdKey = MissionPrefix + "Break_";
    const string ActivationKey = MissionPrefix + "Activation_";

    /// <summary>
    /// An unset id reads as 1, so the first mission needs no setup, and the first increase stores
    /// 2.
    /// </summary>
    public int GetMissionId(LiveOpsMissionTypes type) => Preferences.GetInt(MissionIdKey + type, 1);

    public void SetMissionId(LiveOpsMissionTypes type, int value) => Preferences.SetInt(MissionIdKey + type, value);

    public void IncreaseMissionId(LiveOpsMissionTypes type) => SetMissionId(type, GetMissionId(type) + 1);

    /// <summary>
    /// Unlike ids and attempts, the step is read without a starting value of 1.
    /// </summary>
    public int GetStepId(LiveOpsMissionTypes type) => Preferences.GetInt(StepKey + type);

    public void SetStepId(LiveOpsMissionTypes type, int value) => Preferences.SetInt(StepKey + type, value);

    /// <summary>
    /// The index is appended to the key, so hat_rush with "3" is kept under
    /// "Mission_Attempt_hat_rush3", apart from the count without an index.
    /// </summary>
    public int GetAttemptId(LiveOpsMissionTypes type, string challengelevelIndex = "") =>
        Preferences.GetInt(AttemptKey + type + challengelevelIndex, 1);

    public void SetAttemptId(LiveOpsMissionTypes type, int value, string challengelevelIndex = "") =>
        Preferences.SetInt(AttemptKey + type + challengelevelIndex, value);

    /// <summary>
    /// The index must go to both the read and the write; otherwise one level's count would be
    /// stored as another's.
    /// </summary>
    public void IncreaseAttempt(LiveOpsMissionTypes type, string challengelevelIndex = "") =>
        SetAttemptId(type, GetAttemptId(type, challengelevelIndex) + 1, challengelevelIndex);

    public void ResetAttempt(LiveOpsMissionTypes type, string challengelevelIndex = "") => SetAttemptId(type, 1, challengelevelIndex);

    /// <summary>
    /// Separate from the current id: IncreaseMissionId doesn't touch it, so it changes only through
    /// SetLastMissionId.
    /// </summary>
    public int GetLastMissionId(LiveOpsMissionTypes type) => Preferences.GetInt(LastMissionIdKey + type, 1);

    public void SetLastMissionId(LiveOpsMissionTypes type, int value) => Preferences.SetInt(LastMissionIdKey + type, value);

    public string GetLastActivation(LiveOpsMissionTypes type) => Preferences.GetText(ActivationKey + type);

    public void SetLastActivation(LiveOpsMissionTypes type, string value) => Preferences.SetText(ActivationKey + type, value);
}
