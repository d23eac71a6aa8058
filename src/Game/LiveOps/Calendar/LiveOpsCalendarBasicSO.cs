/*
 * Keeps an editable list of configs and converts it to and from the calendar document. An import
 * completes the ids of the candidate templates, finds one for each entry, writes the entry's
 * schedule onto it and finally replaces the list. Templates come from the current list, or from
 * the table if that is empty. The registry doesn't read this list; it evaluates the document with
 * runtime entries of its own.
 */
using Newtonsoft.Json;

namespace LiveOpCalendar;

/// <summary>The designers' working copy of the calendar: imports a document onto the templates and exports them as one.</summary>
public sealed class LiveOpsCalendarBasicSO
{
    const StringComparison IgnoreCase = StringComparison.OrdinalIgnoreCase;

    public List<LiveOpConfigBasic> configs = [];
    public string jsonData = "";

    public static LiveOpsCalendarBasicSO Instance => Runtime.Current.Part<LiveOpsCalendarBasicSO>();

    /// <summary>
    /// Loaded once and kept, so later calls hand out the same objects.
    /// AddMissingConfigsFromResources relies on this to recognise templates that are already in the
    /// list.
    /// </summary>
    List<LiveOpConfigBasic> Resources => field ??= LiveOpTemplates.Load().CreateAll();

    public void GenerateJSON() =>
        jsonData = Json.Write(new LiveOpsCalendarBasicDTO { liveOpCalendarDayOfWeekDTOs = [.. configs.Select(static config => config.ToDTO())] });

    public void ApplyJSON()
    {
        try
        {
            // A document without a list is ignored silently, whereas malformed text throws and is
            // logged below.
            if (Json.Read<LiveOpsCalendarBasicDTO>(jsonData) is not { liveOpCalendarDayOfWeekDTOs: not null } document)
                return;

            SetLiveOpsCalendarFromDTO(document);
            Log.Info("LiveOps Calendar updated from JSON successfully!");
        }
        catch (JsonException error)
        {
            Log.Error($"Failed to apply JSON: {error.Message}");
        }
    }

    public void ApplyDefaultDTOToSOs()
    {
        SetLiveOpsCalendarFromDTO(LiveOpsCalendarBasicDTO.CreateDefault());
        Log.Info("[LiveOpsCalendar] SOs updated from default DTO successfully!");
    }

    /// <summary>Afterwards <see cref="configs"/> holds one template for each entry that found one.</summary>
    public void SetLiveOpsCalendarFromDTO(LiveOpsCalendarBasicDTO? document)
    {
        if (document?.liveOpCalendarDayOfWeekDTOs is not { Count: > 0 } entries)
        {
            Log.Warning("[LiveOpsCalendar] SetLiveOpsCalendarFromDTO ignored: DTO list is null or empty!");
            return;
        }

        var candidates = configs.Count > 0 ? configs.Distinct().ToList() : Resources;
        // Has to come before the matching, which compares ids and would miss a template whose id
        // is still empty.
        candidates.ForEach(CompleteId);
        List<LiveOpConfigBasic> imported = [];
        foreach (var entry in entries.OfType<LiveOpCalendarDayOfWeekDTO>().Where(static entry => !string.IsNullOrEmpty(entry.id)))
        {
            if (FindMatchingTemplate(candidates, entry.id, entry.variantName) is not { } template)
            {
                Log.Warning($"[LiveOpsCalendar] Could not find template SO in Resources for ID: {entry.id} (Variant: {entry.variantName})");
                continue;
            }

            // The first entry to match a template writes to that object itself. A second one needs
            // a copy, as its schedule would otherwise overwrite the first.
            var config = imported.Contains(template) ? CopyOf(template) : template;
            config.FromDTO(entry);
            imported.Add(config);
        }

        // Assigned only after the loop, which may still read candidates from the old contents.
        // Configs that no entry matched drop out here.
        configs = imported;
    }

    /// <summary>
    /// Tries the exact variant, then a name that contains the other, so "GoldRush" finds
    /// "1GoldRush". Next comes the separate MissionPursuit id, and last a template without a
    /// variant name. A null variant skips the partial match and takes the first template of the id;
    /// an empty one is contained in every name, so it takes the first named template.
    /// </summary>
    public static LiveOpConfigBasic? FindMatchingTemplate(List<LiveOpConfigBasic> templates, string? id, string? variantName)
    {
        if (string.IsNullOrEmpty(id))
            return null;

        var variant = variantName ?? "";
        var sameId = templates.FindAll(template => id.Equals(template.liveOpId, IgnoreCase));
        var named = sameId.FindAll(static template => template.variantName != "");
        var isPursuit = id.Equals("MissionCenter", IgnoreCase) && variant.Equals("Pursuit", IgnoreCase);
        return named.Find(template => template.variantName.Equals(variant, IgnoreCase))
            ?? named.Find(template => variantName is not null
                && (template.variantName.Contains(variant, IgnoreCase) || variant.Contains(template.variantName, IgnoreCase)))
            ?? templates.Find(template => isPursuit && "MissionPursuit".Equals(template.liveOpId, IgnoreCase))
            ?? sameId.Find(template => template.variantName == "" || variant == "");
    }

    public void AddMissingConfigsFromResources()
    {
        Resources.ForEach(CompleteId);
        var missing = Resources.Except(configs).ToList();
        configs.AddRange(missing);
        Log.Info(missing.Count == 0
            ? "[LiveOpsCalendar] Configs list is already in sync with Resources."
            : $"[LiveOpsCalendar] Added missing configs from Resources. Total configs: {configs.Count}");
    }

    public void ClearAndRepopulateConfigsFromResources()
    {
        Resources.ForEach(CompleteId);
        // A new list, so that adding or removing configs leaves Resources intact; the configs in
        // it are shared.
        configs = [.. Resources];
        Log.Info($"[LiveOpsCalendar] Cleared and repopulated configs from Resources. Total configs: {configs.Count}");
    }

    /// <summary>
    /// Copies only the identity; the caller fills in the schedule with FromDTO.
    /// </summary>
    static LiveOpConfigBasic CopyOf(LiveOpConfigBasic template)
    {
        var copy = new LiveOpConfigBasic();
        copy.CopyIdentity(template);
        return copy;
    }

    static void CompleteId(LiveOpConfigBasic template)
    {
        // "HatRushLiveOpConfig" becomes "HatRush". An id that names no key leaves liveOpKey as it
        // was.
        if (string.IsNullOrEmpty(template.liveOpId))
            template.liveOpId = template.name.Replace("LiveOpConfig", "").Replace("LiveOpBasic", "");

        if (Enum.TryParse<LiveOpKey>(template.liveOpId, ignoreCase: true, out var key))
            template.liveOpKey = key;
    }
}
