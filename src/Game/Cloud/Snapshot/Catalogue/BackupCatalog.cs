using Newtonsoft.Json.Linq;
using Quenmarsh.AncientAdventure;
using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// The content of one release, as far as saves refer to it. Every snapshot carries the catalogue of its release, so that it is checked
/// against that and not against a later one. The fields are written in this order.
/// </summary>
public sealed class BackupCatalog
{
    public const int CurrentVersion = 1;

    public int Version = CurrentVersion;
    public string? Build;
    public BackupProfileAsset[]? Profile;
    public CollectionSnapshotSet[]? Collection;
    public ChallengeSnapshotLevel[]? Challenge;

    /// <summary>The steps of the season pass, and below its bonus bank.</summary>
    public SeasonPassRewardStep[]? Season;

    public int BankKeys;
    public int BankReward;
    public int BankLimit;
    public int AncientStages;
    public string[]? AncientTutorials;
    public string? EventLayoutJson;

    /// <summary>These keys hold the <see cref="ContentHash"/> of everything else.</summary>
    public EventCatalogKeys? Events;

    public ProfileSnapshotCatalog ProfileCatalog() => new(Profile?.Select(static asset =>
        new ProfileSnapshotCatalogEntry(asset?.Id!, asset?.Type ?? default, asset?.Locked == true, asset?.Hidden == true, asset?.Gender ?? default)));

    public CollectionSnapshotCatalog CollectionCatalog() =>
        new(Collection, Profile?.Where(static asset => asset?.Type == ProfileAssetType.Badge).Select(static badge => badge.Id!));

    public SeasonPassSnapshotCatalog SeasonCatalog() => new(Season, BankKeys, BankReward, BankLimit);

    public ChallengeSnapshotCatalog ChallengeCatalog() => new(Build, Challenge);

    public EventSnapshotCatalog EventCatalog() => new(Build, Events);

    public string ContentHash()
    {
        var content = JObject.Parse(Json.Write(this));
        content.Remove(nameof(Events));
        return BackupJournal.Hash(Json.Write(content));
    }

    /// <exception cref="InvalidDataException">The catalogue is incomplete or was changed.</exception>
    public void Validate()
    {
        SnapshotRules.Require(
            Version == CurrentVersion && !string.IsNullOrWhiteSpace(Build) && Events is not null && Events.ContentHash == ContentHash(),
            "Backup source catalog is incomplete or changed.");
        ProfileCatalog();
        CollectionCatalog();
        SeasonCatalog();
        ChallengeCatalog();
        EventCatalog();
    }

    /// <summary>The catalogue for a save whose season pass has rewards of its own.</summary>
    public BackupCatalog ForSeason(SeasonPassSaveData? data)
    {
        var copy = BackupJournal.Copy(this);
        if (data?.RestoredRewardLayout is { } layout)
        {
            layout.ValidateFor(data);
            copy.Season = [.. SeasonPassRewardSet.CloneStepList(layout.Steps)];
            (copy.BankKeys, copy.BankReward, copy.BankLimit) = (layout.BankKeys, layout.BankReward, layout.BankLimit);
            copy.Events!.ContentHash = copy.ContentHash();
        }

        copy.Validate();
        return copy;
    }

    /// <summary>The catalogue for a save whose adventure began with other stages, or knows more tutorials.</summary>
    public BackupCatalog ForAncient(AncientAdventureSaveData? data)
    {
        var copy = BackupJournal.Copy(this);
        if (data is not null)
        {
            if (data.CatalogRequiresReview)
            {
                copy.AncientStages = data.StageRewardsClaimed.Count;
                copy.EventLayoutJson = string.IsNullOrWhiteSpace(data.CatalogLayoutJson) ? null : data.CatalogLayoutJson;
            }

            copy.AncientTutorials = [.. (copy.AncientTutorials ?? []).Union(data.CompletedTutorials)];
            (copy.Events!.ContentHash, copy.Events.AncientStageCount, copy.Events.AncientTutorialIds) = (copy.ContentHash(), copy.AncientStages, copy.AncientTutorials);
        }

        copy.Validate();
        return copy;
    }
}

/// <summary>A cosmetic of the profile, with the flags that it ships with.</summary>
public sealed class BackupProfileAsset
{
    public string? Id;
    public ProfileAssetType Type;
    public ProfileAssetGender Gender;
    public bool Locked;
    public bool Hidden;
}
