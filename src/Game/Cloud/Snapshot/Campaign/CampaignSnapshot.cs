/*
 * Defines the campaign payload and the rules that tie it to its snapshot. Read is the way in for
 * stored data: it checks that the snapshot is complete, parses the payload and validates it.
 * Validation computes the owner bindings anew from the sections and compares them with the
 * recorded ones, then checks the player, the boards and the difficulty. Capture and Bind record
 * those bindings, so whoever changes another section must bind the campaign again afterwards.
 */
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The campaign in a snapshot: level, board, gold, boosters and difficulty. Every snapshot has it.</summary>
/// <remarks>It records the hashes of all other sections, so that it can't be combined with those of another capture.</remarks>
public sealed partial class CampaignSnapshot
{
    public const string OwnerId = "campaign";

    /// <summary>
    /// The instance fields from here on are also named in CampaignFields; the two must change
    /// together.
    /// </summary>
    public int Version;
    public string? OwnerUserId;
    public string? GenerationId;
    public string? SourceBuild;
    public string? SourceReleaseVersion;
    public string? SourceMigrationFingerprint;
    public int SourceDdaVersion;
    public int SourceCheckpointBucket;

    /// <summary>Only the members that belong to the campaign, as in <see cref="Player"/>.</summary>
    public GameData Root = null!;

    public PlayerData Player = null!;

    /// <summary>Sorted by key, as are the <see cref="Chapters"/>.</summary>
    public CampaignBoard[] Boards = null!;

    public DDASaveData Dda = null!;
    public CampaignChapter[] Chapters = null!;
    public CampaignPreferences Preferences = null!;
    public CampaignOwnerBinding[] RelatedOwners = null!;

    /// <summary>Reads the campaign of a snapshot, which must be complete. Whether it fits this device is another question.</summary>
    /// <exception cref="InvalidDataException">The snapshot or its campaign is damaged.</exception>
    public static CampaignSnapshot Read(ProgressSnapshot? snapshot)
    {
        // The snapshot is checked against its own account, so this doesn't tell whether that is
        // the account signed in. A null snapshot fails as well.
        Require(snapshot?.IsCompleteFor(snapshot.OwnerUserId) == true, "Unsupported campaign schema, account, source build, DDA or bucket.");
        var campaign = CampaignFields.Parse(snapshot.Find(OwnerId)!.PayloadJson);
        campaign.Validate(snapshot);
        return campaign;
    }

    /// <summary>Compares the highest levels. Returns 1 if the first snapshot is further on.</summary>
    public static int CompareProgress(ProgressSnapshot? local, ProgressSnapshot? cloud)
    {
        Require(local is not null && local.OwnerUserId == cloud?.OwnerUserId, "Progress comparison requires the same account.");
        // The checkpoint stage alone decides; gold and boosters don't count. Stage 14 against 12
        // gives 1, equal stages give 0. Both snapshots are fully validated, so a damaged one
        // throws instead of losing.
        return Math.Sign(Read(local).Player.CheckPointRealStage.CompareTo(Read(cloud).Player.CheckPointRealStage));
    }

    /// <summary>The section of a changed campaign, bound to the other sections of a snapshot in their order there.</summary>
    internal SnapshotSection Bind(ProgressSnapshot snapshot)
    {
        // Replaces the bindings of this object. GenerationId and the other metadata stay as they
        // are and must already match the snapshot, or a later Read refuses the section.
        RelatedOwners = [.. BindOwners(snapshot).OrderBy(binding => Array.FindIndex(snapshot.Sections!, section => section.OwnerId == binding.OwnerId))];
        return SnapshotSection.Present(OwnerId, snapshot.GenerationId!, CampaignFields.Serialize(this));
    }

    /// <summary>What the campaign records of every other section, sorted by owner.</summary>
    static CampaignOwnerBinding[] BindOwners(ProgressSnapshot snapshot)
    {
        Require(snapshot.Sections?.Length == PortableSaveOwners.RequiredIds.Length, "Incomplete campaign companion manifest.");
        HashSet<string> seen = [];
        // With the count already checked, refusing unknown and repeated owners leaves no room for
        // a missing one. The shared generation keeps sections of different captures apart.
        Require(
            Array.TrueForAll(snapshot.Sections, section =>
                section is { OwnerId: { } owner } && PortableSaveOwners.Contains(owner) && seen.Add(owner)
                && section.GenerationId == snapshot.GenerationId && section.HasValidPayload()),
            "Invalid campaign companion section.");

        // The campaign itself is left out, as its payload can't contain its own hash. Ordinal
        // order doesn't depend on the language of the device.
        CampaignOwnerBinding[] bindings =
        [
            .. from section in snapshot.Sections
               where section.OwnerId != OwnerId
               orderby section.OwnerId, StringComparer.Ordinal
               select new CampaignOwnerBinding { OwnerId = section.OwnerId, State = section.State, PayloadSha256 = section.PayloadSha256 },
        ];
        Require(
            Array.TrueForAll(bindings, static binding =>
                binding.State == SnapshotSectionState.Present || binding.OwnerId is not (PurchaseDeliverySnapshot.OwnerId or ProfileSnapshot.OwnerId)),
            "Campaign requires purchase and profile snapshots, including empty profiles.");
        return bindings;
    }

    void Validate(ProgressSnapshot snapshot)
    {
        // Comes first, because the checks below use these members without testing for null.
        Require(
            Version == 1 && OwnerUserId == snapshot.OwnerUserId && GenerationId == snapshot.GenerationId && SourceBuild == snapshot.SourceBuild
                && SourceDdaVersion == snapshot.SourceDdaVersion && SourceCheckpointBucket == snapshot.SourceCheckpointBucket
                && this is { Root: not null, Player: not null, Dda: not null, Preferences: not null, Boards: not null, Chapters: not null, RelatedOwners: not null },
            "Campaign payload metadata disagrees with its envelope.");
        ValidateBindings(BindOwners(snapshot));

        CampaignFields.NonNegative(Root);
        CampaignFields.NonNegative(Player);
        CampaignFields.NonNegative(Preferences);
        // The introduction may be pending only after the migration to the home page. The bucket
        // and the difficulty version that the player data was last adapted to must be those of the
        // envelope.
        Require(
            Root is { LevelNumber: > 0 } && Root.TutorialVariant == Root.TutorialVersion && (Root.MigratedToHomePageV1 || !Root.PendingHomePageMigrationIntroduction)
                && Player is
                {
                    Level: > 0, CheckPointStage: > 0, CheckPointRealStage: > 0, TableStartCheckPointStage: > 0, TableStartRealCheckPointStage: > 0,
                    HasAppliedCheckPointBucket: true,
                }
                && Player.AppliedCheckPointBucket == SourceCheckpointBucket && Dda.LastAppliedDDAVersion == SourceDdaVersion,
            "Campaign migration or checkpoint state is unsupported.");

        ValidateBoards();
        CampaignValidation.Difficulty(Dda, Chapters);
    }

    void ValidateBindings(CampaignOwnerBinding[] expected)
    {
        // Order doesn't matter here, since Bind and Capture sort differently. The null test must
        // come before the owners are compared.
        Require(
            RelatedOwners.Length == expected.Length && Array.TrueForAll(RelatedOwners, static binding => binding is not null)
                && RelatedOwners.DistinctBy(static binding => binding.OwnerId).Count() == expected.Length,
            "Invalid campaign owner bindings.");
        // Equal counts and distinct owners make this one-way search enough: if each expected
        // binding is found, there can be no extra one. A null hash counts as equal to an empty
        // one.
        Require(
            Array.TrueForAll(expected, binding => Array.Exists(RelatedOwners, related =>
                related.OwnerId == binding.OwnerId && related.State == binding.State && (related.PayloadSha256 ?? "") == (binding.PayloadSha256 ?? ""))),
            "Campaign wallet and delivery generation disagree.");
    }

    void ValidateBoards()
    {
        // At most two boards can pass, one for each allowed key.
        Require(
            Array.TrueForAll(Boards, static board => board is { Key: 0 or PlayerData.CurrentLevelKey }) && Boards.DistinctBy(static board => board.Key).Count() == Boards.Length,
            "Unknown or duplicate campaign board.");
        Array.ForEach(Boards, CampaignValidation.Board);

        var active = Array.Find(Boards, static board => board.Key == PlayerData.CurrentLevelKey);
        // A campaign may lack the active board only while each checkpoint value of the player is
        // still the one of a fresh start.
        Require(active is not null || Array.TrueForAll(CheckpointValue.All, value => value.Of(Player) == value.Fresh), "Progressed campaign has no active board.");
        // Without an active board the comparison with null is false, so the check passes.
        Require(!(active?.Data.LastOpenedVudoNumber > Preferences.MaxReachedVudoNumber), "Campaign maximum coin history is incomplete.");
    }
}
