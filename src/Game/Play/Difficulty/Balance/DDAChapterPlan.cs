using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The short form of the chapters: the element tables give each level's elements, and the plan adds the rules.</summary>
public sealed class DDAChapterPlan
{
    /// <summary>The first chapter starts at level 2.</summary>
    public List<int> ChapterSizes = [];

    public DDAChapterThresholdPointsRemoteData Points = new();

    /// <summary>The numbers of the chapters early in a table. Hardly anyone gets stuck there, so they have points of their own.</summary>
    public List<int> CalmChapters = [];

    public DDAChapterThresholdPointsRemoteData CalmPoints = new();
    public List<int> HardLevels = [];
    public List<int> VeryHardLevels = [];

    /// <summary>For each level and difficulty the first matching entry applies.</summary>
    public List<DDAPlannedRules> Rules = [];

    /// <summary>Scales the chance of hidden, iced and stuck coins, from the easiest difficulty to the hardest.</summary>
    public List<float> ObstacleChanceFactors = [];

    public List<DDA_Chapter> BuildChapters()
    {
        var chapters = new BalanceConverter { ChapterSizes = ChapterSizes, Points = Points }.BuildChapters();
        foreach (var number in CalmChapters)
            chapters.ElementAtOrDefault(number - 1)?.Points = CalmPoints;

        foreach (var level in chapters.SelectMany(static chapter => chapter.Checkpoints))
        {
            level.LevelDifficultyType = VeryHardLevels.Contains(level.Checkpoint) ? DDA_LevelDifficultyType.VeryHard
                : HardLevels.Contains(level.Checkpoint) ? DDA_LevelDifficultyType.Hard
                : DDA_LevelDifficultyType.Normal;
            foreach (var (step, block) in level.Checkpoint_Difficulties.Index())
            {
                var rules = Rules.Find(entry => entry.Matches(level, block.CheckPointDifficulty));
                foreach (var setting in block.Checkpoint_DifficultySettings)
                {
                    (setting.Macro, setting.Micro) = (rules?.Macro ?? setting.Macro, rules?.Micro);
                    Complete(setting.InGameElements!, step < ObstacleChanceFactors.Count ? ObstacleChanceFactors[step] : 1);
                }
            }
        }

        return chapters;
    }

    static void Complete(DDAIGEParams elements, float factor)
    {
        elements.HiddenVudoPercentageOfVudoDeal = Scale(elements.HiddenVudoPercentageOfVudoDeal);
        elements.IcedVudoPercentageOfVudoDeal = Scale(elements.IcedVudoPercentageOfVudoDeal);
        elements.StickedVudoPercentageOfVudoDeal = Scale(elements.StickedVudoPercentageOfVudoDeal);

        // Without a valid record, a looped level would get the element table's row on top of the chapter's elements.
        elements.ColoredSlot ??= new();
        elements.FrozenSlot ??= new();
        elements.WoodenSlot ??= new() { SlotCount = 0 };
        elements.RopeSlot ??= new() { SlotCount = 0 };
        if (elements.ShutteredVudo is not { IsActive: true })
            elements.ShutteredVudo = new() { MaxVudoCountInOneGroupByDeal = 1 };

        // A certain element is being introduced, and stays certain.
        float Scale(float percentage) => percentage >= 100 ? percentage : Math.Clamp(percentage * factor, 0, 100);
    }
}

/// <summary>The rules for a kind of level.</summary>
public sealed class DDAPlannedRules
{
    public int FromLevel;
    public int ToLevel = int.MaxValue;
    public DDA_LevelDifficultyType LevelType;

    /// <summary>Empty for all.</summary>
    public List<DDA_CheckpointDifficultyTypes> Difficulties = [];

    public DDAMacroParams? Macro;
    public DDAMicroParams? Micro;

    public bool Matches(DDA_Checkpoint level, DDA_CheckpointDifficultyTypes difficulty) =>
        level.Checkpoint >= FromLevel && level.Checkpoint <= ToLevel
        && level.LevelDifficultyType == LevelType && (Difficulties.Count == 0 || Difficulties.Contains(difficulty));
}
