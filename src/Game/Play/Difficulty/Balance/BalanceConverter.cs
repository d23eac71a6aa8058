/*
 * Builds the difficulty engine's chapters from the checkpoint list and the balance tables.
 * BuildChapters finds where each level starts and deals the levels out to chapters by size;
 * BuildCheckpoint gives a level one block per difficulty, with one setting per stage.
 * FillInGameElements reads a stage's tables, and small helpers turn their rows into settings. The
 * balance controllers must be ready before BuildChapters is called. FindErrors and
 * ApplyVudoOfferToCheckpointMacroAssets work apart from this, on lists passed in.
 */
using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Turns the checkpoints and the element tables into chapters without rules.</summary>
public sealed class BalanceConverter
{
    /// <summary>
    /// The number of the level that begins at the first real checkpoint; the later ones count up
    /// from it.
    /// </summary>
    const int FirstLevel = 2;

    /// <summary>
    /// Takes precedence over ChapterSizes, which is used only while this is false.
    /// </summary>
    public bool UseDDA3ChapterMapping;
    public List<int> ChapterSizes = [];
    public DDAChapterThresholdPointsRemoteData Points = new();
    public float DefaultGlassBlockerCoveredVudoPercentage = 50;
    public bool VudoOffer;
    public DDA_VudoOfferType VudoOfferType;
    public int VudoOfferVudoCount;

    /// <summary>Level types and score caps; the difficulty blocks of these entries are ignored.</summary>
    public List<DDA_Checkpoint> CheckpointDifficultyOverrides = [];

    public List<DDA_Chapter> BuildChapters()
    {
        var points = BalancesController.Instance.levelUpActivationSCO.GetFlatListForConverter();
        // Points that aren't real checkpoints start no level, but their stages still count towards
        // the level they fall in.
        var starts = points.FindAll(static point => point.Point.IsRealCheckPoint).ConvertAll(static point => point.StageOrder);
        var chapters = new List<DDA_Chapter>();
        var next = 0;
        foreach (var size in GetChapterCheckpointMappingValues())
        {
            var chapter = new DDA_Chapter { Points = Points };
            // The index runs on from chapter to chapter. When the levels run out, the last chapter
            // stays short and empty ones are dropped; when the sizes run out first, the remaining
            // levels are left out.
            for (; chapter.Checkpoints.Count < size && next < starts.Count; next++)
            {
                // A level ends where the next one starts, and the last takes the rest. With starts
                // at 1 and 5 among 7 points, the first level gets stages 2 to 5 and the second,
                // with an end of 8, stages 6 to 8.
                var end = next + 1 < starts.Count ? starts[next + 1] : points.Count + 1;
                chapter.Checkpoints.Add(BuildCheckpoint(FirstLevel + next, starts[next] + 1, end - starts[next]));
            }

            if (chapter.Checkpoints.Count > 0)
                chapters.Add(chapter);
        }

        return chapters;
    }

    public void ApplyVudoOfferToCheckpointMacroAssets(List<DDAMacroParams> general)
    {
        foreach (var macro in general)
        {
            // Only the offer's own flag is set or cleared, so a macro's other rules survive. The
            // type and the count are written even when the offer is off.
            macro.ActiveRules = VudoOffer ? macro.ActiveRules | DDA_MacroRules.VudoOffer : macro.ActiveRules & ~DDA_MacroRules.VudoOffer;
            (macro.VudoOfferType, macro.VudoOfferVudoCount) = (VudoOfferType, VudoOfferVudoCount);
        }
    }

    /// <summary>What is wrong with the shape of a chapter list.</summary>
    public static IEnumerable<string> FindErrors(List<DDA_Chapter> chapters)
    {
        // Shared by all chapters, so a level listed in two different chapters is caught as well.
        var seen = new HashSet<int>();
        foreach (var level in chapters.SelectMany(static chapter => chapter.Checkpoints))
        {
            if (!seen.Add(level.Checkpoint))
                yield return $"{level}: it is listed twice";
            // Sorting makes the order of the blocks irrelevant, but a missing, repeated or extra
            // difficulty fails. The comparison relies on DDAState.Difficulties being in ascending
            // order.
            if (!level.Checkpoint_Difficulties.Select(static block => block.CheckPointDifficulty).Order().SequenceEqual(DDAState.Difficulties))
                yield return $"{level}.Checkpoint_Difficulties: there must be one block per difficulty";
            if (level.AllSettings().Any(static setting => setting.InGameElements is null))
                yield return $"{level}.InGameElements: it is missing";
            foreach (var block in level.Checkpoint_Difficulties)
            {
                var percentages = block.Checkpoint_DifficultySettings.ConvertAll(static setting => setting.Percentage);
                // The pattern is tested first and rejects an empty list, so reading the first
                // element can't fail. 33, 66, 100 passes and so do equal neighbours, while 50, 40,
                // 100 does not.
                if (percentages is not [.., 100] || percentages[0] < 0 || !percentages.SequenceEqual(percentages.Order()))
                    yield return $"{level}.{block.CheckPointDifficulty}.Percentage: the values must ascend from 0 and end at 100";
            }
        }
    }

    /// <summary>
    /// The sizes also limit how many levels are built: the fixed mapping has room for 122 and the
    /// default for 9 + 15 * 6 = 99.
    /// </summary>
    List<int> GetChapterCheckpointMappingValues() =>
        UseDDA3ChapterMapping ? [12, 18, 12, 12, 12, 12, 12, 12, 10, 10]
        : ChapterSizes.Count > 0 ? ChapterSizes
        : [9, .. Enumerable.Repeat(6, 15)];

    /// <summary>
    /// The stage count must be positive, which holds as long as the checkpoints' stage orders
    /// ascend; Enumerable.Range throws on a negative count.
    /// </summary>
    DDA_Checkpoint BuildCheckpoint(int number, int firstStage, int stageCount)
    {
        // A level without an entry takes the defaults of a new DDA_Checkpoint. Negative score caps
        // are raised to 0 below.
        var given = CheckpointDifficultyOverrides.Find(entry => entry.Checkpoint == number) ?? new();
        var level = new DDA_Checkpoint
        {
            Checkpoint = number,
            LevelDifficultyType = given.LevelDifficultyType,
            OverrideLevelScoreCap = given.OverrideLevelScoreCap,
            LevelScoreCap = Math.Max(0, given.LevelScoreCap),
            OverrideMicroHardenedLevelScoreCap = given.OverrideMicroHardenedLevelScoreCap,
            MicroHardenedLevelScoreCap = Math.Max(0, given.MicroHardenedLevelScoreCap),
        };
        // The last setting is put at 100 whatever the rounding leaves over. Three stages give 33,
        // 66 and 100; for eight, 12.5 rounds to the even 12, so the values climb to 84 and then
        // jump to 100.
        var step = (int)MathF.Round(100f / stageCount);
        // ToList makes the tables be read once per stage instead of again for each difficulty;
        // every block then takes its own Copy of the result.
        var stages = Enumerable.Range(firstStage, stageCount).Select(FillInGameElements).ToList();
        foreach (var difficulty in DDAState.Difficulties)
        {
            var block = new DDA_Checkpoint_Difficulties { CheckPointDifficulty = difficulty };
            for (var i = 0; i < stageCount; i++)
            {
                block.Checkpoint_DifficultySettings.Add(new()
                {
                    Percentage = i == stageCount - 1 ? 100 : step * (i + 1),
                    Macro = new() { Difficulty = difficulty },
                    InGameElements = stages[i].Copy(),
                });
            }

            level.Checkpoint_Difficulties.Add(block);
        }

        return level;
    }

    DDAIGEParams FillInGameElements(int stage)
    {
        // The limiter and shutter tables must have a row for each stage, as their values are read
        // directly. A missing hidden, iced, stuck or rainbow row counts as one with default
        // values.
        var limiter = IngameElementLimiterController.Instance.GetLimiterBalance(stage);
        var hidden = HiddenVudoBalanceController.Instance.GetVudoBalance(stage) ?? new();
        var iced = IcedVudoBalanceController.Instance.GetVudoBalance(stage) ?? new();
        var stuck = StickedVudoBalanceController.Instance.GetVudoBalance(stage) ?? new();
        var rainbow = RainbowVudoBalanceController.Instance.GetVudoBalance(stage) ?? new();
        var shutter = ShutterBalanceController.Instance.GetBalance(stage);
        // For coloured, frozen, wooden and rope slots, null means that there is no row or that a
        // record can't express it, whereas a record with a count of 0 means that the row places
        // nothing.
        return new DDAIGEParams
        {
            MaxElementGroupCountByDeal = limiter.MaxElementGroupCountByDeal,
            PerTypeLimits = limiter.PerTypeLimits.Copy(),
            ColoredSlot = ColoredSlotBalanceController.Instance.GetBalance(stage) is { SlotRules.Count: var count }
                ? new() { IsActive = count > 0, SlotCount = count }
                : null,
            FrozenSlot = FrozenSlotBalanceController.Instance.GetBalance(stage) is { } frozen
                ? new() { IsActive = frozen.PlaceFrozenSlot, SlotCount = frozen.PlaceFrozenSlot ? 1 : 0, RequiredMergeCount = frozen.MergeCount }
                : null,
            ShutteredSlot = ShutteredSlotOf(shutter),
            ShutteredVudo = ShutteredVudoOf(shutter),
            GlassBlocker = GlassOf(GlassBlockerBalanceController.Instance.GetBalance(stage)),
            WoodenSlot = WoodOf(WoodenSlotBalanceController.Instance.GetBalance(stage)),
            RopeSlot = RopeOf(RopeSlotBalanceController.Instance.GetBalance(stage)),
            HiddenVudoMaxVudoGroupCountByDeal = hidden.MaxVudoGroupCountByDeal,
            HiddenVudoPercentageOfVudoDeal = hidden.PercentageOfVudoDeal,
            HiddenVudoMaxVudoCountInOneGroupByDeal = hidden.MaxVudoCountInOneGroupByDeal,
            IcedVudoMaxVudoGroupCountByDeal = iced.MaxVudoGroupCountByDeal,
            IcedVudoPercentageOfVudoDeal = iced.PercentageOfVudoDeal,
            IcedVudoMaxVudoCountInOneGroupByDeal = iced.MaxVudoCountInOneGroupByDeal,
            MaxIcedCounter = iced.MaxIceCounter,
            StickedVudoMaxVudoGroupCountByDeal = stuck.MaxVudoGroupCountByDeal,
            StickedVudoPercentageOfVudoDeal = stuck.PercentageOfVudoDeal,
            StickedVudoMaxVudoCountInOneGroupByDeal = stuck.MaxVudoCountInOneGroupByDeal,
            RainbowVudoMaxVudoGroupCountByDeal = rainbow.MaxVudoGroupCountByDeal,
            RainbowVudoPercentageOfVudoDeal = rainbow.PercentageOfVudoDeal,
            RainbowVudoMaxVudoCountInOneGroupByDeal = rainbow.MaxVudoCountInOneGroupByDeal,
        };
    }

    /// <summary>
    /// A negative slot count asks for one slot at a random place: -1 gives a count of 1 and Random,
    /// whatever mode the row names. A row that places no slot gets a count of 0.
    /// </summary>
    static DDAShutteredSlotSettings ShutteredSlotOf(ShutterBalance row) => new()
    {
        IsActive = row.PlaceShutteredSlot,
        SlotCount = !row.PlaceShutteredSlot ? 0 : row.ShutteredSlotCount < 0 ? 1 : row.ShutteredSlotCount,
        PlacementMode = row.ShutteredSlotCount < 0 ? DDAShutteredSlotPlacementMode.Random : row.ShutteredSlotPlacementMode,
    };

    /// <summary>
    /// The smallest group size is raised to at least 1 when the row places shuttered groups;
    /// otherwise the row's numbers are ignored.
    /// </summary>
    static DDAShutteredVudoSettings ShutteredVudoOf(ShutterBalance row) => row.PlaceShutteredVudoGroup
        ? new(true, row.MaxVudoGroupCountByDeal, row.PercentageOfVudoDeal, Math.Max(1, row.MinVudoCountInOneGroupByDeal), row.MaxVudoCountInOneGroupByDeal)
        : new();

    /// <summary>
    /// Both the count and the percentage must be above 0; a missing row fails the pattern too and
    /// gets a count of 0. A negative covered percentage is replaced by the configurable default,
    /// while 0 is kept as a real value.
    /// </summary>
    DDAGlassBlockerSettings GlassOf(GlassBlockerBalance row) => row is { MaxGlassBlockerCountWithDeal: > 0, PercentageOfGlassBlockerDeal: > 0 }
        ? new()
        {
            IsActive = true,
            MaxBlockerCountByDeal = row.MaxGlassBlockerCountWithDeal,
            PercentageOfDeal = row.PercentageOfGlassBlockerDeal,
            CoveredVudoPercentage = row.CoveredVudoPercentage >= 0 ? row.CoveredVudoPercentage : DefaultGlassBlockerCoveredVudoPercentage,
        }
        : new() { MaxBlockerCountByDeal = 0 };

    /// <summary>Null for covers of different durability, which a record can't express.</summary>
    static DDAWoodenSlotSettings? WoodOf(WoodenSlotBalance? row) => row switch
    {
        null => null,
        { IsActive: false } or { SlotRules: [] } => new() { SlotCount = 0, PlacementMode = row.PlacementMode },
        { SlotRules: [var first, ..] rules } when rules.TrueForAll(rule => rule.Durability == first.Durability) =>
            new() { IsActive = true, SlotCount = rules.Count, Durability = first.Durability, PlacementMode = row.PlacementMode },
        _ => null,
    };

    /// <summary>
    /// An active row is copied only when it has exactly one rule, because the record holds the
    /// settings of a single rope; with two or more the result is null. An inactive row, or an
    /// active one without rules, gets a count of 0.
    /// </summary>
    static DDARopeSlotSettings? RopeOf(RopeSlotBalance? row) => row switch
    {
        null or { IsActive: true, SlotRules.Count: > 1 } => null,
        { IsActive: true, SlotRules: [var rule] } => new()
        {
            IsActive = true,
            SlotCount = 1,
            Type = rule.Type,
            ColorSelectionMode = rule.ColorSelectionMode,
            PlacementMode = rule.PlacementMode,
            StartingCount = rule.StartingCount,
            ColorSource = rule.ColorSource,
            SpecificVudoIndex = rule.SpecificVudoIndex,
            UseLegacySpecificVudo = rule.UseLegacySpecificVudo,
        },
        _ => new() { SlotCount = 0 },
    };
}
