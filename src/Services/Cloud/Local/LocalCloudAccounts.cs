/*
 * Keeps named accounts with password hashes in the accounts table of the shared database, and
 * turns a name and password into a short-lived credential. CreateAsync and ProveAsync end in
 * MakeCredential, which files a random token in memory; Check later turns that token back into an
 * account id for the code that signs users in. The device's own list of accounts backs the table
 * up: Known takes a record from it before the database work starts, and Find, inside the work,
 * inserts it again if its row is missing. Run turns database errors into sign-in errors, while
 * ListAsync catches them itself and still returns a list.
 */
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Services;

/// <summary>The accounts in the cloud folder's database.</summary>
sealed class LocalCloudAccounts : ICloudAccounts
{
    static readonly TimeSpan credentialsLast = TimeSpan.FromHours(1);

    /// <summary>
    /// Maps a token to the account it proves and to the Time.Real second at which it lapses. It is
    /// held in memory, so a credential doesn't outlive this object.
    /// </summary>
    readonly Dictionary<string, (string AccountId, double Until)> credentials = [];

    public string Folder => Device.Folder;

    public bool IsFolderChosen => Device.IsFolderChosen;

    static CloudDevice Device => LocalCloud.Current.Device;

    public async Task<CloudAccountList> ListAsync()
    {
        var (stored, isOpen) = (new List<StoredAccount>(), true);
        try
        {
            // Gathered here and not in the lambda, because the lambda runs on a worker.
            var used = Device.Accounts.Select(static account => account.UserId).Distinct().ToList();
            (stored, var deleted) = await LocalCloud.Current.Run(database =>
                (Read(database, "SELECT id, name, password, user FROM accounts"), used.FindAll(userId => CloudDeletions.IsDeleted(database, userId))));
            deleted.ForEach(Device.Forget);
        }
        catch (CloudDatabaseException error)
        {
            Log.Warning($"The cloud accounts can't be listed: {error.Message} {error.InnerException?.Message}");
            isOpen = false;
        }

        // DistinctBy keeps the first of each id, so a stored row wins over the device's copy of
        // the same account. If the database couldn't be read, stored is still empty and the
        // device's accounts make up the whole list.
        var all = stored.Concat(Device.Accounts).DistinctBy(static account => account.Id);
        return new([.. all.Select(static account => new CloudAccount(account.Id, account.Name, account.Password is not "", account.UserId)).OrderBy(static account => account.Name, StringComparer.CurrentCultureIgnoreCase)], isOpen);
    }

    public async Task<CloudCredential> CreateAsync(string name, string password)
    {
        // Trimmed before the checks: a name of blanks ends with length 0 and is refused.
        name = name.Trim();
        if (name.Length is 0 or > ICloudAccounts.LongestName || name.Any(char.IsControl))
            throw new CloudAuthException(CloudAuthError.InvalidEmail, "The account's name can't be used.");

        // Refuses a name from the device's list without opening the database. This also covers an
        // account whose row the database has lost.
        if (Device.Accounts.Any(account => IsSame(account.Name, name)))
            throw NameInUse();

        var account = new StoredAccount { Id = Guid.NewGuid().ToString("N"), Name = name };
        await Run(database =>
        {
            // Checked again in the transaction that inserts, since another computer may have taken
            // the name without this device knowing.
            if (Read(database, "SELECT id, name, password, user FROM accounts").Exists(other => IsSame(other.Name, name)))
                throw NameInUse();

            account.Password = PasswordHash.Of(password);
            Add(database, account);
            return true;
        });
        return MakeCredential(account.Id);
    }

    public async Task<CloudCredential> ProveAsync(string accountId, string password)
    {
        var known = Known(accountId);
        // A wrong password comes back as false and is thrown after the work has ended. An account
        // that can't be found throws UserNotFound from within Find.
        var isProven = await Run(database => PasswordHash.Matches(password, Find(database, accountId, known).Password));
        return isProven ? MakeCredential(accountId) : throw new CloudAuthException(CloudAuthError.WrongPassword, "The password is wrong.");
    }

    public async Task UseFolderAsync(string folder)
    {
        folder = Path.GetFullPath(folder);
        // Opens the database in the new folder with work that does nothing. If that fails, the
        // exception leaves before UseFolder, and the device keeps its present folder.
        await Run(() => LocalCloud.Current.RunIn(folder, static _ => true, makesFile: true));
        Device.UseFolder(folder);
    }

    public void Forget(string userId) => Device.Forget(userId);

    /// <summary>The account that a credential proves.</summary>
    internal string Check(CloudCredential credential) =>
        credential.ProviderId == CloudProviders.Google && credentials.TryGetValue(credential.Token, out var proof) && Time.Real < proof.Until
            ? proof.AccountId
            : throw new CloudAuthException(CloudAuthError.InvalidCredential, "The credential isn't valid or has expired.");

    internal static StoredAccount? Known(string accountId) => Device.Accounts.FirstOrDefault(account => account.Id == accountId);

    /// <summary>The account's record. One that is only known on this device is made again, unless it was deleted.</summary>
    internal static StoredAccount Find(SqliteConnection database, string accountId, StoredAccount? known)
    {
        // The pattern matches exactly one row. No row leads on to the device's copy.
        if (Read(database, "SELECT id, name, password, user FROM accounts WHERE id = $1", accountId) is [var found])
            return found;

        if (known is null || CloudDeletions.IsDeleted(database, known.UserId))
            throw new CloudAuthException(CloudAuthError.UserNotFound, "The account doesn't exist.");

        Add(database, known);
        // A copy, because callers such as SignInAsync set UserId on the result, and known may be
        // the very record in the device's list.
        return known with { };
    }

    /// <summary>
    /// Columns are read by position, so a query must select id, name, password and user in this
    /// order.
    /// </summary>
    internal static List<StoredAccount> Read(SqliteConnection database, string query, params ReadOnlySpan<object> values) => database.List(
        static row => new StoredAccount { Id = row.GetString(0), Name = row.GetString(1), Password = row.GetString(2), UserId = row.GetString(3) },
        query, values);

    /// <param name="makesFile">True for what the player asks for; see <see cref="CloudDevice.CanMakeDatabase"/>.</param>
    internal static Task<T> Run<T>(Func<SqliteConnection, T> work, bool makesFile = true) => Run(() => LocalCloud.Current.Run(work, makesFile));

    /// <summary>
    /// PermissionDenied becomes OperationNotAllowed, and other database errors become
    /// NetworkRequestFailed. A CloudAuthException from the work passes through unchanged. The call
    /// is awaited inside the try, as a failure of the returned task would otherwise escape the
    /// catch.
    /// </summary>
    static async Task<T> Run<T>(Func<Task<T>> call)
    {
        try
        {
            return await call();
        }
        catch (CloudDatabaseException error)
        {
            Log.Warning($"The cloud accounts can't be reached: {error.Message} {error.InnerException?.Message}");
            throw new CloudAuthException(
                error.Error == CloudDatabaseError.PermissionDenied ? CloudAuthError.OperationNotAllowed : CloudAuthError.NetworkRequestFailed, error.Message);
        }
    }

    static void Add(SqliteConnection database, StoredAccount account) => database.Do(
        "INSERT INTO accounts (id, name, password, user) VALUES ($1, $2, $3, $4)", account.Id, account.Name, account.Password, account.UserId);

    static bool IsSame(string name, string other) => string.Equals(name, other, StringComparison.CurrentCultureIgnoreCase);

    static CloudAuthException NameInUse() => new(CloudAuthError.EmailAlreadyInUse, "There is an account of that name.");

    CloudCredential MakeCredential(string accountId)
    {
        var token = RandomNumberGenerator.GetHexString(64, lowercase: true);
        // Valid for 3600 seconds from now. A further credential for the same account gets its own
        // entry and leaves earlier ones as they are.
        credentials[token] = (accountId, Time.Real + credentialsLast.TotalSeconds);
        return new(CloudProviders.Google, token);
    }
}
