using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The chapters of a balance set, with the settings of each level in each difficulty.</summary>
public sealed class DDA_Chapters
{
    public DDA_LoopHelpSettings LoopHelp = new();

    // -1 leaves the reward to the economy.
    public int NormalLevelCompleteRewardAmount = -1;
    public int HardLevelCompleteRewardAmount = -1;
    public int VeryHardLevelCompleteRewardAmount = -1;

    public List<DDA_Chapter> Chapters = [];

    public bool TryGetLevelCompleteRewardAmount(DDA_LevelDifficultyType type, out int amount)
    {
        amount = type switch
        {
            DDA_LevelDifficultyType.Normal => NormalLevelCompleteRewardAmount,
            DDA_LevelDifficultyType.Hard => HardLevelCompleteRewardAmount,
            DDA_LevelDifficultyType.VeryHard => VeryHardLevelCompleteRewardAmount,
            _ => 0,
        };
        return Enum.IsDefined(type) && amount >= 0;
    }
}

/// <summary>A run of levels after which the player's results are judged.</summary>
public sealed class DDA_Chapter
{
    public DDAChapterThresholdPointsRemoteData Points = new();
    public List<DDA_Checkpoint> Checkpoints = [];
}

/// <summary>One level, with a block of settings per difficulty.</summary>
public sealed class DDA_Checkpoint
{
    public int Checkpoint;
    public DDA_LevelDifficultyType LevelDifficultyType;
    public bool OverrideLevelScoreCap;
    public int LevelScoreCap;
    public bool OverrideMicroHardenedLevelScoreCap;
    public int MicroHardenedLevelScoreCap;
    public List<DDA_Checkpoint_Difficulties> Checkpoint_Difficulties = [];

    public IEnumerable<DDA_Checkpoint_DifficultySettings> AllSettings() =>
        Checkpoint_Difficulties.SelectMany(static block => block.Checkpoint_DifficultySettings);

    public override string ToString() => $"Checkpoint {Checkpoint}";
}

public sealed class DDA_Checkpoint_Difficulties
{
    public DDA_CheckpointDifficultyTypes CheckPointDifficulty;
    public List<DDA_Checkpoint_DifficultySettings> Checkpoint_DifficultySettings = [];
}

/// <summary>The rules that apply until the level's bar reaches <see cref="Percentage"/>.</summary>
public sealed class DDA_Checkpoint_DifficultySettings
{
    public int Percentage;
    public DDAMacroParams? Macro;
    public DDAIGEParams? InGameElements;
    public DDAMicroParams? Micro;
}
