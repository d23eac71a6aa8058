/*
 * Gets the release catalogue out of a snapshot: it checks the snapshot, parses the text strictly,
 * compares it with its own rewritten form and validates the content, and turns malformed JSON into
 * the same exception type as a failed check.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The catalogue that a snapshot carries.</summary>
public static class SourceCatalog
{
    const int MaxDepth = 32;

    /// <exception cref="InvalidDataException">The snapshot is incomplete, or its catalogue is damaged.</exception>
    public static BackupCatalog Read(ProgressSnapshot? snapshot)
    {
        Require(
            snapshot?.IsCompleteFor(snapshot.OwnerUserId) == true && !string.IsNullOrWhiteSpace(snapshot.SourceCatalogJson)
                && snapshot.SourceCatalogJson.Length <= StrictJson.MaxLength,
            "Unsupported or incomplete restore snapshot.");
        try
        {
            var catalog = Json.ReadStrict<BackupCatalog>(snapshot.SourceCatalogJson, MaxDepth);
            // Deserializing leaves an absent field at its default, so the text is compared with
            // the catalogue written out again. A field that appears only in the rewrite makes them
            // differ; the order of the fields doesn't matter.
            Require(
                JToken.DeepEquals(Json.ReadDocument(snapshot.SourceCatalogJson, MaxDepth), Json.ReadDocument(Json.Write(catalog), MaxDepth)),
                "Incomplete source catalog fields.");
            catalog.Validate();
            Require(snapshot.SourceBuild == catalog.Build, "This release does not support the source content layout.");
            return catalog;
        }
        catch (JsonException error)
        {
            throw new InvalidDataException("Malformed source catalog.", error);
        }
    }
}
