namespace Services;

/// <summary>
/// The accounts of the cloud folder: what the sign-in sheet shows, and how a player proves that one is theirs. Failures are
/// <see cref="CloudAuthException"/>s.
/// </summary>
public interface ICloudAccounts
{
    const int LongestName = 30;

    static ICloudAccounts Current => Service.Of<ICloudAccounts, LocalCloudAccounts>();

    /// <summary>All accounts and cloud saves are in this folder.</summary>
    string Folder { get; }

    /// <summary>False for the folder that belongs to this installation only.</summary>
    bool IsFolderChosen { get; }

    /// <summary>Those in the folder and those used on this device, by name. If the folder can't be opened, only the latter.</summary>
    Task<CloudAccountList> ListAsync();

    /// <param name="password">Empty for none.</param>
    Task<CloudCredential> CreateAsync(string name, string password);

    /// <summary>An account that was used on this device and isn't in the folder is made again there, with its old ids.</summary>
    Task<CloudCredential> ProveAsync(string accountId, string password);

    /// <summary>Moves to another folder. Nothing is copied there.</summary>
    /// <exception cref="CloudAuthException">It can't be used; the old one stays.</exception>
    Task UseFolderAsync(string folder);

    /// <summary>Forgets on this device the accounts of a user whom the cloud has deleted.</summary>
    void Forget(string userId);
}

/// <param name="UserId">The user that it signs in; empty if it was never used.</param>
public sealed record CloudAccount(string Id, string Name, bool HasPassword, string UserId);

public sealed record CloudAccountList(IReadOnlyList<CloudAccount> Accounts, bool IsFolderOpen);
