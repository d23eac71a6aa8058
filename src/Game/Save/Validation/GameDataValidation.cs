/*
 * Holds the entry point for checking a whole save and the helpers that the other checks share.
 * ValidateForSave goes from references to progress, packs, migrations, claims and finally the
 * level in play. PrepareForLoad runs the reference check first, fills in what is missing and then
 * ends in ValidateForSave, so loaded and written saves meet the same rules.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Validates every save before it is written and after it is read. An <see cref="InvalidDataException"/> names the path of the first
/// invalid value.
/// </summary>
public static partial class GameDataValidation
{
    /// <summary>The key of the level in play.</summary>
    public const int ActiveCampaignKey = PlayerData.CurrentLevelKey;

    /// <summary>
    /// The 1 is written out, so this text doesn't follow a change of ActiveCampaignKey.
    /// </summary>
    internal const string BoardPath = "GameData.Player.SlotVirtuals[1]";

    /// <summary>
    /// Found by reflection once, so a new public field of exactly this type in SettingsData is
    /// checked without a change here.
    /// </summary>
    static readonly FieldInfo[] vectorSettings = SettingsOf<Vector3DataType>();
    static readonly FieldInfo[] numberSettings = SettingsOf<float>();

    /// <summary>Checks everything and changes nothing.</summary>
    public static void ValidateForSave(GameData? save)
    {
        // Must come first: the checks below read Player and its SlotVirtuals without a null check.
        CheckReferences(save);
        CheckProgress(save.Player);
        CheckPendingPacks(save.Player.RollingOfferPendingPacks);
        CheckPendingMigrations(save);
        foreach (var claims in GameData.ClaimLists)
            claims.Check(save);

        if (HasBoard(save.Player, out var board))
            ValidateBoard(board);
    }

    static void CheckReferences([NotNull] GameData? save)
    {
        if (save is null)
            throw new InvalidDataException("GameData is null.");
        if (save.SaveRevision < 0)
            throw new InvalidDataException("GameData.SaveRevision is negative.");

        MustExist(save.Player, "GameData");
        MustExist(save.Player.SlotVirtuals, "GameData.Player");
        MustExist(save.Settings, "GameData");
        CheckSettings(save.Settings);
    }

    static void CheckSettings(SettingsData settings)
    {
        // All vectors are tested for null before the last loop reads their parts. The name is
        // passed explicitly because the argument's own text would be the GetValue call.
        foreach (var field in vectorSettings)
            MustExist(field.GetValue(settings), "GameData.Settings", field.Name);

        foreach (var field in numberSettings)
            MustBeFinite((float)field.GetValue(settings)!, "GameData.Settings", field.Name);

        foreach (var field in vectorSettings)
        {
            var vector = (Vector3DataType)field.GetValue(settings)!;
            var path = $"GameData.Settings.{field.Name}";
            MustBeFinite(vector.X, path);
            MustBeFinite(vector.Y, path);
            MustBeFinite(vector.Z, path);
        }
    }

    static void CheckProgress(PlayerData player)
    {
        // Without a level in play, the counters must be exactly 1, 1, 0, 1, 1, 0; a
        // CheckPointStage of 3 fails here.
        if (!HasBoard(player, out _) && !Array.TrueForAll(CheckpointValue.All, value => value.Of(player) == value.Fresh))
            throw new InvalidDataException($"{BoardPath} is missing for progressed checkpoint state.");

        // A stage of 0 fails as not positive, since its minimum is 1; an index of 0 passes and -1
        // fails.
        foreach (var value in CheckpointValue.All)
            if (value.Of(player) < value.Fresh)
                throw new InvalidDataException(value.Path + (value.Fresh > 0 ? " must be positive." : " must not be negative."));
    }

    /// <summary>Only a player who hasn't begun yet has no level in play.</summary>
    static bool HasBoard(PlayerData player, [NotNullWhen(true)] out LevelValuesVirtual? board)
    {
        if (!player.SlotVirtuals.TryGetValue(ActiveCampaignKey, out board))
            return false;

        // A missing key is a valid answer, but a key that holds null is a broken save.
        return board is not null ? true : throw new InvalidDataException($"{BoardPath} is null.");
    }

    /// <summary>
    /// The compiler fills in field with the argument's text: save.Player with owner "GameData"
    /// gives "GameData.Player is null."
    /// </summary>
    static void MustExist([NotNull] object? value, SavePath owner, [CallerArgumentExpression(nameof(value))] string field = "")
    {
        if (value is null)
            throw new InvalidDataException($"{owner}.{LastName(field)} is null.");
    }

    static void MustBeFinite(float value, SavePath owner, [CallerArgumentExpression(nameof(value))] string field = "")
    {
        if (!float.IsFinite(value))
            throw new InvalidDataException($"{owner}.{LastName(field)} must be finite.");
    }

    /// <summary>
    /// "board.Slots" becomes "Slots"; without a dot, LastIndexOf gives -1 and the whole text is
    /// kept.
    /// </summary>
    static string LastName(string expression) => expression[(expression.LastIndexOf('.') + 1)..];

    static FieldInfo[] SettingsOf<T>() => [.. typeof(SettingsData).GetFields().Where(field => field.FieldType == typeof(T))];
}
