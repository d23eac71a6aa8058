/*
 * Condenses the result of a conversion into one line for the console and changes nothing. Of
 * flattens the chapters into levels, compares their number with the real points of the progression
 * and looks for repeated checkpoint numbers, while CountFaults checks the blocks and settings
 * inside the levels. The status is OK only if the numbers match, no checkpoint is repeated and
 * each fault count is zero.
 */
using Quenmarsh.Vellacor.Endless;

namespace DifficultyTool;

/// <summary>One line on what a conversion produced, with a count for each kind of fault in the chapters.</summary>
static class ConversionSummary
{
    public static string Of(BalanceConverter converter, List<DDA_Chapter> chapters, LevelUpActivationSCO progression)
    {
        var levels = chapters.SelectMany(static chapter => chapter.Checkpoints).ToList();
        var duplicates = levels.CountBy(static level => level.Checkpoint).Where(static id => id.Value > 1).Select(static id => id.Key).ToList();
        var faults = CountFaults(levels);
        var expected = progression.GetFlatListRealPoints().Count;
        var isOk = levels.Count == expected && duplicates.Count == 0 && faults.All(static fault => fault.Count == 0);
        // Without levels, FirstCP and LastCP show -1.
        return $"BalanceConverter: Convert tamamlandi. Status={(isOk ? "OK" : "WARNING")}, Chapters={chapters.Count}, "
            + $"Checkpoints={levels.Count}/{expected}, CheckpointCountMismatch={levels.Count != expected}, FlatStages={progression.GetFlatList().Count}, "
            + $"FirstCP={levels.FirstOrDefault()?.Checkpoint ?? -1}, LastCP={levels.LastOrDefault()?.Checkpoint ?? -1}, "
            + $"DuplicateCPs=[{string.Join(",", duplicates)}], {string.Join(", ", faults.Select(static fault => $"{fault.Name}={fault.Count}"))}, "
            + $"UseDDA3ChapterMapping={converter.UseDDA3ChapterMapping}, DifficultyOverrides={converter.CheckpointDifficultyOverrides.Count}";
    }

    /// <summary>
    /// Percentages 30, 20, 90 in one block add 1 to InvalidPercentOrder for the step from 30 to 20
    /// and 1 to LastPercentNot100; equal neighbours count as ordered. An empty block adds to
    /// MissingSettings but not to LastPercentNot100, because that pattern needs a last element.
    /// </summary>
    static (string Name, int Count)[] CountFaults(List<DDA_Checkpoint> levels)
    {
        var difficulties = Enum.GetValues<DDA_CheckpointDifficultyTypes>().Length;
        var blocks = levels.SelectMany(static level => level.Checkpoint_Difficulties).Select(static block => block.Checkpoint_DifficultySettings).ToList();
        var settings = blocks.SelectMany(static block => block).ToList();
        return
        [
            ("InvalidDifficultyBlocks", levels.Count(level => level.Checkpoint_Difficulties.Count != difficulties)),
            ("MissingSettings", blocks.Count(static block => block.Count == 0)),
            ("LastPercentNot100", blocks.Count(static block => block is [.., { Percentage: not 100 }])),
            ("InvalidPercentRange", settings.Count(static setting => setting.Percentage is < 0 or > 100)),
            ("InvalidPercentOrder", blocks.Sum(static block => block.Zip(block.Skip(1)).Count(static pair => pair.Second.Percentage < pair.First.Percentage))),
            ("MissingIGE", settings.Count(static setting => setting.InGameElements is null)),
        ];
    }
}
