/*
 * Keeps identities in two places: a table in the cloud folder's database, which decides whom a
 * credential signs in, and a list in this device's preferences, which Of and Remember use without
 * opening the database. IdOf comes first: it turns a credential into an id, which the caller then
 * passes to SignIn, Link or Add together with the same credential. These check passwords and
 * ownership and report refusals as CloudAuthExceptions. The database methods work on the caller's
 * connection and begin no transaction themselves.
 */
using Microsoft.Data.Sqlite;
using Newtonsoft.Json;

namespace Services;

/// <summary>
/// The identities that no player sees in the sign-in sheet: e-mail accounts that the program makes for itself, and social logins.
/// </summary>
static class CloudIdentities
{
    const string DeviceKey = "CloudIdentities";
    const int ShortestPassword = 6;

    /// <summary>Only the folders in which such an identity was used have it.</summary>
    public const string Table =
        "CREATE TABLE identities (provider TEXT NOT NULL, id TEXT NOT NULL, password TEXT NOT NULL, user TEXT NOT NULL, PRIMARY KEY (provider, id)) WITHOUT ROWID";

    /// <summary>Those of all users who were signed in on this device.</summary>
    static List<DeviceIdentity> OnDevice
    {
        get
        {
            // Unreadable text counts as an empty list, so callers needn't handle it. The next
            // Remember then writes a new list over it.
            try
            {
                return Json.Read<List<DeviceIdentity>>(Preferences.GetText(DeviceKey)) ?? [];
            }
            catch (JsonException error)
            {
                Log.Error("The cloud identities used on this device are damaged", error);
                return [];
            }
        }
    }

    public static IEnumerable<CloudIdentity> Of(string userId) =>
        OnDevice.Where(identity => identity.UserId == userId).Select(static identity => new CloudIdentity(identity.Provider, identity.Id) { Name = identity.Id });

    /// <summary>Remembers on this device which identities a user has.</summary>
    public static void Remember(string userId, IEnumerable<CloudIdentity> identities)
    {
        // The given identities replace the user's whole entry, so one that is left out is
        // forgotten, and an empty sequence removes the user from the list. Entries of other users
        // are written back as they were.
        var others = OnDevice.Where(identity => identity.UserId != userId);
        var own = identities.Select(identity => new DeviceIdentity { Provider = identity.ProviderId, Id = identity.UserId, UserId = userId });
        Preferences.SetText(DeviceKey, Json.Write(others.Concat(own).ToList()));
    }

    /// <summary>The identity that a credential names. Its password is checked later.</summary>
    public static string IdOf(CloudCredential credential) => credential switch
    {
        { ProviderId: CloudProviders.Email, Token: var address } => address.IndexOf('@', StringComparison.Ordinal) > 0
            ? address.ToLowerInvariant()
            : throw new CloudAuthException(CloudAuthError.InvalidEmail, "This is no e-mail address."),
        { ProviderId: CloudProviders.Facebook } when ISocialPlatform.Current.UserOf(credential.Token) is { } id => id,
        _ => throw new CloudAuthException(CloudAuthError.InvalidCredential, "The credential isn't valid or has expired."),
    };

    /// <summary>The user whom the credential signs in.</summary>
    /// <param name="newUser">Gets a social login that nobody has used.</param>
    public static string SignIn(SqliteConnection database, CloudCredential credential, string id, string? newUser)
    {
        if (Find(database, credential.ProviderId, id) is { } found)
        {
            // A social login needs no check here, because IdOf got its id by giving the token to
            // the platform.
            return credential.ProviderId != CloudProviders.Email || IsProven(credential, found.Password)
                ? found.User
                : throw new CloudAuthException(CloudAuthError.WrongPassword, "The password is wrong.");
        }

        // Signing in never makes an e-mail account, even if newUser is given; that takes a call of
        // Add or Link. With newUser null, an unknown social login is refused too.
        if (newUser is null || credential.ProviderId == CloudProviders.Email)
            throw new CloudAuthException(CloudAuthError.UserNotFound, "The account doesn't exist.");

        Add(database, credential, id, newUser);
        return newUser;
    }

    /// <summary>Gives the identity to the user. Repeating it changes nothing.</summary>
    public static void Link(SqliteConnection database, CloudCredential credential, string id, string userId)
    {
        // If the user already has the identity, SignIn runs only for its password check, so a
        // wrong e-mail password still throws. Otherwise Add refuses an identity that another user
        // has.
        if (Find(database, credential.ProviderId, id)?.User == userId)
            SignIn(database, credential, id, newUser: null);
        else
            Add(database, credential, id, userId);
    }

    /// <summary>Gives an identity that nobody has to a user.</summary>
    public static void Add(SqliteConnection database, CloudCredential credential, string id, string userId)
    {
        var isEmail = credential.ProviderId == CloudProviders.Email;
        // This must come before the INSERT: a repeated primary key would raise SQLITE_CONSTRAINT,
        // which CloudFile treats as possible damage to the file.
        if (Find(database, credential.ProviderId, id) is not null)
        {
            throw isEmail
                ? new CloudAuthException(CloudAuthError.EmailAlreadyInUse, "There is an account of that address.")
                : new CloudAuthException(CloudAuthError.CredentialAlreadyInUse, "The login belongs to another user.", credential);
        }

        // A missing password counts as length 0, so what passes is never null when it is hashed
        // below. Five characters are refused, six are accepted.
        if (isEmail && (credential.Password ?? "").Length < ShortestPassword)
            throw new CloudAuthException(CloudAuthError.WeakPassword, "The password is too short.");

        database.Do(
            "INSERT INTO identities (provider, id, password, user) VALUES ($1, $2, $3, $4)",
            credential.ProviderId, id, isEmail ? PasswordHash.OfRandom(credential.Password!) : "", userId);
    }

    public static List<CloudIdentity> Read(SqliteConnection database, string userId)
    {
        MakeTable(database);
        return database.List(
            static row => new CloudIdentity(row.GetString(0), row.GetString(1)) { Name = row.GetString(1) }, "SELECT provider, id FROM identities WHERE user = $1", userId);
    }

    /// <returns>False if the user has no identity of that provider.</returns>
    public static bool Remove(SqliteConnection database, string provider, string userId)
    {
        // The key is provider and id, so a user can have two e-mail addresses; both rows go in one
        // call.
        MakeTable(database);
        return database.Do("DELETE FROM identities WHERE provider = $1 AND user = $2", provider, userId) > 0;
    }

    public static void RemoveAll(SqliteConnection database, string userId)
    {
        MakeTable(database);
        database.Do("DELETE FROM identities WHERE user = $1", userId);
    }

    /// <summary>
    /// Runs before each query here, because a SELECT on a missing table fails with SQLITE_ERROR,
    /// which CloudFile also treats as possible damage. CloudFile.CheckTables recognises the table
    /// by its exact statement, so a changed Table text would make it reject folders that have the
    /// old one.
    /// </summary>
    static void MakeTable(SqliteConnection database)
    {
        if (database.Ask("SELECT 1 FROM sqlite_schema WHERE name = 'identities'") is null)
            database.Do(Table);
    }

    /// <summary>
    /// An empty or missing password fails without being compared with the hash.
    /// </summary>
    static bool IsProven(CloudCredential credential, string stored) => credential.Password is { Length: > 0 } password && PasswordHash.Matches(password, stored);

    /// <summary>
    /// The primary key allows one row at most, so the list pattern matches exactly when the
    /// identity exists.
    /// </summary>
    static (string Password, string User)? Find(SqliteConnection database, string provider, string id)
    {
        MakeTable(database);
        return database.List(
            static row => (row.GetString(0), row.GetString(1)), "SELECT password, user FROM identities WHERE provider = $1 AND id = $2", provider, id) is [var found]
            ? found
            : null;
    }

    /// <summary>
    /// Has no password, so the list can show what a user had linked but can't prove it.
    /// </summary>
    sealed class DeviceIdentity
    {
        public string Provider = "";
        public string Id = "";
        public string UserId = "";
    }
}
