/*
 * Plays the signed-in user of a device for tests that run the real account code on top. Calls that
 * sign in, link or refresh go through Become, which either fails with the set Error or stores the
 * user and raises StateChanged. Tests can also set CurrentUser directly to choose who is signed
 * in.
 */
using Services;

namespace Game.Tests.Cloud.Accounts;

/// <summary>The account service of one device, in memory.</summary>
sealed class FakeCloudUsers : ICloudAuthentication
{
    CloudUser? user;

    public event Action? StateChanged;

    public CloudUser? CurrentUser
    {
        get => user;
        set
        {
            user = value;
            StateChanged?.Invoke();
        }
    }

    /// <summary>What the next call fails with.</summary>
    public Exception? Error { get; set; }

    public static CloudUser Linked(string id) => new(id, IsAnonymous: false, [new(CloudProviders.Google, id)]);

    public Task<CloudUser> SignInAnonymouslyAsync() => Become(new("guest", IsAnonymous: true, []));

    /// <summary>
    /// The token serves as the user id, so signing in with the token "ada" gives the user "ada".
    /// LinkAsync instead keeps the current id.
    /// </summary>
    public Task<CloudUser> SignInAsync(CloudCredential credential) => Become(Linked(credential.Token));

    public Task<CloudUser> LinkAsync(CloudCredential credential) => Become(Linked(CurrentUser!.Id));

    public Task<CloudUser> CreateUserAsync(CloudCredential credential) => SignInAsync(credential);

    public Task<CloudUser> UnlinkAsync(string providerId) => Become(CurrentUser!);

    public Task ReauthenticateAsync(CloudCredential credential) => Become(CurrentUser!);

    public Task<CloudUser> ReloadAsync() => Become(CurrentUser!);

    public Task<string> GetIdTokenAsync(bool forceRefresh) => Task.FromResult("id token");

    public void SignOut() => CurrentUser = null;

    Task<CloudUser> Become(CloudUser next)
    {
        // The error is not cleared here, so it fails later calls too until a test resets it. A
        // failure leaves the user unchanged and raises no event.
        if (Error is { } error)
            return Task.FromException<CloudUser>(error);

        CurrentUser = next;
        return Task.FromResult(next);
    }
}
