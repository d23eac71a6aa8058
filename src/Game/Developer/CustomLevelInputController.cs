namespace Quenmarsh.Vellacor.Endless;

/// <summary>The developers' level number input on the home page.</summary>
[StandIn("developer tools")]
public sealed class CustomLevelInputController : Component
{
    int level = -1;

    /// <summary>The level to jump to, or -1.</summary>
    public int GetLevel() => level;

    public void ResetLevel() => level = -1;
}
