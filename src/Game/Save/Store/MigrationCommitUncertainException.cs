namespace Quenmarsh.SaveLoadManager;

/// <summary>A migrated save may or may not be in place: the failure came after its promotion had begun.</summary>
public sealed class MigrationCommitUncertainException(Exception cause)
    : IOException("Migration promotion started but its main readback could not be verified.", cause);
