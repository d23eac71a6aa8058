namespace Quenmarsh.Vellacor.Endless;

/// <summary>The attribution event token of one milestone count.</summary>
public sealed class TokenData
{
    public int LevelIndex;
    public string? Token;
}
