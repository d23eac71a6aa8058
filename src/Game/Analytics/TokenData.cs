namespace Quenmarsh.Vellacor.Endless;

/// <summary>The attribution service's name for "reached this level".</summary>
public sealed class TokenData
{
    public int LevelIndex;
    public string? Token;
}
