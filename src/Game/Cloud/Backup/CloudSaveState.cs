namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>What the player is told about their backup.</summary>
public enum CloudSaveState
{
    /// <summary>There is no cloud save: it is off, or nobody with a linked account is signed in.</summary>
    Unlinked,

    /// <summary>The cloud copy is being read.</summary>
    Loading,

    /// <summary>Some progress isn't in the cloud yet.</summary>
    Pending,

    Saved,
    Offline,

    /// <summary>The last capture or upload failed and will be tried again.</summary>
    Error,

    /// <summary>Another device wrote the cloud copy, or it can't be used. The home page settles it.</summary>
    Conflict,
}
