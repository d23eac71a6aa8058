/*
 * Signs users in as guests, by an account of the folder or by another provider's login, and issues
 * the id tokens by which a deletion call names its user. The device holds who is signed in: Change
 * writes the user there, rebuilds CurrentUser through ReadUser and raises StateChanged if the user
 * id differs. Methods that act for the present user take it from RequireUser, await the database
 * and call RequireStill before they change any state. Google credentials stand for folder accounts
 * and are resolved by LocalCloudAccounts.Check; other providers go to the identity methods.
 */
using System.Security.Cryptography;

namespace Services;

/// <summary>Signs in with the accounts of the cloud folder. Who is signed in stays so across restarts, also without the folder.</summary>
sealed partial class LocalCloudAuthentication : ICloudAuthentication
{
    /// <summary>
    /// Maps a token to its user's id, in memory. A user can have several, since a forced refresh
    /// adds one beside the earlier ones.
    /// </summary>
    readonly Dictionary<string, string> idTokens = [];

    public event Action? StateChanged;

    public CloudUser? CurrentUser { get; private set; } = ReadUser();

    static CloudDevice Device => LocalCloud.Current.Device;

    static LocalCloudAccounts Accounts => Runtime.Current.Part<LocalCloudAccounts>();

    public async Task<CloudUser> SignInAnonymouslyAsync()
    {
        // The user of the last start is still signed in if the device's file couldn't be read until now.
        if (!Device.TryRead())
            throw new CloudAuthException(CloudAuthError.NetworkRequestFailed, "Another program holds the file of the accounts.");

        // Going on here would replace the remembered user with a new guest. If somebody is signed
        // in already, the call passes this point and does make a new guest.
        if (CurrentUser is null && Device.UserId is { } known)
            return Become(known, []);

        // A guest leaves no record in the folder before the first document.
        await LocalCloudAccounts.Run(static _ => true, makesFile: false);
        // Reached when the empty work above has shown that the folder can be used; if that throws,
        // no guest is made.
        return Become(NewUserId(), []);
    }

    public async Task<CloudUser> SignInAsync(CloudCredential credential)
    {
        if (credential.ProviderId != CloudProviders.Google)
            return await SignInWithIdentity(credential);

        var id = Accounts.Check(credential);
        var known = LocalCloudAccounts.Known(id);
        var newUser = NewUserId();
        var account = await LocalCloudAccounts.Run(database =>
        {
            var account = LocalCloudAccounts.Find(database, id, known);
            // An empty user id marks an account that belongs to nobody yet. The first sign-in
            // gives it the id drawn above, in the same transaction as the look-up; later sign-ins
            // keep the stored id and newUser is dropped.
            if (account.UserId is "")
            {
                account.UserId = newUser;
                database.Do("UPDATE accounts SET user = $2 WHERE id = $1", id, newUser);
            }

            return account;
        });
        return Become(account.UserId, [account]);
    }

    public async Task<CloudUser> LinkAsync(CloudCredential credential)
    {
        if (credential.ProviderId != CloudProviders.Google)
            return await LinkIdentity(credential);

        var user = RequireUser();
        var id = Accounts.Check(credential);
        // An identity's UserId is the account's id here, not the id of the signed-in user. Linking
        // the same account again passes, a second account is refused, and a guest without
        // identities passes.
        if (user.Identities.Any(identity => identity.ProviderId == CloudProviders.Google) && user.Identities.All(identity => identity.UserId != id))
            throw new CloudAuthException(CloudAuthError.ProviderAlreadyLinked, "The user has an account already.");

        var known = LocalCloudAccounts.Known(id);
        var account = await LocalCloudAccounts.Run(database =>
        {
            var account = LocalCloudAccounts.Find(database, id, known);
            // An account that is free or already this user's can be linked. For another user's
            // account, the exception carries the credential along.
            if (account.UserId is not "" && account.UserId != user.Id)
                throw new CloudAuthException(CloudAuthError.CredentialAlreadyInUse, "The account belongs to another user.", credential);

            account.UserId = user.Id;
            database.Do("UPDATE accounts SET user = $2 WHERE id = $1", id, user.Id);
            return account;
        });
        // The link is stored by now. If the user has changed during the await, this throws and
        // leaves the device's state as it is.
        RequireStill(user);
        return Become(user.Id, [account]);
    }

    public async Task ReauthenticateAsync(CloudCredential credential)
    {
        if (credential.ProviderId != CloudProviders.Google)
        {
            await ReauthenticateIdentity(credential);
            return;
        }

        var user = RequireUser();
        var id = Accounts.Check(credential);
        var known = LocalCloudAccounts.Known(id);
        // Find restores a missing row from the device's copy, so this also works after the
        // database was lost.
        var account = await LocalCloudAccounts.Run(database => LocalCloudAccounts.Find(database, id, known));
        if (account.UserId != user.Id)
            throw new CloudAuthException(CloudAuthError.InvalidCredential, "The account belongs to another user.");
    }

    public async Task<CloudUser> ReloadAsync()
    {
        var user = RequireUser();
        var known = Device.Accounts.Where(account => account.UserId == user.Id).ToList();
        var accounts = await LocalCloudAccounts.Run(database =>
        {
            // Puts back the rows that the database lacks. If the user was deleted, Find throws
            // UserNotFound for a missing row and the reload ends. The query below also returns
            // accounts that were linked on other computers.
            foreach (var account in known)
                LocalCloudAccounts.Find(database, account.Id, account);

            return LocalCloudAccounts.Read(database, "SELECT id, name, password, user FROM accounts WHERE user = $1", user.Id);
        }, makesFile: false);
        RequireStill(user);
        return Become(user.Id, accounts);
    }

    public async Task<string> GetIdTokenAsync(bool forceRefresh)
    {
        var user = RequireUser();
        // If no token matches, FirstOrDefault gives an empty pair whose Key is null, and the
        // pattern fails.
        if (!forceRefresh && idTokens.FirstOrDefault(token => token.Value == user.Id).Key is { } existing)
            return existing;

        // A new token needs a database that can be opened, while the reuse above works without the
        // folder.
        await LocalCloudAccounts.Run(static _ => true, makesFile: false);
        RequireStill(user);
        var token = RandomNumberGenerator.GetHexString(64, lowercase: true);
        idTokens[token] = user.Id;
        return token;
    }

    public void SignOut() => Change(null, []);

    /// <summary>The user that a token of <see cref="GetIdTokenAsync"/> proves; null for an unknown one.</summary>
    internal string? UserOf(string idToken) => idTokens.GetValueOrDefault(idToken);

    static CloudUser? ReadUser()
    {
        if (Device.UserId is not { } id)
            return null;

        var identities = Device.Accounts.Where(account => account.UserId == id)
            .Select(static account => new CloudIdentity(CloudProviders.Google, account.Id) { Name = account.Name })
            .Concat(CloudIdentities.Of(id)).ToArray();
        // The flag is true for a user without identities, such as a guest.
        return new(id, identities.Length == 0, identities);
    }

    static string NewUserId() => Guid.NewGuid().ToString("N");

    CloudUser RequireUser() => CurrentUser ?? throw new CloudAuthException(CloudAuthError.UserNotFound, "Nobody is signed in.");

    /// <summary>Somebody else may have signed in while the folder was read.</summary>
    void RequireStill(CloudUser user)
    {
        // Compares ids and not objects, because Change builds a new CurrentUser even when the same
        // user stays, as in a reload.
        if (Device.UserId != user.Id)
            throw new CloudAuthException(CloudAuthError.InvalidUserToken, "The user has signed out.");
    }

    CloudUser Become(string userId, IReadOnlyList<StoredAccount> accounts)
    {
        Change(userId, accounts);
        return CurrentUser!;
    }

    void Change(string? userId, IReadOnlyList<StoredAccount> accounts)
    {
        // Has to be read before SetUser replaces it.
        var before = Device.UserId;
        Device.SetUser(userId, accounts);
        CurrentUser = ReadUser();
        // Raised last, so that listeners already see the new CurrentUser. Linking or reloading
        // keeps the id and raises nothing.
        if (userId != before)
            StateChanged?.Invoke();
    }
}
