/*
 * Gets the access token of the social platform for the cloud sign-in. Login starts the platform if
 * needed, opens its login only when nobody is logged in there, and Logout ends that session
 * without touching the cloud's user.
 */
namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>The login at the social platform itself.</summary>
static class FacebookLogin
{
    const string Permission = "public_profile";

    /// <summary>The access token; null if the player has cancelled.</summary>
    public static async Task<string?> Login()
    {
        var platform = ISocialPlatform.Current;
        if (!platform.IsInitialized)
            platform.Initialize(platform.ActivateApp);

        if (!platform.IsLoggedIn)
        {
            // The callback brings no result, so it only ends the wait; IsLoggedIn tells afterwards
            // whether the player went through with it.
            var completed = new TaskCompletionSource();
            platform.LogIn([Permission], () => completed.TrySetResult());
            await completed.Task;
        }

        return platform.IsLoggedIn ? platform.AccessToken : null;
    }

    public static void Logout()
    {
        if (!ISocialPlatform.Current.IsLoggedIn)
            return;

        ISocialPlatform.Current.LogOut();
        StorageLog.Info("Logged out from Facebook SDK.");
    }
}
