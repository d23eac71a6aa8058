/*
 * Runs the account coordinator on one simulated device, with its own folder, an in-memory account
 * service and a fake of the game's progress. The constructor prepares the folder and calls Start,
 * which builds a new fence, store and coordinator over the same files, so a second Start acts as a
 * restart. Folder, Service and IsLocalRecovery outlive a restart; Game, Fence, Store and Accounts
 * are replaced, so tests must read them again afterwards. The account actions return tasks, which
 * Finish completes by advancing the headless game.
 */
using System.Diagnostics.CodeAnalysis;
using Quenmarsh.SaveLoadManager;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud.Accounts;

/// <summary>The accounts of one device, without the rest of the game.</summary>
sealed class AccountDevice : IDisposable
{
    /// <summary>
    /// Supplies the temporary folder and the clock that Finish and Advance move.
    /// </summary>
    readonly HeadlessGame game;
    readonly SaveFileOperations? files;

    /// <param name="earlier">The account files of an earlier run, which are copied.</param>
    /// <param name="files">Makes the disk for the folder of the account files.</param>
    public AccountDevice(Func<string, SaveFileOperations>? files = null, string? earlier = null, FakeAccounts? service = null)
    {
        game = Stage.Play();
        Folder = Path.Combine(game.Host.Folder, "VellacorAccounts");
        if (earlier is not null || files is not null)
            Directory.CreateDirectory(Folder);

        // The copies must be in the folder before Start, because the store is opened over it
        // there. Copying leaves the earlier run's files untouched, so several devices can begin
        // from the same state.
        foreach (var file in earlier is null ? [] : Directory.GetFiles(earlier))
            File.Copy(file, Path.Combine(Folder, Path.GetFileName(file)));

        (this.files, Service) = (files?.Invoke(Folder), service ?? new());
        Start();
    }

    public string Folder { get; }

    public FakeAccounts Service { get; }

    public FakeProgress Game { get; private set; } = null!;

    public AccountSyncFence Fence { get; private set; } = null!;

    public AccountBindingStore Store { get; private set; } = null!;

    public AccountCoordinator Accounts { get; private set; } = null!;

    public bool IsLocalRecovery { get; set; }

    public string? Owner => Store.Binding.OwnerUserId;

    public void Dispose()
    {
        Accounts.Dispose();
        game.Dispose();
    }

    /// <summary>Starts the program again. Who is signed in stays.</summary>
    [MemberNotNull(nameof(Game), nameof(Fence), nameof(Store), nameof(Accounts))]
    public void Start()
    {
        // Null only when the constructor calls; on a restart the old coordinator is disposed
        // before another one takes over its folder.
        Accounts?.Dispose();
        (Game, Fence, Store) = (new(), new(Time.Provider), new(Folder, files));
        // The recovery flag is passed as a function, so a test can change IsLocalRecovery without
        // a restart. The random id differs at each start.
        Accounts = new(Service, Store, Fence, Game, $"{Guid.NewGuid():N}", () => IsLocalRecovery);
    }

    public AccountActionResult Link() => Finish(Accounts.Link(CloudProviders.Google, consent: true, CancellationToken.None));

    public AccountActionResult SignIn() => Finish(Accounts.SignIn(CloudProviders.Google, consent: true, CancellationToken.None));

    public AccountActionResult SignOut() => Finish(Accounts.SignOut(consent: true, CancellationToken.None));

    public void Advance(float seconds) => game.Advance(seconds);

    public T Finish<T>(Task<T> action)
    {
        Assert.True(game.AdvanceUntil(() => action.IsCompleted), "The action never ends.");
        return action.GetAwaiter().GetResult();
    }

    /// <summary>Restarts into the restore, which installs the chosen progress for the signed-in account. False if that isn't permitted.</summary>
    public bool Restore(ProgressSnapshot selected)
    {
        Start();
        Game.StartupId = "startup";
        Fence.Block();
        // Read before the restore begins and confirmed with later, so a pending binding counts as
        // a switch of account whatever the restore does to the phase.
        var isSwitch = Store.Binding.Phase == AccountBinding.Pending;
        if (Accounts.BeginRestoreOnStartup(selected, "restored", "startup") is not { } token)
            return false;

        // Taken before the confirmation, then compared byte for byte with binding.json, which
        // proves that the confirmation writes exactly the binding announced for this token.
        var image = Accounts.AcceptedBindingImage(token);
        Game.Installed = (token.TargetSession.UserId, "restored");
        Assert.True(Accounts.ConfirmStartup(token, isSwitch));
        Assert.Equal(image, File.ReadAllBytes(Path.Combine(Folder, "binding.json")));
        return true;
    }
}
