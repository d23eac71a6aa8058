/*
 * Holds what the debug panel and the change log need to know about one decision. The initializers
 * read the time, attempt and bar type at construction, so create the snapshot at the moment it
 * describes. The creator fills in the rest, and DDADebugHistory.Add assigns the revision.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's state after one decision.</summary>
public sealed class DDADebugPanelSnapshot
{
    public int Revision;
    public DateTime LocalTime = Time.LocalNow;
    public string UpdateSource = "";
    public string Reason = "";
    public string RunForCheckpointType = "";
    public string RecomputeContext = "";
    public int CheckpointId;
    /// <summary>
    /// A negative index keeps the snapshot out of the comparison of settings.
    /// </summary>
    public int ChapterIndex;
    public int Attempt = DDAState.Attempt;

    /// <summary>The authored level whose settings apply; another one in the loop.</summary>
    public int? SettingsCheckpointId;

    public bool IsWaitingForDDAVersionChapter;
    public BarType BarType = GetSetPlayerDataValues.GetBarType();
    public DDAProgressReading Progress;
    public DDA_LevelDifficultyType? LevelDifficultyType;
    public DDA_CheckpointDifficultyTypes BaseCheckpointDifficulty;
    public DDA_CheckpointDifficultyTypes ActiveCheckpointDifficulty;
    public bool WelcomeBackOverrideActive;
    public bool IsHardened;
    public DDA_Checkpoint_DifficultySettings? SelectedSetting;
    public required DDASaveData Saved;
    public DDAScoreCapDiagnostics Scores;
    public (int? Min, int? Max) ScoreBand;
    public DDAGameContext Context;
    public List<DDADebugFieldRow> Rows = [];

    public DDA_CheckpointDifficultyTypes GlobalDifficulty => (DDA_CheckpointDifficultyTypes)Saved.CurrentDifficulty;
}

/// <summary>One setting: its value in force, its value in the lower layers, and the layer that decided.</summary>
public sealed record DDADebugFieldRow(
    string Category, string Key, string ActiveValue, string WithoutMicroOverrideValue, string WithoutCheckpointOverrideValue, string Source, string OverrideChain)
{
    /// <summary>
    /// Compares neighbouring layers, not just the ends: with 3 in force, 5 without the micro
    /// override and 3 without the checkpoint override, the row still counts as changed.
    /// </summary>
    public bool IsChanged => ActiveValue != WithoutMicroOverrideValue || WithoutMicroOverrideValue != WithoutCheckpointOverrideValue;
}

/// <summary>
/// Refers to the snapshot itself, so its level and reason stay readable after the history has
/// trimmed it.
/// </summary>
public sealed record DDAActiveSettingsChangeLogEntry(int Revision, DDADebugPanelSnapshot Snapshot, string Setting, string PreviousValue, string ActiveValue);
