namespace Quenmarsh.Vellacor.Migration;

/// <summary>The preferences from before the first migration, and which save file they belong to. An interrupted archive is rebuilt from them.</summary>
public sealed class MigrationSourceInputs
{
    const int CurrentSchema = 1;

    public int SchemaVersion = CurrentSchema;
    public string? GameDataFingerprint;
    public MigrationSourcePreferenceSnapshot? Preferences;

    public static void Validate(MigrationSourceInputs? inputs)
    {
        if (inputs is not { SchemaVersion: CurrentSchema, GameDataFingerprint: not null })
            throw new InvalidDataException("Migration source inputs are incomplete or unsupported.");

        MigrationSourceArchive.ValidateFingerprint(inputs.GameDataFingerprint);
        MigrationSourcePreferences.Validate(inputs.Preferences);
    }
}
