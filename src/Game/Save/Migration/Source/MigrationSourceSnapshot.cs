using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>A save and its preferences from before the first migration.</summary>
public sealed class MigrationSourceSnapshot
{
    const int CurrentSchema = 1;

    public int SchemaVersion = CurrentSchema;
    public GameData? GameData;
    public MigrationSourcePreferenceSnapshot? Preferences;

    public static void Validate(MigrationSourceSnapshot? source)
    {
        if (source is not { SchemaVersion: CurrentSchema, GameData: not null, Preferences: not null })
            throw new InvalidDataException("Migration source archive is incomplete or unsupported.");

        GameDataValidation.PrepareForLoad(source.GameData);
        MigrationSourcePreferences.Validate(source.Preferences);
    }
}

public sealed class MigrationSourcePreferenceSnapshot
{
    /// <summary>One for each of the archived preferences, in their order.</summary>
    public List<MigrationSourcePreferenceValue> Values = [];

    /// <summary>True if the versions were captured before this run overwrote them.</summary>
    public bool VersionStateCapturedBeforeInitialization;

    public LegacyDDASourcePreferenceSnapshot? LegacyDDA;
}

public sealed class MigrationSourcePreferenceValue
{
    public string Key = "";
    public MigrationSourcePreferenceType Type;
    public bool Exists;
    public string StringValue = "";
    public int IntValue;
    public float FloatValue;
}

public enum MigrationSourcePreferenceType { String, Int, Float }

/// <summary>The legacy difficulty record: as stored in the preferences, and as the game used it.</summary>
public sealed class LegacyDDASourcePreferenceSnapshot
{
    public bool RawReadSucceeded;
    public bool RawExists;
    public string RawPayload = "";
    public bool EffectiveExists;
    public string EffectivePayload = "";
    public bool EffectivePayloadPersisted;
}
