/*
 * Turns a calendar entry into a config with its icon, colour and variant name. The table is read
 * once per Load call, and its rows are then looked up by a composed name, which For builds from
 * the entry's id and variant. A hit is turned into a new config by the row, so callers can change
 * what they get without touching the table.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace LiveOpCalendar;

/// <summary>The icon, colour and variant name of each live op and variant, from <c>live-op-templates.json</c>.</summary>
public sealed class LiveOpTemplates
{
    public List<Row> Templates = [];

    public static LiveOpTemplates Load() => DataFolder.Assets.Read<LiveOpTemplates>("live-op-templates", FaultsOf);

    /// <summary>A new entry for each template.</summary>
    public List<LiveOpConfigBasic> CreateAll() => Templates.ConvertAll(static row => row.Create());

    /// <summary>The template of a document entry, else the default one of its id, else null.</summary>
    public LiveOpConfigBasic? For(LiveOpCalendarDayOfWeekDTO entry)
    {
        var variant = string.IsNullOrEmpty(entry.variantName) ? "default" : entry.variantName.ToLowerInvariant();
        // Two lookups: HotDeals with "Epic" tries HotDealsLiveOpConfig_epic first, then
        // HotDealsLiveOpConfig_default. If neither row exists, the result is null.
        return (Named(NameOf(entry.id, variant)) ?? Named($"{entry.id}LiveOpConfig_default"))?.Create();
    }

    /// <summary>
    /// Create parses the same text with SKColor.Parse, which throws for a malformed colour, so each
    /// such row is reported by name on loading.
    /// </summary>
    static IEnumerable<string> FaultsOf(LiveOpTemplates table) =>
        table.Templates.Where(static row => !SKColor.TryParse(row.Color, out _)).Select(static row => $"Color: '{row.Color}' of {row.Name}");

    /// <summary>
    /// The variant must already be in lower case, as the patterns are. "GoldRush2" arrives as
    /// "goldrush2" and gives DrillOfferLiveOpConfig_2goldrush; "HiddenTreasure" falls through to
    /// the last arm and gives RollingOfferLiveOpConfig_hiddentreasure.
    /// </summary>
    static string NameOf(string? id, string variant) => (id, variant) switch
    {
        ("SeasonPass", _) => "SeasonPassLiveOpConfig_goldenpass",
        ("MissionCenter", "pursuit") => "MissionPursuitLiveOpConfig_default",
        ("MissionCenter" or "WeeklyContest", _) => $"{id}LiveOpConfig_default",
        ("Collection", "2summer" or "summer") => "CollectionLiveOpConfig_2summer",
        ("Collection", "3nature" or "nature") => "CollectionLiveOpConfig_3nature",
        ("Collection", "4space" or "space") => "CollectionLiveOpConfig_4space",
        ("Collection", "adventurelooped" or "adventureloop") => "CollectionLiveOpConfig_adventurelooped",
        ("Collection", _) => "CollectionLiveOpConfig_1adventure",
        ("DrillOffer", "goldrush2") => "DrillOfferLiveOpConfig_2goldrush",
        ("DrillOffer", _) => "DrillOfferLiveOpConfig_1goldrush",
        ("WinStreak", _) => "WinstreakLiveOpConfig_default",
        ("RollingOffer", not "hiddentreasure") => "RollingOfferLiveOpConfig_goldtreasure",
        _ => $"{id}LiveOpConfig_{variant}",
    };

    /// <summary>
    /// Compares exactly, including case, so names composed above must be spelled as in the table.
    /// </summary>
    Row? Named(string name) => Templates.Find(row => row.Name == name);

    public sealed class Row
    {
        public string Name = "";
        public LiveOpKey Key;
        public string VariantName = "Default";
        public Icon Icon;
        public string Color = "#38BDF7";

        internal LiveOpConfigBasic Create() => new()
        {
            name = Name,
            liveOpKey = Key,
            liveOpId = Key.ToIdString(),
            variantName = VariantName,
            icon = Icon,
            color = SKColor.Parse(Color),
        };
    }
}
