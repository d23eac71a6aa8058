/*
 * Reads the parsed document into the live balance set and collects the other tables as new records
 * for Commands.Write. SetupNewValues leads: chapters, smooth start, chapter weights and score
 * weights go straight into the set, and the rows for checkpoints, slots, limits and coins go into
 * the dictionary by file name. Values are read through AuthoringNode, so a missing number becomes
 * 0, while a missing section fetched with Required stops the import with InvalidDataException.
 */
using Quenmarsh.Vellacor.Endless;

namespace DifficultyTool;

/// <summary>Turns the authoring tool's document into the game's data files.</summary>
static class DDAValuesIntegration
{
    /// <summary>
    /// Divides whole numbers, so the remainder is dropped: a percentage of 45 gives point 4.
    /// </summary>
    const int PercentPerCoin = 10;

    /// <summary>The records to write, by file name. What the document doesn't cover is kept from <paramref name="set"/>.</summary>
    public static Dictionary<string, object> SetupNewValues(AuthoringNode document, DDABalanceSet set)
    {
        set.Chapters.Chapters = LoadChapters(document);
        set.PreFilterSettings.SmoothStart = document.Required("smoothStartSettings").Int("smoothStartHours");
        // List takes an absent array as empty, so this call is what makes the weights mandatory.
        document.Required("chapterDifficultyWeights");
        set.ChapterWeights.ChapterDifficultyWeights = document.List("chapterDifficultyWeights", static weight => (float)weight.Int("value"));
        LoadScoreWeights(document.Required("scoreWeights"), set.ScoreWeights);

        var files = new Dictionary<string, object> { [Commands.BalanceFile] = set };
        Add("checkpoints", "LevelUpPointsList", document.List("coins", LoadLevelUpPoints));
        Add("slot-opening", "OpenSlotBalances", document.List("openSlotBalances", LoadOpenSlots));
        Add("elements/limits", "BalanceList", document.List("limiters", static row =>
            new LimiterBalance(row.Int("stage"), row.Int("maxElementGroupCountByDeal"), row.Optional<InGameElementPerTypeLimits>("perTypeLimits"))));
        // Pairs the prefix of the document's key with that of the file. They differ for one pair:
        // stickedVudoBalances goes to elements/stuck-coins.
        foreach (var (key, file) in ((string, string)[])[("rainbow", "rainbow"), ("hidden", "hidden"), ("sticked", "stuck"), ("iced", "iced")])
            Add($"elements/{file}-coins", "BalanceList", document.List($"{key}VudoBalances", static row => row.As(new VudoBalance())));
        return files;

        void Add<T>(string file, string member, List<T> rows)
        {
            // A table without rows gets no entry, so no file is written for it and an existing one
            // isn't emptied.
            if (rows.Count > 0)
                files[file] = new Dictionary<string, List<T>> { [member] = rows };
        }
    }

    static List<DDA_Chapter> LoadChapters(AuthoringNode document)
    {
        // Templates stay unread nodes until a checkpoint names them. Each mention is read anew, so
        // checkpoints don't share a block.
        var templates = document.List("templates", static template => template);
        // Runs on through the chapters: with 3 checkpoints in the first and 2 in the second, the
        // second gets 4 and 5. Checkpoint numbers in the document aren't read.
        var counter = 0;
        return document.List("chapters", chapter => new DDA_Chapter
        {
            Points = LoadPoints(chapter),
            Checkpoints = chapter.List("checkpoints", level => new DDA_Checkpoint
            {
                Checkpoint = ++counter,
                LevelDifficultyType = Enum.GetValues<DDA_LevelDifficultyType>()
                    .FirstOrDefault(type => $"{type}".Equals(level["levelDifficultyType"].As(""), StringComparison.OrdinalIgnoreCase)),
                OverrideLevelScoreCap = level["levelScoreCapOverride"].Flag("enabled"),
                LevelScoreCap = Math.Max(0, level["levelScoreCapOverride"].Int("maxScore")),
                OverrideMicroHardenedLevelScoreCap = level["microHardenedLevelScoreCapOverride"].Flag("enabled"),
                MicroHardenedLevelScoreCap = Math.Max(0, level["microHardenedLevelScoreCapOverride"].Int("maxScore")),
                Checkpoint_Difficulties = level.List("templateIds", id => templates.Find(template => template.Int("id") == id.As(0)) is { IsPresent: true } found
                    ? TemplateReader.Read(found)
                    : throw id.Error($"GetCheckPointByID IS NULL FOD ID: {id.Token}")),
            }),
        });
    }

    /// <summary>
    /// Either source is used whole. Without difficultyTransitionPoints, minDiff 10 and maxDiff 50
    /// give 10 for the four lower bounds and 50 for the four upper ones; with it, a missing bound
    /// is 0, and minDiff and maxDiff are ignored.
    /// </summary>
    static DDAChapterThresholdPointsRemoteData LoadPoints(AuthoringNode chapter)
    {
        var points = chapter["difficultyTransitionPoints"];
        int Point(string key, string fallback) => points.IsPresent ? points.Int(key) : chapter.Int(fallback);
        return new()
        {
            veryEasyMinDiff = Point("veryEasyMinDiff", "minDiff"),
            easyMinDiff = Point("easyMinDiff", "minDiff"),
            easyMaxDiff = Point("easyMaxDiff", "maxDiff"),
            mediumMinDiff = Point("mediumMinDiff", "minDiff"),
            mediumMaxDiff = Point("mediumMaxDiff", "maxDiff"),
            hardMinDiff = Point("hardMinDiff", "minDiff"),
            hardMaxDiff = Point("hardMaxDiff", "maxDiff"),
            veryHardMaxDiff = Point("veryHardMaxDiff", "maxDiff"),
        };
    }

    static LevelUpPoints LoadLevelUpPoints(AuthoringNode coin) => new()
    {
        VudoNumber = coin.Int("vudoNumber"),
        PointsList = coin.List("checkpoints", static point =>
            new LevelUpPointData { IsRealCheckPoint = point.Flag("isReal"), PointNumber = point.Int("percentage") / PercentPerCoin }),
    };

    static OpenSlotData LoadOpenSlots(AuthoringNode table) => new()
    {
        TableNumber = table.Int("tableNumber"),
        SlotData = table.List("openSlotBalanceData", static slot => slot.As(new OpenSlotBalanceData())),
    };

    static void LoadScoreWeights(AuthoringNode source, DDAScoreWeights weights)
    {
        weights.AttemptWeight = source.Int("attemptWeight");
        weights.ShuffleWeight = source.Int("shuffleWeight");
        weights.PlayOnWeight = source.Int("playOnWeight");
        weights.RentWeight = source.Int("rentWeight");
        weights.HammerWeight = source.Int("hammerWeight");
        weights.FreeMoveWeight = source.Int("freeMoveWeight");
        // Without levelScoreCaps the caps in the set stay as they were, whereas an absent weight
        // above has already become 0. Once the section is present, a missing or negative cap
        // becomes 0.
        if (source["levelScoreCaps"] is not { IsPresent: true } caps)
            return;

        weights.EnableLevelScoreCaps = caps.Flag("enabled");
        weights.NormalLevelMaxScore = Math.Max(0, caps.Int("normalLevelMaxScore"));
        weights.HardLevelMaxScore = Math.Max(0, caps.Int("hardLevelMaxScore"));
        weights.VeryHardLevelMaxScore = Math.Max(0, caps.Int("veryHardLevelMaxScore"));
        weights.MicroHardenedLevelMaxScore = Math.Max(0, caps.Int("microHardenedLevelMaxScore"));
    }
}
