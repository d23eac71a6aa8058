using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>One of a release's cosmetics, with the flags that it ships with.</summary>
public sealed record ProfileSnapshotCatalogEntry(string Id, ProfileAssetType Type, bool DefaultLocked, bool DefaultHidden, ProfileAssetGender Gender);

/// <summary>The cosmetics of one release. The save holds a selection as its position among those of its type.</summary>
public sealed class ProfileSnapshotCatalog
{
    const int MaxEntries = 4096;

    /// <exception cref="InvalidDataException">An id repeats, or no name style can be selected.</exception>
    public ProfileSnapshotCatalog(IEnumerable<ProfileSnapshotCatalogEntry>? entries)
    {
        Require(entries is not null, "Missing profile catalog.");
        Entries = [.. entries];
        Require(Entries.Count is > 0 and <= MaxEntries, "Invalid profile catalog size.");

        HashSet<string> ids = [];
        Require(
            Entries.All(entry => entry is { Type: not ProfileAssetType.None } && Enum.IsDefined(entry.Type) && Enum.IsDefined(entry.Gender)
                && IsIdentifier(entry.Id) && ids.Add(entry.Id)),
            "Invalid or duplicate profile catalog ID.");
        Require(
            Entries.Any(static entry => entry is { Type: ProfileAssetType.NameStyle, DefaultLocked: false, DefaultHidden: false }),
            "Profile catalog needs a selectable name style.");
    }

    public IReadOnlyList<ProfileSnapshotCatalogEntry> Entries { get; }

    /// <summary>The catalogue that the program ships with, whatever the player has unlocked since.</summary>
    public static ProfileSnapshotCatalog FromHolder(UserProfileAssetHolder? holder)
    {
        Require(holder is not null, "Missing profile asset holder.");
        var defaults = holder.DefaultStates.ToDictionary(static state => state.id);
        return new(
            ((ProfileAssetType[])[ProfileAssetType.Avatar, ProfileAssetType.Frame, ProfileAssetType.Badge, ProfileAssetType.NameStyle]).SelectMany(type =>
            {
                var list = holder.GetDataset(type);
                Require(list?.AssetType == type && list.profileAssets is not null, "Invalid profile catalog category.");
                return list.profileAssets.Select(asset =>
                {
                    var state = defaults.GetValueOrDefault(asset?.id ?? "");
                    Require(asset is not null && state is not null, "Missing profile catalog asset.");
                    return new ProfileSnapshotCatalogEntry(state.id, type, state.isLocked, state.isHidden, asset.gender);
                });
            }));
    }

    public ProfileSnapshotCatalogEntry Get(string? id) =>
        Entries.FirstOrDefault(entry => entry.Id == id) ?? throw new InvalidDataException("Unknown profile asset ID; nothing was discarded.");

    /// <summary>Null if nothing is selected, which a name style always is.</summary>
    public string? SelectionId(ProfileAssetType type, int index) =>
        index == -1 && type != ProfileAssetType.NameStyle
            ? null
            : OfType(type).ElementAtOrDefault(index)?.Id ?? throw new InvalidDataException("Invalid source profile selection.");

    /// <summary>-1 if nothing is selected.</summary>
    public int SelectionIndex(ProfileAssetType type, string? id)
    {
        if (id is null && type != ProfileAssetType.NameStyle)
            return -1;

        var entry = Get(id);
        Require(entry.Type == type, "Profile asset category changed.");
        return OfType(type).IndexOf(entry);
    }

    List<ProfileSnapshotCatalogEntry> OfType(ProfileAssetType type) => [.. Entries.Where(entry => entry.Type == type)];
}
