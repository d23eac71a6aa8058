/*
 * Holds the profile part of a snapshot and checks it on the way in and out. Read verifies the
 * section, lets Parse check the raw JSON before it becomes an object, calls Validate for the rules
 * between members, and last records two hashes. ApplyToStaged compares those hashes to detect a
 * later change. Validate also runs on each capture and import, so a rule added there affects all
 * three paths.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The player's name and cosmetics in a snapshot. Cosmetics are named by id, so that a release may add some.</summary>
public sealed partial class ProfileSnapshot
{
    public const string OwnerId = "profile-unlocks";

    const int MaxTextLength = 256;
    const int MaxAssets = 4096;
    const int MaxPayloadLength = 1024 * 1024;
    const int MaxDepth = 16;

    /// <summary>
    /// The names of these public fields are the JSON names, and RequireKnown looks them up by
    /// reflection, so renaming one makes existing snapshots unreadable.
    /// </summary>
    public int Version;
    public string? OwnerUserId;
    public string? GenerationId;
    public string? UserName;

    /// <summary>Null if none is selected; so are the frame and the badge.</summary>
    public string? SelectedAvatarId;

    public string? SelectedFrameId;
    public string? SelectedBadgeId;
    /// <summary>
    /// Must name an asset in a valid profile, unlike the three selections above.
    /// </summary>
    public string? SelectedNameStyleId;
    public bool IsUserNameChanged;
    public bool IsTutorialCompleted;
    public ProfileSnapshotAsset[]? Assets;

    /// <summary>The hashes of the section that this was read from, and of this record at that time.</summary>
    (string Payload, string Content)? source;

    /// <exception cref="InvalidDataException">The section is damaged or belongs to another capture.</exception>
    public static ProfileSnapshot Read(SnapshotSection? section, string uid, string generation)
    {
        // A null section fails the first comparison, so the later parts can rely on it. The length
        // counts characters, not bytes.
        Require(
            section?.OwnerId == OwnerId && section.GenerationId == generation && section.HasIntactPayload() && section.PayloadJson!.Length <= MaxPayloadLength,
            "Invalid profile section.");
        var profile = Parse(section.PayloadJson);
        profile.Validate(uid, generation);
        // The second hash covers the profile as written anew, not the received text, so the two
        // needn't agree even for an untouched profile.
        profile.source = (section.PayloadSha256!, BackupJournal.Hash(Serialize(profile)));
        return profile;
    }

    public static string Serialize(ProfileSnapshot profile)
    {
        var json = Json.Write(profile);
        // The same limit as in Read, so that no payload is written that would be too long to read
        // back.
        Require(json.Length <= MaxPayloadLength, "Profile payload is too large.");
        return json;
    }

    /// <exception cref="InvalidDataException">The profile contradicts itself or belongs to another capture.</exception>
    public void Validate(string uid, string generation)
    {
        // The name may be empty but not null. The list of assets must be proved present here,
        // because the checks below use it.
        Require(
            Version == 1 && IsIdentifier(uid) && uid == OwnerUserId && IsIdentifier(generation) && generation == GenerationId
                && UserName is { Length: <= MaxTextLength } && !UserName.Any(char.IsControl) && Assets is { Length: > 0 and <= MaxAssets },
            "Invalid profile payload.");

        HashSet<string> ids = [];
        // IsDefined is needed because a JSON number outside the enumeration still converts to an
        // enum value. Add returns false for a repeated id, which fails the check.
        Require(
            Array.TrueForAll(Assets, asset =>
                asset is { Type: not ProfileAssetType.None } && Enum.IsDefined(asset.Type) && IsIdentifier(asset.Id) && ids.Add(asset.Id)),
            "Invalid profile asset state.");
        Require(
            IsAvailable(SelectedAvatarId, ProfileAssetType.Avatar) && IsAvailable(SelectedFrameId, ProfileAssetType.Frame)
                && IsAvailable(SelectedBadgeId, ProfileAssetType.Badge) && IsAvailable(SelectedNameStyleId, ProfileAssetType.NameStyle),
            "Invalid or unavailable profile selection.");
    }

    /// <summary>A member that the text lacks keeps its default, and <see cref="Validate"/> decides whether it may.</summary>
    static ProfileSnapshot Parse(string json)
    {
        try
        {
            var document = Json.ReadDocument(json, MaxDepth);
            // Must come before the loop below, whose index and cast rely on Assets being an array
            // of objects.
            RequireTypes(document);
            RequireKnown(document, typeof(ProfileSnapshot));
            foreach (var asset in document[nameof(Assets)]!)
                RequireKnown((JObject)asset, typeof(ProfileSnapshotAsset));

            return Json.Read<ProfileSnapshot>(document)!;
        }
        catch (JsonException error)
        {
            throw new InvalidDataException("Malformed profile payload.", error);
        }
    }

    /// <summary>
    /// Checks the JSON types before conversion, because Json.NET by default turns a quoted "1" into
    /// a number. Apart from Assets, only members that are present are checked; an absent one passes
    /// here.
    /// </summary>
    static void RequireTypes(JObject document)
    {
        Require(
            document.Properties().All(static member => member.Name switch
            {
                nameof(Assets) => true,
                nameof(Version) => member.Value.Type == JTokenType.Integer,
                nameof(IsUserNameChanged) or nameof(IsTutorialCompleted) => member.Value.Type == JTokenType.Boolean,
                nameof(SelectedAvatarId) or nameof(SelectedFrameId) or nameof(SelectedBadgeId) => member.Value.Type is JTokenType.String or JTokenType.Null,
                _ => member.Value.Type == JTokenType.String,
            }),
            "Invalid profile JSON field type.");
        Require(document[nameof(Assets)] is JArray, "Missing profile JSON assets.");
        foreach (var asset in document[nameof(Assets)]!)
        {
            Require(asset is JObject, "Invalid profile JSON asset.");
            // The switch gives the type expected for the name, and the comparison applies to its
            // result. An unknown name with a boolean passes here and is left to RequireKnown.
            Require(
                ((JObject)asset).Properties().All(static member => member.Value.Type == member.Name switch
                {
                    nameof(ProfileSnapshotAsset.Id) => JTokenType.String,
                    nameof(ProfileSnapshotAsset.Type) => JTokenType.Integer,
                    _ => JTokenType.Boolean,
                }),
                "Invalid profile JSON asset field type.");
        }
    }

    /// <summary>
    /// The lookup is case-sensitive, so "username" is refused, although Json.NET by default would
    /// accept it for UserName. The exception is a JsonException, which Parse converts.
    /// </summary>
    static void RequireKnown(JObject document, Type record)
    {
        if (document.Properties().FirstOrDefault(member => record.GetField(member.Name) is null) is { } unknown)
            throw new JsonSerializationException($"There is no '{unknown.Path}'.");
    }

    /// <summary>
    /// The id must belong to an asset of the right type that is neither locked nor hidden: an
    /// avatar's id chosen as a frame fails, while no frame at all passes.
    /// </summary>
    bool IsAvailable(string? id, ProfileAssetType type) =>
        (id is null && type != ProfileAssetType.NameStyle)
        || Array.Exists(Assets!, asset => asset.Id == id && asset.Type == type && asset is { IsLocked: false, IsHidden: false });
}

public sealed class ProfileSnapshotAsset
{
    public string? Id;
    /// <summary>
    /// Travels as a number, so renumbering the enumeration would change what existing snapshots
    /// mean.
    /// </summary>
    public ProfileAssetType Type;
    public bool IsLocked;
    public bool IsHidden;
}

/// <summary>The preferences that travel with the profile.</summary>
public sealed record ProfileSnapshotPreferences
{
    /// <summary>
    /// Capture refuses null here, while the empty default gives each cosmetic its catalogue flags.
    /// </summary>
    public UserProfileUnlockSaveData Unlocks { get; init; } = new();

    public bool IsUserNameChanged { get; init; }

    public bool IsTutorialCompleted { get; init; }
}
