/*
 * Turns a difficulty configuration into text rows that show each value and the layer it came from.
 * Build puts the macro rows first, which compare the active value with the checkpoint's and the
 * general one. It then walks the IGE and Micro records by reflection, so a new public field there
 * shows up without a change here. The configuration is only read, and the attempt number comes
 * from DDAState.
 */
using System.Globalization;
using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Explains a configuration setting by setting.</summary>
static class DDADebugRows
{
    /// <summary>
    /// Also takes part in comparisons: Row treats a column with this text as having no value.
    /// </summary>
    public const string Missing = "-";

    public static List<DDADebugFieldRow> Build(DDAFinalConfig? config, DDAMacroParams? general)
    {
        if (config is null)
            return [];

        List<DDADebugFieldRow> rows = [.. MacroRows(config, general)];
        AddFields(rows, "IGE", "", config.IGE, "Checkpoint");
        AddFields(rows, "Micro", "", config.Micro, "Checkpoint");
        rows.Add(Plain("FreePass", "CurrentAttempt", DDAState.Attempt, "Preferences"));
        rows.Add(Plain("VudoTrimFreePass", "TotalLowestVudoTypeTrimCount", config.TotalLowestVudoTypeTrimCount, "Runtime"));
        return rows;
    }

    static IEnumerable<DDADebugFieldRow> MacroRows(DDAFinalConfig config, DDAMacroParams? general)
    {
        var hasOffer = config.TryGetVudoOffer(out var offerType, out var offerCount);
        var hasPlacementPass = config.TryGetFreePassCorrectVudoPlacementPossibility(out _);
        // A possibility of 0 is shown as a value only if a free pass or the checkpoint's own rule
        // stands behind it. Otherwise the row gets null and reads as missing.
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

        DDADebugFieldRow Row(
            string key, object? value, DDA_MacroRules rule, Func<DDAMacroParams, object?> read, DropRules dropRule = DropRules.None, bool hasFreePass = false)
        {
            // The layers are compared as text from here on, so floats that differ only past the
            // second decimal, such as 0.501 and 0.504, count as equal.
            var (active, checkpoint, basic) = (Format(value), Of(config.Macro), Of(general));
            var baseChain = basic == Missing ? "Checkpoint" : checkpoint == basic ? "General" : "General -> Checkpoint";
            // The first match wins. A free pass goes before everything, and equal texts mean that
            // no layer lies on top. A difference is put down to Micro if the setting has no drop
            // rule, else to the lucky drop if that carries the rule, and to the diff drop by
            // elimination.
            var top = hasFreePass ? "FreePass"
                : active == checkpoint ? null
                : dropRule == DropRules.None ? "Micro"
                : config.LuckyDropWith(dropRule) is not null ? "LuckyDrop"
                : "DiffDrop";
            // With general 3, checkpoint 5, active 7 and no drop rule, the source is Micro and the
            // chain "General -> Checkpoint -> Micro". With active 5, the source is Checkpoint. If
            // all three are missing, it is None.
            var source = top ?? (checkpoint != basic ? "Checkpoint" : basic != Missing ? "General" : "None");
            return new("Macro", key, active, checkpoint, basic, source, source == "None" ? Missing : top is null ? baseChain : $"{baseChain} -> {top}");

            // HasFlag is true for None, so the MacroDifficulty row reads its value whenever the
            // record exists.
            string Of(DDAMacroParams? macro) => macro is not null && macro.ActiveRules.HasFlag(rule) ? Format(read(macro)) : Missing;
        }
    }

    /// <summary>A row for each field of a record, of its nested records and of its free passes.</summary>
    static void AddFields(List<DDADebugFieldRow> rows, string category, string prefix, object? record, string source)
    {
        // GetFields returns public fields only, so properties get no row. A null record adds
        // nothing.
        foreach (var field in record?.GetType().GetFields() ?? [])
        {
            switch (field.GetValue(record))
            {
                // Must come before the case for nested records, which would match too. A drop
                // starts a category of its own, named after the field.
                case DDA_Drop drop:
                    AddFields(rows, field.Name, "", drop, field.Name);
                    break;
                // Covariance lets the lists of derived entries match. IcedVudoFreePassEntries, for
                // example, becomes the category IcedVudoFreePass.
                case IEnumerable<DDA_FreePassEntry> passes:
                    AddPasses(rows, field.Name.Replace("Entries", ""), [.. passes]);
                    break;
                case { } nested and not (ValueType or IEnumerable<object>):
                    AddFields(rows, category, field.Name + ".", nested, source);
                    break;
                // Numbers, enums, lists of objects and null end up here; null still gets a row.
                case var value:
                    rows.Add(Plain(category, prefix + field.Name, value, source));
                    break;
            }
        }
    }

    static void AddPasses(List<DDADebugFieldRow> rows, string category, List<DDA_FreePassEntry> passes)
    {
        // An empty list gets this row too, with the value False.
        rows.Add(Plain(category, "EligibleForCurrentAttempt", passes.Exists(static pass => pass.Covers(DDAState.Attempt)), "Runtime"));
        foreach (var (i, pass) in passes.Index())
            AddFields(rows, category, $"Entry[{i}].", pass, "Checkpoint");
    }

    /// <summary>
    /// There are no layers to compare, so the value fills both the active and the checkpoint
    /// column.
    /// </summary>
    static DDADebugFieldRow Plain(string category, string key, object? value, string source) =>
        new(category, key, Format(value), Format(value), Missing, value is null ? "None" : source, value is null ? Missing : source);

    /// <summary>
    /// The invariant culture keeps the decimal point, so 12.5 reads 12.50 under any regional
    /// setting.
    /// </summary>
    static string Format(object? value) => value switch
    {
        null => Missing,
        float number => number.ToString("F2", CultureInfo.InvariantCulture),
        IEnumerable<object> list => $"[{string.Join("; ", list)}]",
        _ => $"{value}",
    };
}
