namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>A signed-in user.</summary>
public sealed class AccountIdentity(string? userId, IEnumerable<string>? providers = null)
{
    public string? UserId { get; } = userId;

    /// <summary>Empty for a guest.</summary>
    public IReadOnlyList<string> Providers { get; } = [.. providers ?? []];
}
