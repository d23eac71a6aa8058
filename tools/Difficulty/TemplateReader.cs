/*
 * Turns a template node into the difficulty block that a checkpoint holds. Read goes through the
 * template's settings and hands the macro, inGameElements and micro sections to their readers,
 * which share small helpers for slot counts, coin values and attempt ranges. Missing numbers
 * become 0 and missing lists empty, but a missing section or coin group stops the import with the
 * path of the field.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace DifficultyTool;

/// <summary>Reads one template of the authoring tool. The document has no rule bits, so only free passes are switched on.</summary>
static class TemplateReader
{
    /// <summary>
    /// Percentage is read first and demands the macro section, so ReadMacro can be given the plain
    /// indexer's node. A template without settings gives a block with an empty list.
    /// </summary>
    public static DDA_Checkpoint_Difficulties Read(AuthoringNode template) => new()
    {
        CheckPointDifficulty = ReadDifficulty(template["mainDifficulty"]),
        Checkpoint_DifficultySettings = template.List("settings", static setting => new DDA_Checkpoint_DifficultySettings
        {
            Percentage = setting.Required("macro").Int("percentage"),
            Macro = ReadMacro(setting["macro"]),
            InGameElements = ReadElements(setting.Required("inGameElements")),
            Micro = ReadMicro(setting.Required("micro")),
        }),
    };

    /// <summary>A name in upper or in lower case; anything else counts as easy.</summary>
    static DDA_CheckpointDifficultyTypes ReadDifficulty(AuthoringNode name) =>
        Enum.GetValues<DDA_CheckpointDifficultyTypes>().FirstOrDefault(type => name.As("") == $"{type}" || name.As("") == $"{type}".ToLowerInvariant());

    /// <summary>
    /// An unknown difficulty name falls back silently, but a vudoOfferType that can't be converted
    /// throws, because As uses its fallback only for an absent value.
    /// </summary>
    static DDAMacroParams ReadMacro(AuthoringNode macro) => new()
    {
        Difficulty = ReadDifficulty(macro["difficulty"]),
        DealSlotCounts = ReadSlotCounts(macro),
        ExtraDealToSlotCounts = ReadExtraDeals(macro),
        DealMaxSecondLastVudoLimit = macro.Int("dealMaxSecondLastVudoLimit"),
        DealMaxThirdLastVudoLimit = macro.Int("dealMaxThirdLastVudoLimit"),
        CorrectVudoPlacementPossibility = macro.Int("correctVudoPlacementPossibility"),
        VudoOfferType = macro["vudoOfferType"].As(DDA_VudoOfferType.None),
        VudoOfferVudoCount = macro.Int("vudoOfferVudoCount"),
        LowestDealVudoTypeTrimCount = macro.Int("lowestDealVudoTypeTrimCount"),
    };

    /// <summary>
    /// Rows are built by hand because slotCount doesn't match the member's name, which
    /// deserializing would need.
    /// </summary>
    static List<DealSlotCount> ReadSlotCounts(AuthoringNode owner) =>
        owner.List("dealSlotCounts", static row => new DealSlotCount { DealSlotCountNegative = row.Int("slotCount"), Percentage = row.Int("percentage") });

    /// <summary>
    /// Here slotCount fills VudoGroupCount. The macro, the drops and the extra-deal passes share
    /// this shape.
    /// </summary>
    static List<ExtraDealToSlotCount> ReadExtraDeals(AuthoringNode owner) =>
        owner.List("extraDealToSlotCounts", static row => new ExtraDealToSlotCount { VudoGroupCount = row.Int("slotCount"), Percentage = row.Int("percentage") });

    /// <summary>
    /// Some free passes are deserialized whole; those with other names in the document are filled
    /// by ReadCoinPass or ReadExtraDeals. The entries are read even if freePassEnabled is false,
    /// which only leaves the rule bit unset. A freePassType outside 0 to 255 becomes None: 255 is
    /// kept, 256 is not.
    /// </summary>
    static DDAMicroParams ReadMicro(AuthoringNode micro) => new DDAMicroParams
    {
        ActiveRules = micro.Flag("freePassEnabled") ? DDA_MicroRules.FreePass : DDA_MicroRules.None,
        DontEasyOnEndless = micro.Flag("dontEasyOnEndless"),
        BoosterControl = micro.Flag("boosterControl"),
        MaxAttemptInSession = micro.Int("maxAttemptInSession"),
        FailControl = micro.Int("failControl"),
        CantGetEasier = micro.Flag("canGetEasier"),
        CantGetHarder = micro.Flag("canGetHarder"),
        LowestDealVudoTypeTrimCount = micro.Int("lowestDealVudoTypeTrimCount"),
        FreePassType = micro["freePassType"].As(DDA_FreePassType.None) is var type && (int)type is >= 0 and <= byte.MaxValue ? type : DDA_FreePassType.None,
        VudoTrimFreePassEntries = micro.List("vudoTrimFreePassEntries", static row => Timed(row, row.As(new DDA_VudoTrimFreePassEntry()))),
        ExtraDealFreePassEntries = micro.List("extraDealFreePassEntries", static row =>
            Timed(row, new DDA_ExtraDealFreePassEntry { ExtraDealToSlotCounts = ReadExtraDeals(row) })),
        CorrectPlacementFreePassEntries = micro.List("correctPlacementFreePassEntries", static row => Timed(row, row.As(new DDA_CorrectPlacementFreePassEntry()))),
        IcedVudoFreePassEntries = micro.List("icedVudoFreePassEntries", static row =>
            ReadCoinPass(row, new DDA_IcedVudoFreePassEntry { MaxIcedCounter = row.Int("maxIcedCounter") })),
        HiddenVudoFreePassEntries = micro.List("hiddenVudoFreePassEntries", static row => ReadCoinPass(row, new DDA_VudoFreePassEntry())),
        StickyVudoFreePassEntries = micro.List("stickyVudoFreePassEntries", static row => ReadCoinPass(row, new DDA_VudoFreePassEntry())),
        RainbowVudoFreePassEntries = micro.List("rainbowVudoFreePassEntries", static row => ReadCoinPass(row, new DDA_VudoFreePassEntry())),
        InGameElementGroupLimitFreePassEntries = micro.List("inGameElementGroupLimitFreePassEntries", static row =>
            Timed(row, row.As(new DDA_InGameElementGroupLimitFreePassEntry()))),
        LuckyDrop = ReadDrop(micro["luckyDrop"], "correctVudoPlacementPossibility"),
        DiffDrop = ReadDrop(micro["diffDrop"], "wrongVudoPlacementPossibility"),
    }.Copy();

    /// <summary>
    /// Sets the attempts over whatever deserializing put there; a missing one becomes 0. The same
    /// entry is returned in its own type, so that callers can nest the call.
    /// </summary>
    static T Timed<T>(AuthoringNode row, T entry) where T : DDA_FreePassEntry
    {
        (entry.StartAttempt, entry.EndAttempt) = (row.Int("startAttempt"), row.Int("endAttempt"));
        return entry;
    }

    /// <summary>
    /// The caller creates the entry, so a derived type such as DDA_IcedVudoFreePassEntry keeps what
    /// it already holds.
    /// </summary>
    static T ReadCoinPass<T>(AuthoringNode row, T entry) where T : DDA_VudoFreePassEntry
    {
        (entry.MaxVudoGroupCountByDeal, entry.PercentageOfVudoDeal, entry.MaxVudoCountInOneGroupByDeal) = ReadCoin(row);
        return Timed(row, entry);
    }

    /// <summary>
    /// Callers unpack the tuple by position, so its order of groups, percentage and size must match
    /// theirs. The percentage is read as a float, so 12.5 stays 12.5.
    /// </summary>
    static (int Groups, float Percentage, int Size) ReadCoin(AuthoringNode coin) =>
        (coin.Int("maxGroupCount"), coin["percentageOfVudoDeal"].As(0f), coin.Int("maxVudoInGroup"));

    /// <summary>
    /// The key for the placement is passed in because luckyDrop gives a correct possibility and
    /// diffDrop a wrong one, and both end up in PlacementPossibility. An absent drop still gives a
    /// record, with zeros and empty lists.
    /// </summary>
    static DDA_Drop ReadDrop(AuthoringNode drop, string placementKey) => new()
    {
        StartAttempt = drop.Int("startAttempt"),
        EndAttempt = drop.Int("endAttempt"),
        DealSlotCounts = ReadSlotCounts(drop),
        ExtraDealToSlotCounts = ReadExtraDeals(drop),
        DealMaxSecondLastVudoLimit = drop.Int("dealMaxSecondLastVudoLimit"),
        DealMaxThirdLastVudoLimit = drop.Int("dealMaxThirdLastVudoLimit"),
        PlacementPossibility = drop.Int(placementKey),
        InGameElement = drop.Flag("inGameElement"),
    };

    /// <summary>An invalid element record is left out.</summary>
    static DDAIGEParams ReadElements(AuthoringNode source)
    {
        // The patterns decide after deserializing: a coloredSlot with SlotCount -1 or an undefined
        // ColorMode becomes null, while a count of 0 is kept. A value that can't be converted at
        // all throws instead.
        var elements = new DDAIGEParams
        {
            MaxElementGroupCountByDeal = source.Int("maxElementGroupCountByDeal"),
            PerTypeLimits = source.Optional<InGameElementPerTypeLimits>("perTypeLimits"),
            ColoredSlot = source.Optional<DDAColoredSlotSettings>("coloredSlot") is { SlotCount: >= 0, LevelsBelowHighestActiveVudo: >= 0 } colored
                && Enum.IsDefined(colored.ColorMode) ? colored : null,
            FrozenSlot = source.Optional<DDAFrozenSlotSettings>("frozenSlot") is { SlotCount: >= 0, RequiredMergeCount: >= 0 } frozen
                && Enum.IsDefined(frozen.PlacementMode) ? frozen : null,
            ShutteredSlot = source.Optional<DDAShutteredSlotSettings>("shutteredSlot") is { } shutter && shutter.IsValid() ? shutter : null,
            ShutteredVudo = source.Optional<DDAShutteredVudoSettings>("shutteredVudo") is { } coins && coins.IsValid() ? coins : null,
            GlassBlocker = source.Optional<DDAGlassBlockerSettings>("glassBlocker") is { } glass && glass.IsValid() ? glass : null,
            WoodenSlot = source.Optional<DDAWoodenSlotSettings>("woodenSlot") is { SlotCount: >= 0 } wood ? wood.Copy() : null,
            RopeSlot = source.Optional<DDARopeSlotSettings>("ropeSlot") is { SlotCount: >= 0 } rope ? rope.Copy() : null,
            MaxIcedCounter = source["icedVudo"].Int("maxIcedCounter"),
        };
        // Without a rope slot nothing on this line is evaluated, so reading ColorSource on the
        // right can't meet a null. The |= can only switch the flag on: a true from the document
        // survives whatever the color source is.
        elements.RopeSlot?.UseLegacySpecificVudo |= elements.RopeSlot.ColorSource == RopeSlotColorSource.SpecificVudoGroup;
        (elements.HiddenVudoMaxVudoGroupCountByDeal, elements.HiddenVudoPercentageOfVudoDeal, elements.HiddenVudoMaxVudoCountInOneGroupByDeal) =
            ReadCoin(source.Required("hiddenVudo"));
        (elements.IcedVudoMaxVudoGroupCountByDeal, elements.IcedVudoPercentageOfVudoDeal, elements.IcedVudoMaxVudoCountInOneGroupByDeal) =
            ReadCoin(source.Required("icedVudo"));
        (elements.StickedVudoMaxVudoGroupCountByDeal, elements.StickedVudoPercentageOfVudoDeal, elements.StickedVudoMaxVudoCountInOneGroupByDeal) =
            ReadCoin(source.Required("stickedVudo"));
        (elements.RainbowVudoMaxVudoGroupCountByDeal, elements.RainbowVudoPercentageOfVudoDeal, elements.RainbowVudoMaxVudoCountInOneGroupByDeal) =
            ReadCoin(source.Required("rainbowVudo"));
        return elements;
    }
}
