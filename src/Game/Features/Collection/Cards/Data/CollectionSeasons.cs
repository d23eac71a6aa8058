using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The seasons in <c>assets/data/collection</c>. Each file is read when its season is first asked for.</summary>
public sealed class CollectionSeasons
{
    const string Folder = "collection";

    readonly Dictionary<string, CollectionSeasonData?> loaded = [];
    List<CalendarSeasonMapping>? mappings;

    /// <summary>Every season once, in the order of the variant table. This reads all files.</summary>
    public static IEnumerable<CollectionSeasonData> All =>
        Mappings.Select(mapping => mapping.season).Distinct().Select(Load).OfType<CollectionSeasonData>();

    public static CollectionSeasonData? First => All.FirstOrDefault();

    public static IReadOnlyList<CalendarSeasonMapping> Mappings =>
        Cache.mappings ??= DataFolder.Assets.Read<VariantTable>($"{Folder}/variants", Validate).mappings;

    static CollectionSeasons Cache => Runtime.Current.Part<CollectionSeasons>();

    /// <summary>The season of a calendar variant, whatever its letter case.</summary>
    public static CollectionSeasonData? ForVariant(string? variantName) => Mappings
        .Where(mapping => string.Equals(mapping.variantName, variantName, StringComparison.OrdinalIgnoreCase))
        .Select(mapping => Load(mapping.season))
        .FirstOrDefault(season => season is not null);

    public static CollectionSeasonData? ById(int seasonId) =>
        Cache.loaded.Values.Concat(All).FirstOrDefault(season => season?.seasonID == seasonId);

    /// <summary>Reads and numbers a season. A bad file is logged and replaced by its built-in copy; null if there is none.</summary>
    /// <param name="takenIds">The ids of other seasons.</param>
    public static CollectionSeasonData? Read(DataFolder data, string name, IReadOnlyCollection<int> takenIds)
    {
        try
        {
            var season = data.Read<CollectionSeasonData>($"{Folder}/seasons/{name}", season => SeasonValidation.Check(season, takenIds));
            season.AutoAssignAllIDs();
            return season;
        }
        catch (InvalidDataException error)
        {
            Log.Error(error.Message);
            return null;
        }
    }

    static CollectionSeasonData? Load(string name)
    {
        var loaded = Cache.loaded;
        if (!loaded.TryGetValue(name, out var season))
            loaded[name] = season = Read(DataFolder.Assets, name, [.. loaded.Values.Select(other => other?.seasonID ?? 0)]);

        return season;
    }

    static IEnumerable<string> Validate(VariantTable table) => table.mappings.Index()
        .Where(row => row.Item.variantName.Length == 0 || row.Item.season.Length == 0)
        .Select(row => $"mappings[{row.Index}] needs a variantName and a season");

    sealed class VariantTable
    {
        public List<CalendarSeasonMapping> mappings = [];
    }
}

/// <summary>The season file that a variant of the live-ops calendar runs.</summary>
public sealed class CalendarSeasonMapping
{
    public string variantName = "";
    public string season = "";
}
