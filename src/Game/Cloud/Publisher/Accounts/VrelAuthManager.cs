using Quenmarsh.Vellacor.Endless.CloudSave;

namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>
/// Signs the module's users in and out. The game's own account layer sees the same user. Failures are logged; the answer is null or false
/// then.
/// </summary>
public static class VrelAuthManager
{
    public static event Action? OnUserAuthenticated;

    public static string? CurrentUserId => ICloudAuthentication.Current.CurrentUser?.Id;

    public static IReadOnlyList<string> AllAuthProviders =>
        ICloudAuthentication.Current.CurrentUser?.Identities.Select(static identity => identity.ProviderId.ToLowerInvariant()).ToArray() ?? [];

    /// <summary>The user who is signed in; otherwise signs in with this installation's own account.</summary>
    /// <exception cref="OperationCanceledException">Account work is paused.</exception>
    public static async Task<string?> EnsureCurrentAccountAsync()
    {
        var fence = AccountSyncFence.Shared;
        var (current, epoch) = (CurrentUserId, fence.Epoch);
        if (!fence.CanUse(current))
            return null;

        if (current is not null)
            return current;

        var userId = await fence.Run(null, AuthSignInWithEmailPassword);
        return userId is not null && userId == CurrentUserId && fence.IsCurrent(userId, epoch) ? userId : null;
    }

    public static Task<string?> AuthSignInWithEmailPassword() => SignIn(VrelCloudEmailAuth.SignInAsync, "Email/password");

    public static Task<string?> AuthSignInWithFacebook() => SignIn(VrelCloudFacebookAuth.SignInAsync, "Facebook");

    /// <param name="signOutFromAuthService">Also signs the cloud's user out.</param>
    public static void AuthSignOutFromFacebook(bool signOutFromAuthService)
    {
        FacebookLogin.Logout();
        if (!signOutFromAuthService)
            return;

        ICloudAuthentication.Current.SignOut();
        RemoteStorageAnalytics.ClearPersistedUid();
        StorageLog.Info("User logged out successfully.");
    }

    static async Task<string?> SignIn(Func<Task<string?>> signIn, string name)
    {
        try
        {
            var userId = await signIn();
            if (userId is not null)
                OnUserAuthenticated?.Invoke();

            return userId;
        }
        catch (Exception error)
        {
            StorageLog.Fail($"{name} sign-in failed: {error.Message}");
            return null;
        }
    }
}
