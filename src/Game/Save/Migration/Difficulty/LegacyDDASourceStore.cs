using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>
/// Releases before 3.1 didn't save the difficulty version. At the first start after the update, the remembered configuration
/// still has it; it is kept in the preferences until the save holds it.
/// </summary>
public static class LegacyDDASourceStore
{
    public const string PendingKey = "DDA_LegacySource_v1";

    /// <summary>The resolution reason of a version that was actually served.</summary>
    public const string RemoteValue = "RemoteValue";

    const int PayloadVersion = 1;
    const int PersistAttempts = 2;
    const int MaxLegacyCapturedDDAVersion = 2;

    static readonly Version firstWithMigration = new(3, 1);
    static readonly Version firstWithSource = new(3, 0);

    static bool captureEvaluated;

    public static bool HasPendingRecord => Preferences.Has(PendingKey);

    /// <summary>Called once per start, before this start's configuration replaces what the last one was played with.</summary>
    /// <param name="readVersion">Reads the difficulty version and its source.</param>
    public static void CaptureBeforeActivation(Func<(long Version, ConfigValueSource Source)> readVersion, VersionController.RawVersionKeyState versions, string applicationVersion)
    {
        MigrationSourcePreferences.CaptureVersionStateOnce(versions);
        if (captureEvaluated)
            return;

        captureEvaluated = true;
        var mode = ResolveCaptureMode(versions, applicationVersion);
        if (HasPendingRecord || mode == LegacyDDACaptureMode.None)
            return;

        var snapshot = Observe(readVersion, mode);
        Preferences.SetText(PendingKey, BuildPayload(snapshot));
        if (Enumerable.Range(0, PersistAttempts).Any(static _ => Preferences.Flush()))
            Log.Info($"Before this update the difficulty engine had version {snapshot.SourceDDAVersion} ({snapshot.ResolutionReason})");
        else
            Log.Warning("The old version of the difficulty engine could not be stored; it is written with the next preferences");
    }

    public static bool TryGetPending([NotNullWhen(true)] out LegacyDDASourceSnapshot? snapshot) =>
        TryParsePendingSnapshot(Preferences.GetText(PendingKey), out snapshot);

    /// <summary>Deletes the pending record once the save holds its version. False if it must stay.</summary>
    /// <param name="durableDDAVersion">The version in the save.</param>
    /// <param name="targetDDAVersion">The version used from now on.</param>
    public static bool TryConsume(int durableDDAVersion, int targetDDAVersion)
    {
        if (!HasPendingRecord)
            return true;
        if (!TryGetPending(out var snapshot))
            return false;

        if (durableDDAVersion != targetDDAVersion && durableDDAVersion != snapshot.SourceDDAVersion)
        {
            Log.Warning($"The save has version {durableDDAVersion} of the difficulty engine instead of {snapshot.SourceDDAVersion}; the pending record is kept");
            return false;
        }

        Preferences.Delete(PendingKey);
        if (Preferences.Flush())
            return true;

        Preferences.SetText(PendingKey, BuildPayload(snapshot));
        return false;
    }

    /// <summary>After a save was lost, drops the pending record and captures no new one in this run.</summary>
    public static void ForgetForLocalRecovery()
    {
        Preferences.Delete(PendingKey);
        captureEvaluated = true;
    }

    /// <summary>What must happen to the difficulty data when the version changes.</summary>
    public static DDAVersionTransition ResolveTransition(int source, int target, bool hasKnownSource) => (hasKnownSource, source) switch
    {
        _ when target < 0 => DDAVersionTransition.Invalid,
        (false, -1) => target == 0 ? DDAVersionTransition.Reset : DDAVersionTransition.StampOnly,
        (false, _) or (true, < 0) => DDAVersionTransition.Invalid,
        _ when source == target => DDAVersionTransition.NoOp,
        _ when target == 0 => DDAVersionTransition.Reset,
        (_, 0) => DDAVersionTransition.CleanInitialize,
        _ => DDAVersionTransition.ConservativeRebase,
    };

    /// <summary>The difficulty data as the old release would have saved it.</summary>
    public static DDASaveData CreateSourceHandoffData(DDASaveData existing, int sourceDDAVersion)
    {
        if (sourceDDAVersion == 0)
            return new DDASaveData { LastAppliedDDAVersion = 0 };

        var copy = existing.CreateMigrationCopy();
        copy.LastAppliedDDAVersion = sourceDDAVersion;
        copy.PendingEvaluationRebaseChapterIndex = -1;
        return copy;
    }

    /// <summary>True if the archive was made while the same record was pending.</summary>
    public static bool HasMatchingProvenance(LegacyDDASourceSnapshot? pending, LegacyDDASourcePreferenceSnapshot? archived) =>
        pending is not null
        && archived is { RawReadSucceeded: true, EffectiveExists: true }
        && archived.EffectivePayload == BuildPayload(pending)
        && (!archived.RawExists || archived.RawPayload == archived.EffectivePayload);

    public static string BuildPayload(LegacyDDASourceSnapshot snapshot) => string.Create(
        CultureInfo.InvariantCulture,
        $"{PayloadVersion}|{snapshot.SourceDDAVersion}|{snapshot.ObservedDDAVersion}|{snapshot.ObservedValueSource}|{snapshot.ResolutionReason}");

    public static bool TryParsePendingSnapshot(string? payload, [NotNullWhen(true)] out LegacyDDASourceSnapshot? snapshot)
    {
        snapshot = payload?.Split('|') is [var version, var source, var observed, var valueSource, { Length: > 0 } reason]
            && IsInteger(version, out var payloadVersion) && payloadVersion == PayloadVersion
            && IsInteger(source, out var sourceVersion) && sourceVersion is >= 0 and <= MaxLegacyCapturedDDAVersion
            && IsInteger(observed, out var observedVersion)
            && IsInteger(valueSource, out var from) && from is >= int.MinValue and <= int.MaxValue
            ? new((int)sourceVersion, observedVersion, (int)from, reason)
            : null;
        return snapshot is not null;
    }

    static bool IsInteger(string text, out long value) => long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value);

    static LegacyDDACaptureMode ResolveCaptureMode(VersionController.RawVersionKeyState versions, string applicationVersion)
    {
        if (!versions.HasAnyKey || !Version.TryParse(applicationVersion, out var application) || application < firstWithMigration)
            return LegacyDDACaptureMode.None;

        var isUpdate = Version.TryParse(versions.Current, out var last) && last >= firstWithSource && last < firstWithMigration;
        if (versions.HasAllKeys)
            return isUpdate ? LegacyDDACaptureMode.DirectUpgrade : LegacyDDACaptureMode.None;

        return isUpdate || !versions.HasCurrent ? LegacyDDACaptureMode.SourceZeroFallback : LegacyDDACaptureMode.None;
    }

    static LegacyDDASourceSnapshot Observe(Func<(long Version, ConfigValueSource Source)> readVersion, LegacyDDACaptureMode mode)
    {
        try
        {
            var (version, source) = readVersion();
            var (sourceVersion, reason) = ResolveSourceDDAVersion(version, source, forceSourceZero: mode == LegacyDDACaptureMode.SourceZeroFallback);
            return new(sourceVersion, version, (int)source, reason);
        }
        catch (Exception error)
        {
            Log.Error("The old version of the difficulty engine could not be read; it counts as 0", error);
            return new(0, long.MinValue, -1, mode == LegacyDDACaptureMode.SourceZeroFallback ? "PartialVersionProvenance" : "ConfigValueReadFailed");
        }
    }

    static (int Version, string Reason) ResolveSourceDDAVersion(long observed, ConfigValueSource source, bool forceSourceZero) => source switch
    {
        _ when forceSourceZero => (0, "PartialVersionProvenance"),
        ConfigValueSource.Remote when observed is >= 0 and <= MaxLegacyCapturedDDAVersion => ((int)observed, RemoteValue),
        ConfigValueSource.Default => (0, "DefaultValue"),
        ConfigValueSource.Static => (0, "StaticValue"),
        _ => (0, "InvalidRemoteValue"),
    };

    enum LegacyDDACaptureMode { None, DirectUpgrade, SourceZeroFallback }
}

/// <summary>The version of the difficulty engine before an update.</summary>
/// <param name="SourceDDAVersion">From 0 to 2.</param>
/// <param name="ObservedDDAVersion">What the configuration said.</param>
/// <param name="ObservedValueSource">A <see cref="ConfigValueSource"/>; -1 when it could not be read.</param>
public sealed record LegacyDDASourceSnapshot(int SourceDDAVersion, long ObservedDDAVersion, int ObservedValueSource, string ResolutionReason);

public enum DDAVersionTransition { Invalid, NoOp, StampOnly, Reset, CleanInitialize, ConservativeRebase }
