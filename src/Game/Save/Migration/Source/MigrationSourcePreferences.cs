/*
 * Records a fixed list of preferences as a snapshot and checks such a snapshot before it is relied
 * on. CaptureVersionStateOnce and CaptureValuesOnce freeze values in static fields, where the
 * first call wins, so they have to run before the preferences are overwritten. Capture later joins
 * the frozen values with the keys that IsReadLate names, which go through Read at that moment, and
 * adds the legacy DDA record. Without an earlier capture it reads everything from the current
 * preferences. Validate demands the same keys and types in the same order and throws
 * InvalidDataException at the first mismatch.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>The preferences that migrations read or rewrite, as the archive keeps them.</summary>
public static class MigrationSourcePreferences
{
    /// <summary>
    /// Order and types are part of the archive's schema: Validate compares entry by entry, so
    /// adding, removing, moving or retyping a row makes existing archives fail. The position also
    /// links a row to its slot in capturedValues.
    /// </summary>
    static readonly (string Key, MigrationSourcePreferenceType Type)[] definitions =
    [
        ("Version_Install", MigrationSourcePreferenceType.String),
        ("Version_Previous", MigrationSourcePreferenceType.String),
        ("Version_Current", MigrationSourcePreferenceType.String),
        (LegacyDDASourceStore.PendingKey, MigrationSourcePreferenceType.String),
        ("Daily_SessionCount", MigrationSourcePreferenceType.Int),
        ("HasSkipItGivenFromStart", MigrationSourcePreferenceType.Int),
        ("Race_Active", MigrationSourcePreferenceType.Int),
        ("Race_NextRaceDate", MigrationSourcePreferenceType.String),
        ("LastTableIndex", MigrationSourcePreferenceType.Int),
        ("LastOpedenVudoNumber", MigrationSourcePreferenceType.Int),
        ("CurrentMoneyAmount", MigrationSourcePreferenceType.Float),
        ("MaxReachedVudoNumber", MigrationSourcePreferenceType.Int),
        ("GameVersion", MigrationSourcePreferenceType.String),
        ("TutorialStage", MigrationSourcePreferenceType.Int),
    ];

    static VersionController.RawVersionKeyState? capturedVersionState;
    /// <summary>
    /// Runs parallel to definitions, slot i holding row i. The late keys have slots too, which
    /// Capture passes over.
    /// </summary>
    static MigrationSourcePreferenceValue[]? capturedValues;

    /// <summary>Captures the stored versions before this run overwrites them.</summary>
    public static void CaptureVersionStateOnce(VersionController.RawVersionKeyState state)
    {
        // A later call keeps the first state, since by then the preferences may hold this run's
        // versions.
        capturedVersionState ??= state;
        CaptureValuesOnce();
    }

    /// <summary>Captures the preferences before this run overwrites them. The archive is made only when a migration has its result.</summary>
    public static void CaptureValuesOnce() =>
        capturedValues ??= Array.ConvertAll(definitions, static definition => Read(definition.Key, definition.Type));

    /// <summary>
    /// Late keys go through Read even when frozen values exist. Version entries thus come from
    /// capturedVersionState if it was set, and the pending DDA entry is as fresh as the record from
    /// CaptureLegacyDDA, with which Validate compares it.
    /// </summary>
    public static MigrationSourcePreferenceSnapshot Capture() => new()
    {
        Values = [.. definitions.Select(static (definition, i) =>
            capturedValues is null || IsReadLate(definition.Key) ? Read(definition.Key, definition.Type) : capturedValues[i])],
        VersionStateCapturedBeforeInitialization = capturedVersionState is not null,
        LegacyDDA = CaptureLegacyDDA(),
    };

    public static void Validate(MigrationSourcePreferenceSnapshot? snapshot)
    {
        if (snapshot is null)
            throw new InvalidDataException("Migration source preference snapshot is null.");
        if (snapshot.Values?.Count != definitions.Length)
            throw new InvalidDataException("Migration source preference schema count is invalid.");
        // Zip pairs by position and the pattern refuses null entries, so the checks below can use
        // each value without a null test.
        if (!snapshot.Values.Zip(definitions).All(static pair => pair.First is { } value && (value.Key, value.Type) == pair.Second))
            throw new InvalidDataException("Migration source preference schema is invalid.");
        if (snapshot.Values.Exists(static value => value.StringValue is null))
            throw new InvalidDataException("Migration source string value is null.");

        Validate(snapshot.LegacyDDA);
        var entry = snapshot.Values.Find(static value => value.Key == LegacyDDASourceStore.PendingKey)!;
        if ((entry.Exists, entry.StringValue) != (snapshot.LegacyDDA.RawExists, snapshot.LegacyDDA.RawPayload))
            throw new InvalidDataException("Legacy DDA preference entry does not match provenance metadata.");
    }

    static void Validate([NotNull] LegacyDDASourcePreferenceSnapshot? legacy)
    {
        if (legacy is not { RawReadSucceeded: true })
            throw new InvalidDataException("Legacy DDA preference source could not be read.");
        if (legacy.RawPayload is null || legacy.EffectivePayload is null)
            throw new InvalidDataException("Legacy DDA preference payload is null.");
        if (!legacy.RawExists && legacy.RawPayload != "")
            throw new InvalidDataException("Absent legacy DDA preference has a raw payload.");
        if (legacy.EffectiveExists && legacy.EffectivePayload == "")
            throw new InvalidDataException("Effective legacy DDA source payload is empty.");
        // A payload marked as persisted has to be the very text in the preference, so a raw entry
        // with the same payload must exist.
        if (legacy is { EffectiveExists: true, EffectivePayloadPersisted: true } && !(legacy.RawExists && legacy.RawPayload == legacy.EffectivePayload))
            throw new InvalidDataException("Persisted legacy DDA source does not match its raw preference.");
        if (!legacy.EffectiveExists && (legacy.EffectivePayload != "" || legacy.EffectivePayloadPersisted))
            throw new InvalidDataException("Absent effective legacy DDA source has persisted metadata.");
    }

    /// <summary>The versions have a capture of their own, and the old difficulty version is stored during the start.</summary>
    static bool IsReadLate(string key) => key.StartsWith("Version_", StringComparison.Ordinal) || key == LegacyDDASourceStore.PendingKey;

    /// <summary>
    /// Fields that don't fit the type get 0 or an empty string rather than null, as Validate
    /// refuses a null StringValue even on an Int or Float entry.
    /// </summary>
    static MigrationSourcePreferenceValue Read(string key, MigrationSourcePreferenceType type) => key switch
    {
        "Version_Install" when capturedVersionState is { } state => Text(key, state.HasInstall, state.Install),
        "Version_Previous" when capturedVersionState is { } state => Text(key, state.HasPrevious, state.Previous),
        "Version_Current" when capturedVersionState is { } state => Text(key, state.HasCurrent, state.Current),
        _ => new()
        {
            Key = key,
            Type = type,
            Exists = Preferences.Has(key),
            StringValue = type == MigrationSourcePreferenceType.String ? Preferences.GetText(key) : "",
            IntValue = type == MigrationSourcePreferenceType.Int ? Preferences.GetInt(key) : 0,
            FloatValue = type == MigrationSourcePreferenceType.Float ? Preferences.GetFloat(key) : 0,
        },
    };

    /// <summary>
    /// Type stays at its default, String, the enum's first member, which matches the version rows
    /// in definitions.
    /// </summary>
    static MigrationSourcePreferenceValue Text(string key, bool exists, string value) =>
        new() { Key = key, Exists = exists, StringValue = exists ? value : "" };

    static LegacyDDASourcePreferenceSnapshot CaptureLegacyDDA()
    {
        var exists = Preferences.Has(LegacyDDASourceStore.PendingKey);
        var payload = Preferences.GetText(LegacyDDASourceStore.PendingKey);
        // A text that TryGetPending refuses is still archived: with "abc" stored, RawExists is
        // true and RawPayload "abc", while EffectiveExists is false and EffectivePayload empty, a
        // combination that Validate accepts.
        var isValid = LegacyDDASourceStore.TryGetPending(out _);
        return new()
        {
            RawReadSucceeded = true,
            RawExists = exists,
            RawPayload = payload,
            EffectiveExists = isValid,
            EffectivePayload = isValid ? payload : "",
            EffectivePayloadPersisted = isValid,
        };
    }
}
