using static Quenmarsh.Vellacor.Endless.DDA_CheckpointDifficultyTypes;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The configuration and saved data that all parts of the difficulty engine read.</summary>
static class DDAState
{
    public static readonly DDA_CheckpointDifficultyTypes[] Difficulties = [.. Enum.GetValues<DDA_CheckpointDifficultyTypes>().Order()];

    public static int Version => GlobalVariables.RemoteConfigRecord?.DDAVersion ?? 0;

    /// <summary>The remote overrides; null unless they are enabled.</summary>
    public static DDARemoteSettingsData? Remote => GlobalVariables.RemoteConfigRecord?.DDASettings is { isEnabled: true } remote ? remote : null;

    public static DDASaveData? Saved => GlobalVariables.GameData?.DDAData;

    public static DDA_CheckpointDifficultyTypes GlobalDifficulty => (DDA_CheckpointDifficultyTypes?)Saved?.CurrentDifficulty ?? MEDIUM;

    public static int Level => GetSetPlayerDataValues.GetCheckPointRealStage();

    public static int Attempt => GetSetPlayerDataValues.GetAttemptId(LevelAttemptTypes.level_up);
}
