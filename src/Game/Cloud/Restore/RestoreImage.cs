namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The content of every key of an <see cref="IRestoreStorage"/> before or after a restore.</summary>
public sealed class RestoreImage
{
    public string? UserId;

    /// <summary>That of the snapshot which the content belongs to.</summary>
    public string? GenerationId;

    /// <summary>Null means that there is no such file or preference.</summary>
    public Dictionary<string, byte[]?>? Values;
}

public enum RestoreOutcome { None, Applied, RolledBack }

/// <param name="Image">What was installed; null with <see cref="RestoreOutcome.None"/>.</param>
public sealed record RestoreResult(RestoreOutcome Outcome, RestoreImage? Image = null, string? TransactionId = null);
