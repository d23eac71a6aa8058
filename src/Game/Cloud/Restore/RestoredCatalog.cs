using Newtonsoft.Json.Linq;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Decides whether this release can read a snapshot. A later release may add content, but must not change or drop any.</summary>
public static class RestoredCatalog
{
    /// <summary>The catalogue of the snapshot, to read its sections with.</summary>
    /// <param name="trusted">This release's.</param>
    /// <exception cref="InvalidDataException">The snapshot is incomplete, or refers to other content.</exception>
    public static BackupCatalog Approve(ProgressSnapshot? snapshot, BackupCatalog trusted)
    {
        var source = SourceCatalog.Read(snapshot);
        trusted.Validate();
        RequireCoreContent(source, trusted);
        RequireLayout(source, trusted);
        return source;
    }

    /// <summary>The difficulty version may be any: the game converts it when it loads the save.</summary>
    /// <exception cref="InvalidDataException">The save can't be converted to this device's checkpoints.</exception>
    public static void RequireSupportedMigration(ProgressSnapshot? snapshot, int ddaVersion, int checkpointBucket)
    {
        Require(
            snapshot is { SourceDdaVersion: >= 0, SourceCheckpointBucket: >= 0 } && ddaVersion >= 0 && checkpointBucket >= 0,
            "Invalid gameplay config for restore.");
        Require(
            snapshot.SourceCheckpointBucket == checkpointBucket || (snapshot.SourceCheckpointBucket, checkpointBucket) is (7, 8) or (8, 7),
            "Unsupported checkpoint bucket conversion.");
    }

    static void RequireCoreContent(BackupCatalog source, BackupCatalog current)
    {
        var assets = current.Profile!.ToDictionary(static asset => asset.Id!);
        Require(
            Array.TrueForAll(source.Profile!, asset => assets.TryGetValue(asset.Id!, out var known) && AreEqual(asset, known)),
            "The source profile asset is missing or changed meaning.");

        var sets = current.Collection!.ToDictionary(static set => set.SetId);
        Require(
            Array.TrueForAll(source.Collection!, set => sets.TryGetValue(set.SetId, out var known) && known.SeasonId == set.SeasonId && known.CardIds!.ToHashSet().SetEquals(set.CardIds!)),
            "The source Collection set is missing or changed meaning.");

        var levels = current.Challenge!.ToDictionary(static level => level.Id!);
        Require(
            Array.TrueForAll(source.Challenge!, level => levels.TryGetValue(level.Id!, out var known) && AreEqual(level, known)),
            "The source Challenge level is missing or changed meaning.");
    }

    /// <summary>The catalogue must be of this version, and have the events' keys as this release would make them.</summary>
    static void RequireLayout(BackupCatalog source, BackupCatalog trusted)
    {
        var composed = BackupJournal.Copy(trusted);
        composed.Version = source.Version;
        Require(composed.ContentHash() == trusted.ContentHash(), "This release does not support the source content layout.");

        var rebuilt = BackupPreferences.Events([.. source.EventCatalog().Keys], source.ContentHash(), source.AncientStages, source.AncientTutorials!);
        Require(AreEqual(rebuilt, source.Events), "Unsupported event preference schema.");
    }

    static bool AreEqual(object? left, object? right) => JToken.DeepEquals(ToToken(left), ToToken(right));

    static JToken? ToToken(object? value) => value as JToken ?? (value is null ? null : Json.ReadDocument(Json.Write(value)));
}
