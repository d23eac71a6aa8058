namespace Quenmarsh.Vellacor.Migration;

/// <summary>Whether an experienced player meets new features one after the other, and how many levels lie between them.</summary>
public sealed class LiveOpsStagedUnlockSetup
{
    public bool enabled;
    public int levelInterval = 3;

    public static LiveOpsStagedUnlockSetup CreateDefault() => new() { enabled = true, levelInterval = 4 };
}
