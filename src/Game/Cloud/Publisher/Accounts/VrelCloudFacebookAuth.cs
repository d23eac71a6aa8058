/*
 * Turns the access token from FacebookLogin into a cloud credential and uses it in one of two
 * ways. With nobody signed in, it signs in directly; otherwise it links the login to the current
 * user, and if the login belongs to another user, CloudUserConflictResolver merges the two. Saving
 * to the cloud is held back while linking runs. The result is the id of the user who is signed in,
 * or null.
 */
namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>Links the player's social login to the user who is signed in, or signs in with it.</summary>
static class VrelCloudFacebookAuth
{
    const string ProviderId = CloudProviders.Facebook;

    public static async Task<string?> SignInAsync()
    {
        if (await FacebookLogin.Login() is not { Length: > 0 } accessToken)
        {
            StorageLog.Warn("Facebook login failed.");
            return null;
        }

        var credential = new CloudCredential(ProviderId, accessToken);
        if (ICloudAuthentication.Current.CurrentUser is not { } user)
            return await SignIn(credential);

        // AllAuthProviders gives its ids in lower case and the comparison is exact, so ProviderId
        // has to be in lower case too.
        if (VrelAuthManager.AllAuthProviders.Contains(ProviderId))
        {
            StorageLog.Info("Social provider is already linked. Returning current user.");
            return user.Id;
        }

        // Linking may merge two users, and sign in as the other one for a while.
        var storage = RemoteStorage.InternalStorage;
        // While this is false, Save still writes on the device but returns false without calling
        // the cloud. It stays false if a merge stops with the other user signed in, for example
        // when the player's id can't be had for the way back; otherwise the next save could write
        // to that user's document.
        storage?.IsDataReady = false;
        try
        {
            return await LinkIfAlreadySignedIn(user, credential);
        }
        finally
        {
            // If nobody is signed in, the next save signs the same user in again.
            if (VrelAuthManager.CurrentUserId is not { } current || current == user.Id)
                storage?.IsDataReady = true;
        }
    }

    public static void LogProviderNotEnabled(string provider) => StorageLog.Fail(
        $"""
        The '{provider}' sign-in provider is not enabled for this project.
        1. Open the sign-in methods in the console of the authentication service.
        2. Enable the provider.
        3. Check that the configuration files are those of the same project.
        4. Build and start again.
        """);

    static async Task<string?> SignIn(CloudCredential credential)
    {
        try
        {
            return (await ICloudAuthentication.Current.SignInAsync(credential)).Id;
        }
        catch (CloudAuthException error)
        {
            if (error.Error == CloudAuthError.OperationNotAllowed)
                LogProviderNotEnabled(ProviderId);
            else
                StorageLog.Fail($"SignInWithCredentialAsync failed: {error.Message}");

            return null;
        }
    }

    /// <summary>
    /// Returns the id of the user after linking or merging, or null if the login isn't linked. An
    /// anonymous user is refused before the cloud is asked.
    /// </summary>
    static async Task<string?> LinkIfAlreadySignedIn(CloudUser user, CloudCredential credential)
    {
        if (user.IsAnonymous)
        {
            StorageLog.Warn("No active user session found for linking.");
            return null;
        }

        try
        {
            var linked = await ICloudAuthentication.Current.LinkAsync(credential);
            StorageLog.Info($"Successfully linked provider {ProviderId}");
            return linked.Id;
        }
        catch (CloudAuthException error)
        {
            StorageLog.Info($"{error.Error}: {error.Message}");
            return await HandleCloudAuthError(error.Error, credential);
        }
    }

    /// <summary>
    /// Chooses by the error of the failed link whether it counts as success, calls for a merge, or
    /// ends the attempt with null.
    /// </summary>
    static async Task<string?> HandleCloudAuthError(CloudAuthError error, CloudCredential credential)
    {
        switch (error)
        {
            // The current user has a login of this provider already, so the goal is reached.
            case CloudAuthError.ProviderAlreadyLinked:
                return VrelAuthManager.CurrentUserId;
            case CloudAuthError.AccountExistsWithDifferentCredentials or CloudAuthError.EmailAlreadyInUse or CloudAuthError.CredentialAlreadyInUse:
                StorageLog.Warn($"{error} — starting merge flow for {ProviderId}.");
                // A successful merge ends with the first user signed in again, so CurrentUserId is
                // the same id as before. After a failed one the data on this device may be merged
                // already, for instance when only the push or the relinking failed.
                if (await CloudUserConflictResolver.MergeUsersAndRelink(RemoteStorage.InternalStorage, ProviderId, credential))
                    return VrelAuthManager.CurrentUserId;

                StorageLog.Fail($"Merge flow failed for {ProviderId}.");
                return null;
            // Nothing is retried here; the null reaches the button, which logs the failure and can
            // be pressed again.
            case CloudAuthError.RequiresRecentLogin:
                StorageLog.Info($"Reauthentication required before linking {ProviderId}.");
                return null;
            case CloudAuthError.OperationNotAllowed:
                LogProviderNotEnabled(ProviderId);
                return null;
            default:
                StorageLog.Warn($"{ProviderId} can't be linked ({error}).");
                return null;
        }
    }
}
