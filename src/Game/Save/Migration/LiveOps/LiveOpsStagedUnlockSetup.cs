namespace Quenmarsh.Vellacor.Migration;

/// <summary>Whether new features unlock one by one for an advanced player, and how many levels apart.</summary>
public sealed class LiveOpsStagedUnlockSetup
{
    public bool enabled;
    public int levelInterval = 3;

    public static LiveOpsStagedUnlockSetup CreateDefault() => new() { enabled = true, levelInterval = 4 };
}
