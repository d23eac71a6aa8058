namespace Services;

/// <summary>The accounts of the cloud service. Failures are <see cref="CloudAuthException"/>s.</summary>
public interface ICloudAuthentication
{
    static ICloudAuthentication Current => Service.Of<ICloudAuthentication, LocalCloudAuthentication>();

    /// <summary>Null while nobody is signed in.</summary>
    CloudUser? CurrentUser { get; }

    /// <summary>Raised on any thread when somebody signs in or out.</summary>
    event Action? StateChanged;

    Task<CloudUser> SignInAnonymouslyAsync();

    Task<CloudUser> SignInAsync(CloudCredential credential);

    /// <summary>Adds an identity to the current user, who is no longer anonymous then.</summary>
    Task<CloudUser> LinkAsync(CloudCredential credential);

    /// <summary>Makes a user for an e-mail address that nobody has, and signs in.</summary>
    Task<CloudUser> CreateUserAsync(CloudCredential credential);

    /// <summary>Takes a login away from the current user. Another user can be linked to it then.</summary>
    Task<CloudUser> UnlinkAsync(string providerId);

    /// <summary>Proves again who the current user is.</summary>
    Task ReauthenticateAsync(CloudCredential credential);

    /// <summary>Reads the current user's record again.</summary>
    Task<CloudUser> ReloadAsync();

    /// <summary>A proof of the current user's identity for the other cloud services.</summary>
    Task<string> GetIdTokenAsync(bool forceRefresh);

    void SignOut();
}

/// <param name="Identities">Those linked to the user.</param>
public sealed record CloudUser(string Id, bool IsAnonymous, IReadOnlyList<CloudIdentity> Identities);

/// <param name="UserId">The user's id at the provider.</param>
public sealed record CloudIdentity(string ProviderId, string UserId)
{
    /// <summary>What the player calls the account.</summary>
    public string Name { get; init; } = "";
}

/// <summary>A proof of an identity.</summary>
public sealed record CloudCredential(string ProviderId, string Token)
{
    /// <summary>Apple only: the number whose hash is in the token.</summary>
    public string? Nonce { get; init; }

    /// <summary>E-mail only; the token is the address.</summary>
    public string? Password { get; init; }
}

/// <summary>The providers of identities.</summary>
public static class CloudProviders
{
    /// <summary>The accounts kept in the cloud folder.</summary>
    public const string Google = "google.com";

    /// <summary>Not available on the desktop.</summary>
    public const string Apple = "apple.com";

    /// <summary>An e-mail address with a password.</summary>
    public const string Email = "password";

    /// <summary>The login of <see cref="ISocialPlatform"/>.</summary>
    public const string Facebook = "facebook.com";
}
