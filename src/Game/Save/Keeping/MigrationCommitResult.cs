using Quenmarsh.SaveLoadManager;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The result of writing a migrated save.</summary>
public readonly record struct MigrationCommitResult
{
    public bool FileCommitted { get; init; }

    public Exception? FileError { get; init; }

    /// <summary>The disk refuses at the moment. The record in memory can be played with, and is written as soon as the disk takes it.</summary>
    public bool IsPutOff { get; init; }

    /// <summary>The save was written, the preferences weren't.</summary>
    public Exception? PreferencesError { get; init; }

    /// <summary>The new save may or may not have taken the old one's place.</summary>
    public bool FileCommitUncertain => FileError is MigrationCommitUncertainException;
}
