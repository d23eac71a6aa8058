/*
 * Turns a resolved difficulty configuration into a flat list of text rows, one per setting, each
 * naming the layer its value came from. Build sets the order: macro rows, element rows, coin free
 * passes that rewrite element rows in place, then micro fields and free pass entries. Macro rows
 * compare the active value with the checkpoint and general layers, while the others go through
 * Plain and know a single source. Micro records are walked by reflection, so a new public field in
 * one gets a row without a change here. The current attempt is read from DDAState while the rows
 * are built, not from the configuration.
 */
using System.Globalization;
using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Explains a configuration setting by setting.</summary>
static class DDADebugRows
{
    /// <summary>
    /// Also a marker: the macro rows compare formatted text with it to see whether a layer sets a
    /// value, so no real value may format to the same text.
    /// </summary>
    public const string Missing = "-";

    /// <summary>
    /// A null config gives an empty list. A null general only leaves the general column of the
    /// macro rows at "-".
    /// </summary>
    public static List<DDADebugFieldRow> Build(DDAFinalConfig? config, DDAMacroParams? general)
    {
        if (config is null)
            return [];

        List<DDADebugFieldRow> rows = [.. MacroRows(config, general)];
        // Rows are asked for even when IGE is null, so hasElements tells ElementRow whether an
        // empty value means a stage default or no element settings at all.
        rows.AddRange(DDADebugElementRows.Of(config.IGE).Select(row => ElementRow(row.Key, row.Value, hasElements: config.IGE is not null)));
        // The coin passes must come after the element rows, because ShowCoinPass only edits rows
        // already in the list and never adds one.
        ShowCoinPass(rows, "HiddenVudo", config.TryGetHiddenVudoFreePass(out var hidden) ? hidden : null);
        ShowCoinPass(rows, "IcedVudo", config.TryGetIcedVudoFreePass(out var iced) ? iced : null);
        ShowCoinPass(rows, "StickedVudo", config.TryGetStickyVudoFreePass(out var stuck) ? stuck : null);
        AddFields(rows, "Micro", "", config.Micro, "Checkpoint");
        // Without micro settings the value is null, not false, so the row reads "-" with source
        // "None".
        rows.Add(Plain("FreePass", "Enabled", config.Micro?.HasRuleExists(DDA_MicroRules.FreePass), "Checkpoint"));
        AddFreePasses(rows, config);
        rows.Add(Plain("FreePass", "CurrentAttempt", DDAState.Attempt, "Preferences"));
        rows.Add(Plain("VudoTrimFreePass", "TotalLowestVudoTypeTrimCount", config.TotalLowestVudoTypeTrimCount, "Runtime"));
        return rows;
    }

    static IEnumerable<DDADebugFieldRow> MacroRows(DDAFinalConfig config, DDAMacroParams? general)
    {
        // Without an offer the out values carry no meaning, so both offer rows get null and read
        // "-".
        var hasOffer = config.TryGetVudoOffer(out var offerType, out var offerCount);
        var hasPlacementPass = config.TryGetFreePassCorrectVudoPlacementPossibility(out _);
        // A possibility of 0 is shown as a value only when a free pass or the checkpoint's macro
        // rule is behind it; otherwise 0 counts as not set and reads "-".
        var hasPlacement = hasPlacementPass || config.CorrectVudoPlacementPossibility > 0
            || config.Macro?.ActiveRules.HasFlag(DDA_MacroRules.CorrectVudoPlacementPossibility) == true;
        return
        [
            Row("MacroDifficulty", config.Macro?.Difficulty, DDA_MacroRules.None, static macro => macro.Difficulty),
            Row("DealSlotCounts", config.DealSlotCounts, DDA_MacroRules.DealSlotCounts, static macro => macro.DealSlotCounts, DropRules.DealSlotCounts),
            Row("ExtraDealToSlotCounts", config.ExtraDealToSlotCounts, DDA_MacroRules.ExtraDealToSlotCount, static macro => macro.ExtraDealToSlotCounts,
                DropRules.ExtraDealToSlotCount, config.TryGetFreePassExtraDealToSlotCounts(out _)),
            Row("DealMaxSecondLastVudoLimit", config.DealMaxSecondLastVudoLimit, DDA_MacroRules.DealMaxSecondLastVudoLimit,
                static macro => macro.DealMaxSecondLastVudoLimit, DropRules.DealMaxSecondLastVudoLimit),
            Row("DealMaxThirdLastVudoLimit", config.DealMaxThirdLastVudoLimit, DDA_MacroRules.DealMaxThirdLastVudoLimit,
                static macro => macro.DealMaxThirdLastVudoLimit, DropRules.DealMaxThirdLastVudoLimit),
            Row("CorrectVudoPlacementPossibility", hasPlacement ? config.CorrectVudoPlacementPossibility : null, DDA_MacroRules.CorrectVudoPlacementPossibility,
                static macro => macro.CorrectVudoPlacementPossibility, DropRules.PlacementPossibility, hasPlacementPass),
            Row("VudoOfferType", hasOffer ? offerType : null, DDA_MacroRules.VudoOffer, static macro => macro.VudoOfferType),
            Row("VudoOfferVudoCount", hasOffer ? offerCount : null, DDA_MacroRules.VudoOffer, static macro => macro.VudoOfferVudoCount),
            Row("LowestDealVudoTypeTrimCount", config.LowestDealVudoTypeTrimCount, DDA_MacroRules.LowestDealVudoTypeTrim,
                static macro => macro.LowestDealVudoTypeTrimCount),
            Plain("Macro", "WrongVudoPlacementPossibility", config.DiffDropWith(DropRules.PlacementPossibility)?.PlacementPossibility, "DiffDrop"),
        ];

        // Works out value, source and chain by comparing the three layers as text. With general
        // "3", checkpoint "3", active "5" and no drop rule, the source is "Micro" and the chain
        // "General -> Micro".
        DDADebugFieldRow Row(
            string key, object? value, DDA_MacroRules rule, Func<DDAMacroParams, object?> read, DropRules dropRule = DropRules.None, bool hasFreePass = false)
        {
            var (active, checkpoint, basic) = (Format(value), Of(config.Macro), Of(general));
            var baseChain = basic == Missing ? "Checkpoint" : checkpoint == basic ? "General" : "General -> Checkpoint";
            // The first match wins. A free pass is named even if it leaves the value unchanged;
            // otherwise equal text means that nothing lies above the checkpoint. DiffDrop is what
            // remains when a setting with a drop rule differs and no lucky drop carries that rule.
            var top = hasFreePass ? "FreePass"
                : active == checkpoint ? null
                : dropRule == DropRules.None ? "Micro"
                : config.LuckyDropWith(dropRule) is not null ? "LuckyDrop"
                : "DiffDrop";
            // A checkpoint that repeats the general value is credited to "General". If both layers
            // are "-" and nothing overrides them, the source is "None" and the chain is "-".
            var source = top ?? (checkpoint != basic ? "Checkpoint" : basic != Missing ? "General" : "None");
            return new("Macro", key, active, checkpoint, basic, source, source == "None" ? Missing : top is null ? baseChain : $"{baseChain} -> {top}");

            // A layer counts only if its rule is active, whatever its field holds. HasFlag is true
            // for a zero flag, which lets the difficulty row pass None instead of a rule of its
            // own.
            string Of(DDAMacroParams? macro) => macro is not null && macro.ActiveRules.HasFlag(rule) ? Format(read(macro)) : Missing;
        }
    }

    /// <summary>An element without a record follows its own stage table.</summary>
    static DDADebugFieldRow ElementRow(string key, object? value, bool hasElements)
    {
        // Only the source changes to "LocalDefault"; value and chain stay "-", since the default
        // itself is not known here.
        var row = Plain("IGE", key, value, "Checkpoint");
        return value is null && hasElements ? row with { Source = "LocalDefault" } : row;
    }

    /// <summary>A row for each field of a record and of its drops, except for the free passes.</summary>
    static void AddFields(List<DDADebugFieldRow> rows, string category, string prefix, object? record, string source)
    {
        // GetFields returns public fields but not properties. A null record adds no rows.
        foreach (var field in record?.GetType().GetFields() ?? [])
        {
            switch (field.GetValue(record))
            {
                // A drop's fields are listed under the drop's own name, as both category and
                // source. A null drop does not match this case and falls through to the last one,
                // giving a single "-" row.
                case DDA_Drop drop:
                    AddFields(rows, field.Name, "", drop, field.Name);
                    break;
                // AddFreePasses lists these entries. This case has to stand before the catch-all,
                // or each list would become one long row.
                case IEnumerable<DDA_FreePassEntry>:
                    break;
                case var value:
                    rows.Add(Plain(category, prefix + field.Name, value, source));
                    break;
            }
        }
    }

    static void AddFreePasses(List<DDADebugFieldRow> rows, DDAFinalConfig config)
    {
        if (config.Micro is not { } micro)
            return;

        Add("VudoTrimFreePass", DDA_FreePassType.VudoTrimFreePass, micro.VudoTrimFreePassEntries);
        Add("ExtraDealFreePass", DDA_FreePassType.ExtraDealToSlotCount, micro.ExtraDealFreePassEntries);
        Add("CorrectPlacementFreePass", DDA_FreePassType.CorrectVudoPlacementPossibility, micro.CorrectPlacementFreePassEntries);
        Add("IcedVudoFreePass", DDA_FreePassType.IcedVudo, micro.IcedVudoFreePassEntries);
        Add("HiddenVudoFreePass", DDA_FreePassType.HiddenVudo, micro.HiddenVudoFreePassEntries);
        Add("StickyVudoFreePass", DDA_FreePassType.StickyVudo, micro.StickyVudoFreePassEntries);
        Add("RainbowVudoFreePass", DDA_FreePassType.RainbowVudo, micro.RainbowVudoFreePassEntries);
        Add("InGameElementGroupLimitFreePass", DDA_FreePassType.InGameElementGroupLimit, micro.InGameElementGroupLimitFreePassEntries);

        void Add(string category, DDA_FreePassType type, IEnumerable<DDA_FreePassEntry> passes)
        {
            // The first entry in list order that covers the attempt is taken, so a later
            // overlapping entry is not reported as applied. A disabled type has no applied entry,
            // yet its entries are still listed below.
            var applied = config.IsFreePassTypeEnabled(type) ? passes.FirstOrDefault(static pass => pass.Covers(DDAState.Attempt)) : null;
            rows.Add(Plain(category, "EligibleForCurrentAttempt", applied is not null, "Runtime"));
            AddFields(rows, category, "Applied", applied, "Runtime");
            foreach (var (i, pass) in passes.Index())
                AddFields(rows, category, $"Entry[{i}].", pass, "Checkpoint");
        }
    }

    /// <summary>A free pass replaces the coin's values in the element rows.</summary>
    static void ShowCoinPass(List<DDADebugFieldRow> rows, string coin, DDA_VudoFreePassEntry? pass)
    {
        if (pass is null)
            return;

        // Keys are joined from the coin and the member name, as in "HiddenVudo" +
        // "PercentageOfVudoDeal". They must equal the element row keys, so renaming either side
        // silently stops the replacement.
        Replace(coin + nameof(pass.MaxVudoGroupCountByDeal), pass.MaxVudoGroupCountByDeal);
        Replace(coin + nameof(pass.PercentageOfVudoDeal), pass.PercentageOfVudoDeal);
        Replace(coin + nameof(pass.MaxVudoCountInOneGroupByDeal), pass.MaxVudoCountInOneGroupByDeal);
        if (pass is DDA_IcedVudoFreePassEntry iced)
            Replace(nameof(iced.MaxIcedCounter), iced.MaxIcedCounter);

        void Replace(string key, object value)
        {
            // FindIndex gives -1 for an unknown key, and the pass value is then dropped. The
            // columns for earlier layers keep the value from before the pass, so the two can be
            // compared.
            if (rows.FindIndex(row => row.Key == key) is >= 0 and var index)
                rows[index] = rows[index] with { ActiveValue = Format(value), Source = "FreePass", OverrideChain = "FreePass" };
        }
    }

    /// <summary>
    /// The value fills both the active and the without-micro column, so such a row shows no
    /// difference between them; the without-checkpoint column stays "-".
    /// </summary>
    static DDADebugFieldRow Plain(string category, string key, object? value, string source) =>
        new(category, key, Format(value), Format(value), Missing, value is null ? "None" : source, value is null ? Missing : source);

    /// <summary>
    /// Row compares these texts, so floats that agree to two decimals count as equal: 0.251 and
    /// 0.254 both become "0.25". The invariant culture keeps the point as separator on every
    /// device. The list case matches only elements of reference types, so strings and lists of
    /// structs reach the last case.
    /// </summary>
    static string Format(object? value) => value switch
    {
        null => Missing,
        float number => number.ToString("F2", CultureInfo.InvariantCulture),
        IEnumerable<object> list => $"[{string.Join("; ", list)}]",
        _ => $"{value}",
    };
}
