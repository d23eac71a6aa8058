/*
 * Serves the logins of providers other than Google, to which SignInAsync, LinkAsync and
 * ReauthenticateAsync hand over, and also creates users and unlinks logins. The methods that
 * change a user alter the database through LocalCloudAccounts.Run and read the user's identities
 * in the same transaction. BecomeKnown then remembers these identities and makes the user the
 * current one. ReauthenticateIdentity compares user ids and leaves the signed-in state alone.
 */
namespace Services;

/// <summary>Signs in with what is in <see cref="CloudIdentities"/>.</summary>
partial class LocalCloudAuthentication
{
    public async Task<CloudUser> CreateUserAsync(CloudCredential credential)
    {
        var id = CloudIdentities.IdOf(credential);
        var userId = NewUserId();
        return BecomeKnown(userId, await LocalCloudAccounts.Run(database =>
        {
            CloudIdentities.Add(database, credential, id, userId);
            return CloudIdentities.Read(database, userId);
        }));
    }

    public async Task<CloudUser> UnlinkAsync(string providerId)
    {
        var user = RequireUser();
        var identities = await LocalCloudAccounts.Run(database => CloudIdentities.Remove(database, providerId, user.Id)
            ? CloudIdentities.Read(database, user.Id)
            : throw new CloudAuthException(CloudAuthError.NoSuchProvider, "The user has no such login."));
        // Other calls can run during the await. Without this check, a user who has signed out
        // meanwhile would be signed in again by BecomeKnown.
        RequireStill(user);
        return BecomeKnown(user.Id, identities);
    }

    async Task<CloudUser> SignInWithIdentity(CloudCredential credential)
    {
        var id = CloudIdentities.IdOf(credential);
        // Drawn before the work and offered to SignIn as the id for a new user. The id that SignIn
        // returns is the one that counts from here on.
        var newUser = NewUserId();
        var (userId, identities) = await LocalCloudAccounts.Run(database =>
        {
            var userId = CloudIdentities.SignIn(database, credential, id, newUser);
            return (userId, CloudIdentities.Read(database, userId));
        });
        return BecomeKnown(userId, identities);
    }

    async Task<CloudUser> LinkIdentity(CloudCredential credential)
    {
        var user = RequireUser();
        var id = CloudIdentities.IdOf(credential);
        // Decided from the identities in memory, before the database is opened.
        if (user.Identities.Any(identity => identity.ProviderId == credential.ProviderId))
            throw new CloudAuthException(CloudAuthError.ProviderAlreadyLinked, "The user has such a login already.");

        var identities = await LocalCloudAccounts.Run(database =>
        {
            CloudIdentities.Link(database, credential, id, user.Id);
            return CloudIdentities.Read(database, user.Id);
        });
        RequireStill(user);
        return BecomeKnown(user.Id, identities);
    }

    async Task ReauthenticateIdentity(CloudCredential credential)
    {
        var user = RequireUser();
        var id = CloudIdentities.IdOf(credential);
        // With null for newUser, no id for a new user is offered. The user found is merely
        // compared with the one signed in.
        if (await LocalCloudAccounts.Run(database => CloudIdentities.SignIn(database, credential, id, newUser: null)) != user.Id)
            throw new CloudAuthException(CloudAuthError.InvalidCredential, "The login belongs to another user.");
    }

    CloudUser BecomeKnown(string userId, IEnumerable<CloudIdentity> identities)
    {
        // Has to come before Become, because ReadUser builds CurrentUser from CloudIdentities.Of
        // and would otherwise miss these identities.
        CloudIdentities.Remember(userId, identities);
        return Become(userId, []);
    }
}
