/*
 * Signs in with the credential that EmailGenerationUtil derives for this installation, and makes
 * the account when signing in fails for a reason other than the network. Expected failures come
 * back from Try as error codes, which decide the next step. The result is the user's id, or null.
 */
namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>Signs in with this installation's own account, which is made at the first time.</summary>
static class VrelCloudEmailAuth
{
    public static async Task<string?> SignInAsync()
    {
        if (await EmailGenerationUtil.GenerateCredentialsFromCurrentDeviceAsync() is not { } credential)
            return null;

        var authentication = ICloudAuthentication.Current;
        // A merge relies on this branch: while the other user is signed in, IsOf is false, so that
        // user is signed out before the own account is signed in again.
        if (authentication.CurrentUser is { } user)
        {
            if (IsOf(user, credential))
            {
                StorageLog.Info("User already signed in with valid credentials");
                return user.Id;
            }

            StorageLog.Info("Different user signed in, signing out first");
            authentication.SignOut();
        }

        StorageLog.Info("Authenticating device account.");
        var (userId, signInError) = await Try(authentication.SignInAsync, credential);
        if (userId is not null)
        {
            StorageLog.Info("Sign-in successful");
            return userId;
        }

        // Without a connection nothing is known about the account, so creating one would be no
        // answer. Other errors may mean that it doesn't exist yet.
        if (signInError == CloudAuthError.NetworkRequestFailed)
        {
            StorageLog.Warn("Sign-in failed with a network error, skipping account creation.");
            return null;
        }

        (userId, var error) = await Try(authentication.CreateUserAsync, credential);
        // The account exists after all, so the first failure had another cause and signing in is
        // tried once more. The error is then that of the retry, while signInError keeps the first
        // one for the log.
        if (error == CloudAuthError.EmailAlreadyInUse)
        {
            StorageLog.Warn("Email already in use — retrying sign-in as fallback.");
            (userId, error) = await Try(authentication.SignInAsync, credential);
        }

        if (userId is not null)
            StorageLog.Info("Account created successfully");
        else if (error == CloudAuthError.NetworkRequestFailed)
            StorageLog.Warn("Account creation or sign-in retry failed with a network error.");
        else
            StorageLog.Fail($"Both sign-in and account creation failed. Sign-in AuthError={signInError}, last AuthError={error}");

        return userId;
    }

    /// <summary>
    /// For this provider the identity's user id is compared with the generated address, ignoring
    /// case. A user without such an identity counts as a different one.
    /// </summary>
    static bool IsOf(CloudUser user, CloudCredential credential) => user.Identities.Any(identity =>
        identity.ProviderId == CloudProviders.Email && string.Equals(identity.UserId, credential.Token, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Turns only CloudAuthException into a code; other exceptions pass to VrelAuthManager, which
    /// logs them and answers null.
    /// </summary>
    static async Task<(string? UserId, CloudAuthError Error)> Try(Func<CloudCredential, Task<CloudUser>> call, CloudCredential credential)
    {
        try
        {
            return ((await call(credential)).Id, CloudAuthError.None);
        }
        catch (CloudAuthException error)
        {
            if (error.Error == CloudAuthError.OperationNotAllowed)
                VrelCloudFacebookAuth.LogProviderNotEnabled("Email/Password");

            return (null, error.Error);
        }
    }
}
