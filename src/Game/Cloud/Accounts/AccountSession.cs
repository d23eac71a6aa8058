namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The account that cloud work is done for. It ends when another user signs in or the epoch of the fence moves.</summary>
public sealed class AccountSession
{
    /// <param name="operationEpoch">See <see cref="AccountSyncFence.Epoch"/>.</param>
    public AccountSession(string? userId, long operationEpoch, IEnumerable<string>? providerIds = null)
    {
        if (string.IsNullOrWhiteSpace(userId))
            throw new ArgumentException("An account session needs a UID.", nameof(userId));

        ArgumentOutOfRangeException.ThrowIfNegative(operationEpoch);
        (UserId, OperationEpoch, ProviderIds) = (userId, operationEpoch, [.. providerIds ?? []]);
    }

    public string UserId { get; }

    public long OperationEpoch { get; }

    /// <summary>Empty for a guest.</summary>
    public IReadOnlyList<string> ProviderIds { get; }

    /// <summary>False for a guest.</summary>
    public bool IsLinked => ProviderIds.Contains(CloudProviders.Google) || ProviderIds.Contains(CloudProviders.Apple);

    public bool Matches(string? userId, long operationEpoch) => UserId == userId && OperationEpoch == operationEpoch;
}
