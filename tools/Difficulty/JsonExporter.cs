/*
 * Builds one JSON text from the balance set, the level and slot tables and the element tables.
 * GenerateCompleteJson starts with the templates and chapters from ConvertDDAtoJson, merges in the
 * settings and then what each table exports, and adds the metadata last. The Write methods turn
 * records into objects whose member names the shared serializer puts in camel case, so renaming a
 * serialized C# member, even an anonymous one, changes the format. The balance itself is only
 * read.
 */
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace DifficultyTool;

/// <summary>Writes the whole balance in the authoring tool's format. Equal settings share one template.</summary>
static class JsonExporter
{
    const string ExportVersion = "1.1.0";
    /// <summary>
    /// Added to UTC by hand, so 22:30 UTC is written as 01:30 on the next day; the text itself
    /// names no offset.
    /// </summary>
    const int AuthoringUtcOffsetHours = 3;

    /// <summary>
    /// Enum values are written by name through the converter. Where a number is wanted, as for
    /// freePassType, the caller casts first.
    /// </summary>
    static readonly JsonSerializer camelCase = new()
    {
        ContractResolver = new Newtonsoft.Json.Serialization.CamelCasePropertyNamesContractResolver(),
        Converters = { new Newtonsoft.Json.Converters.StringEnumConverter() },
    };

    public static string GenerateCompleteJson(DDABalanceSet set)
    {
        var scores = set.ScoreWeights;
        var document = ConvertDDAtoJson(set.Chapters.Chapters);
        document.Merge(Write(new
        {
            set.PreFilterSettings,
            set.ChapterWeights.ChapterDifficultyWeights,
            scoreWeights = new { scores.AttemptWeight, scores.ShuffleWeight, scores.PlayOnWeight, scores.RentWeight, scores.HammerWeight, scores.FreeMoveWeight },
            levelScoreCaps = new
            {
                enabled = scores.EnableLevelScoreCaps,
                scores.NormalLevelMaxScore,
                scores.HardLevelMaxScore,
                scores.VeryHardLevelMaxScore,
                scores.MicroHardenedLevelMaxScore,
            },
        }));
        IJsonExportable[] tables =
            [BalancesController.Instance.levelUpActivationSCO, BalancesController.Instance.openSlotBalance, .. ElementBalances.All.OfType<IJsonExportable>()];
        // Merge joins objects by key and appends arrays, so a table that exports an array under a
        // key already present would lengthen it, not replace it.
        foreach (var table in tables)
            document.Merge(JObject.Parse(table.ExportToJson()));

        var exportedAt = DateTime.UtcNow.AddHours(AuthoringUtcOffsetHours).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
        document["metadata"] = Write(new { exportedAt, version = ExportVersion });
        return document + "\n";
    }

    static JObject ConvertDDAtoJson(List<DDA_Chapter> chapters)
    {
        // Both are filled by TemplateIdOf while the chapters are written, so ids follow the order
        // of first use, and ToList has to finish the walk before the templates are complete.
        var (templates, idsBySignature) = (new JArray(), new Dictionary<string, int>());
        var written = chapters.Select((chapter, index) => Write(new
        {
            id = index + 1,
            name = $"Chapter {index + 1}",
            difficultyTransitionPoints = chapter.Points,
            checkpoints = chapter.Checkpoints.ConvertAll(level => new
            {
                checkpointId = level.Checkpoint,
                level.LevelDifficultyType,
                levelScoreCapOverride = new { enabled = level.OverrideLevelScoreCap, maxScore = level.LevelScoreCap },
                microHardenedLevelScoreCapOverride = new { enabled = level.OverrideMicroHardenedLevelScoreCap, maxScore = level.MicroHardenedLevelScoreCap },
                templateIds = level.Checkpoint_Difficulties.Select(TemplateIdOf).Distinct().ToList(),
            }),
        })).ToList();
        return new() { ["templates"] = templates, ["chapters"] = new JArray(written) };

        // The signature is the exported text itself, so settings that differ in any exported value never share a template.
        int TemplateIdOf(DDA_Checkpoint_Difficulties block)
        {
            var settings = block.Checkpoint_DifficultySettings;
            // Sorted by percentage, so blocks with the same settings in another order match, while
            // the template keeps the order of the block seen first. The difficulty is part of the
            // text, so equal settings under two difficulties make two templates.
            var signature = $"{block.CheckPointDifficulty}{new JArray(settings.OrderBy(static setting => setting.Percentage).Select(WriteSetting))}";
            // Only a proposal: with 2 templates present it is 3, but a known signature makes
            // TryAdd fail, and the id stored earlier is returned.
            var id = templates.Count + 1;
            if (idsBySignature.TryAdd(signature, id))
                templates.Add(Write(new { id, name = $"TEMPLATE{id}", mainDifficulty = block.CheckPointDifficulty, settings = settings.Select(WriteSetting) }));
            return idsBySignature[signature];
        }
    }

    /// <summary>
    /// Missing parts are written as fresh default records, so that each setting has the three
    /// sections TemplateReader requires.
    /// </summary>
    static JObject WriteSetting(DDA_Checkpoint_DifficultySettings setting) => Write(new
    {
        macro = WriteMacro(setting.Percentage, setting.Macro ?? new()),
        inGameElements = WriteElements(setting.InGameElements ?? new()),
        micro = WriteMicro(setting.Micro ?? new()),
    });

    /// <summary>
    /// The percentage belongs to the setting in the game but to the macro section in the document,
    /// so it is passed in. A null list becomes an empty array.
    /// </summary>
    static object WriteMacro(int percentage, DDAMacroParams macro) => new
    {
        percentage,
        macro.Difficulty,
        dealSlotCounts = (macro.DealSlotCounts ?? []).Select(static row => new { nXSlotCount = row.DealSlotCountNegative, row.Percentage }),
        extraDealToSlotCounts = (macro.ExtraDealToSlotCounts ?? []).Select(static row => new { howManySlots = row.VudoGroupCount, row.Percentage }),
        macro.DealMaxSecondLastVudoLimit,
        macro.DealMaxThirdLastVudoLimit,
        macro.CorrectVudoPlacementPossibility,
        macro.LowestDealVudoTypeTrimCount,
        macro.VudoOfferType,
        macro.VudoOfferVudoCount,
    };

    /// <summary>
    /// A null slot or blocker record is written as null, which AuthoringNode treats as absent.
    /// </summary>
    static object WriteElements(DDAIGEParams elements) => new
    {
        elements.MaxElementGroupCountByDeal,
        elements.PerTypeLimits,
        elements.ColoredSlot,
        elements.FrozenSlot,
        elements.ShutteredSlot,
        elements.ShutteredVudo,
        elements.GlassBlocker,
        elements.WoodenSlot,
        elements.RopeSlot,
        hiddenVudo = WriteCoin(elements.HiddenVudoMaxVudoGroupCountByDeal, elements.HiddenVudoPercentageOfVudoDeal, elements.HiddenVudoMaxVudoCountInOneGroupByDeal),
        icedVudo = WriteCoin(
            elements.IcedVudoMaxVudoGroupCountByDeal, elements.IcedVudoPercentageOfVudoDeal, elements.IcedVudoMaxVudoCountInOneGroupByDeal, elements.MaxIcedCounter),
        stickedVudo = WriteCoin(elements.StickedVudoMaxVudoGroupCountByDeal, elements.StickedVudoPercentageOfVudoDeal, elements.StickedVudoMaxVudoCountInOneGroupByDeal),
        rainbowVudo = WriteCoin(elements.RainbowVudoMaxVudoGroupCountByDeal, elements.RainbowVudoPercentageOfVudoDeal, elements.RainbowVudoMaxVudoCountInOneGroupByDeal),
    };

    /// <summary>
    /// Leaves maxIcedCounter out if it is null, since serializing the null would still write the
    /// member. A counter of 0 is written.
    /// </summary>
    static JObject WriteCoin(int maxGroupCount, float percentageOfVudoDeal, int maxVudoInGroup, int? maxIcedCounter = null) => maxIcedCounter is null
        ? Write(new { maxGroupCount, percentageOfVudoDeal, maxVudoInGroup })
        : Write(new { maxGroupCount, percentageOfVudoDeal, maxVudoInGroup, maxIcedCounter });

    static object WriteMicro(DDAMicroParams micro) => new
    {
        micro.DontEasyOnEndless,
        micro.BoosterControl,
        micro.MaxAttemptInSession,
        micro.FailControl,
        canGetEasier = !micro.CantGetEasier,
        canGetHarder = !micro.CantGetHarder,
        micro.LowestDealVudoTypeTrimCount,
        freePassEnabled = micro.HasRuleExists(DDA_MicroRules.FreePass),
        freePassType = (int)micro.FreePassType,
        vudoTrimFreePassEntries = micro.VudoTrimFreePassEntries.Select(WritePass),
        extraDealFreePassEntries = micro.ExtraDealFreePassEntries.Select(WritePass),
        correctPlacementFreePassEntries = micro.CorrectPlacementFreePassEntries.Select(WritePass),
        icedVudoFreePassEntries = micro.IcedVudoFreePassEntries.Select(WritePass),
        hiddenVudoFreePassEntries = micro.HiddenVudoFreePassEntries.Select(WritePass),
        stickyVudoFreePassEntries = micro.StickyVudoFreePassEntries.Select(WritePass),
        rainbowVudoFreePassEntries = micro.RainbowVudoFreePassEntries.Select(WritePass),
        inGameElementGroupLimitFreePassEntries = micro.InGameElementGroupLimitFreePassEntries.Select(WritePass),
    };

    static JObject WritePass(DDA_FreePassEntry pass)
    {
        var written = Write(new { pass.StartAttempt, pass.EndAttempt });
        // An iced pass is also a DDA_VudoFreePassEntry and takes the first case, where the cast
        // yields its counter; for other coin passes it yields null and the member is left out. The
        // last case writes the pass with its own members, so the attempts merge onto equal values.
        written.Merge(pass switch
        {
            DDA_VudoFreePassEntry coin => WriteCoin(
                coin.MaxVudoGroupCountByDeal, coin.PercentageOfVudoDeal, coin.MaxVudoCountInOneGroupByDeal, (coin as DDA_IcedVudoFreePassEntry)?.MaxIcedCounter),
            DDA_ExtraDealFreePassEntry extra =>
                Write(new { extraDealToSlotCounts = extra.ExtraDealToSlotCounts.Select(static row => new { slotCount = row.VudoGroupCount, row.Percentage }) }),
            _ => Write(pass),
        });
        return written;
    }

    /// <summary>
    /// FromObject throws for a value that doesn't serialize to an object, so lists and plain values
    /// can't be passed.
    /// </summary>
    static JObject Write(object record) => JObject.FromObject(record, camelCase);
}
