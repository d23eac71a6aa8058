/*
 * Gives each device a folder of its own under one temporary directory, next to the cloud folder
 * they share, and runs a headless game on one of them. Use disposes the running game before it
 * starts the next, and Accounts and Authentication ask for the current service each time, so they
 * follow the device in use. Finish makes asynchronous calls usable in plain tests by advancing the
 * game until they end.
 */
using Services;

namespace Game.Tests.Cloud.Service;

/// <summary>Several devices that share one cloud folder. One of them runs at a time.</summary>
sealed class CloudComputers : IDisposable
{
    readonly DirectoryInfo root = Directory.CreateTempSubdirectory("vellacor-cloud");
    HeadlessGame? game;

    public CloudComputers() => Use("first");

    public string CloudFolder => Path.Combine(root.FullName, "shared");

    public string Database => Path.Combine(CloudFolder, "vellacor-cloud.db");

    public string DataFolder => game!.Host.Folder;

    public ICloudAccounts Accounts => ICloudAccounts.Current;

    public ICloudAuthentication Authentication => ICloudAuthentication.Current;

    public string? UserId => Authentication.CurrentUser?.Id;

    /// <param name="isFolderGiven">Without, the device uses the folder it has used before, or its own.</param>
    public void Use(string device, bool isFolderGiven = true)
    {
        // Using the same name again is a restart: CreateDirectory leaves an existing folder and
        // its files as they are.
        game?.Dispose();
        game = Stage.Play(null, new HeadlessHost
        {
            Folder = Directory.CreateDirectory(Path.Combine(root.FullName, device)).FullName, CloudFolder = isFolderGiven ? CloudFolder : null,
        });
    }

    public void Advance(float seconds) => game!.Advance(seconds);

    public T Finish<T>(Task<T> call)
    {
        Assert.True(game!.AdvanceUntil(() => call.IsCompleted, 60), "The call never ends.");
        // GetResult rethrows the call's own exception instead of an AggregateException, and
        // ErrorOf relies on that.
        return call.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Wrapped into a task with a result, so that one loop serves both kinds of calls.
    /// </summary>
    public void Finish(Task call) => Finish(Answer(call));

    public CloudUser SignIn(string name, string password = "")
    {
        var account = Finish(Accounts.ListAsync()).Accounts.Single(account => account.Name == name);
        return Finish(Authentication.SignInAsync(Finish(Accounts.ProveAsync(account.Id, password))));
    }

    /// <summary>A guest who makes an account and links it.</summary>
    public CloudUser Register(string name, string password = "")
    {
        // Linking needs a signed-in user, so the guest comes before the account.
        Finish(Authentication.SignInAnonymouslyAsync());
        return Finish(Authentication.LinkAsync(Finish(Accounts.CreateAsync(name, password))));
    }

    /// <summary>
    /// The call starts inside the lambda, so an exception thrown before it returns a task is caught
    /// as well.
    /// </summary>
    public CloudAuthError ErrorOf(Func<Task> call) => Assert.Throws<CloudAuthException>(() => Finish(call())).Error;

    public void Dispose()
    {
        // The game ends before its folders are deleted, as it may still hold files in them.
        game?.Dispose();
        root.Delete(recursive: true);
    }

    static async Task<bool> Answer(Task call)
    {
        await call;
        return true;
    }
}
