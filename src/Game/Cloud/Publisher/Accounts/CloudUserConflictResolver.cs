namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>
/// Merges two users of the cloud. The player's login belongs to another user than the one who is signed in: the signed-in user stays, and
/// gets the login and the better data of both. The other user's copy in the cloud is left alone, so nothing is lost if a step fails. The log calls the signed-in user A and the other one B.
/// </summary>
static class CloudUserConflictResolver
{
    const int MostRelinkAttempts = 3;

    static readonly TimeSpan relinkDelay = TimeSpan.FromMilliseconds(250);

    static ICloudAuthentication Authentication => ICloudAuthentication.Current;

    /// <param name="storage">Null if the module isn't started; then nothing can be merged.</param>
    /// <returns>True if the login leads to the signed-in user now.</returns>
    public static async Task<bool> MergeUsersAndRelink(CloudDocumentsStorage? storage, string providerId, CloudCredential socialCredential)
    {
        if (VrelAuthManager.CurrentUserId is not { } ownId)
        {
            StorageLog.Fail("No current user A to merge into.");
            return false;
        }

        if (storage is null)
        {
            StorageLog.Fail("The cloud storage is not available for the merge.");
            return false;
        }

        // The player's own cloud copy must take part too.
        if (!await storage.Cloud.EnsureAuthenticatedAndSynced() || !await EnsureBackupCredential())
            return false;

        var own = storage.Local.Data;
        if (await SignIntoOtherAndLoadData(storage, socialCredential, ownId) is not { } other)
            return false;

        // Kept on this device before the login is taken from the other user, so that an interruption can't cost it.
        storage.Local.Data = MergeConflictResolver.ResolveConflict(own, other)!;
        storage.PersistLocally();
        if (storage.Local.Data == other)
            RemoteStorage.RaiseRemoteDataUpdated();

        await FreeProvider(providerId);
        if (!await RestoreOwnUser(ownId) || !await Push(storage) || !await RelinkProvider(socialCredential))
            return false;

        StorageLog.Info("Merge flow complete.");
        return true;
    }

    /// <summary>Makes sure that the signed-in user can be signed in again without the player.</summary>
    static async Task<bool> EnsureBackupCredential()
    {
        try
        {
            if (await EmailGenerationUtil.GenerateCredentialsFromCurrentDeviceAsync() is not { } credential)
                return false;

            try
            {
                await Authentication.LinkAsync(credential);
                StorageLog.Info("Linked backup password credential to A.");
            }
            catch (CloudAuthException error) when (error.Error == CloudAuthError.ProviderAlreadyLinked)
            {
                // It could be the account of another installation, whose password isn't known here.
                await Authentication.ReauthenticateAsync(credential);
            }

            return true;
        }
        catch (Exception error)
        {
            StorageLog.Fail($"Could not ensure backup credential for A: {error.Message}");
            return false;
        }
    }

    /// <summary>Null if the other user's data can't be read. Then the player's own user is signed in again.</summary>
    static async Task<SaveDataContainer?> SignIntoOtherAndLoadData(CloudDocumentsStorage storage, CloudCredential socialCredential, string ownId)
    {
        string otherId;
        try
        {
            otherId = (await Authentication.SignInAsync(socialCredential)).Id;
        }
        catch (CloudAuthException error)
        {
            StorageLog.Fail($"Could not sign into B with social credential: {error.Message}");
            return null;
        }

        var (outcome, data) = await storage.Cloud.LoadRemoteDataWithOutcome(otherId);
        if (outcome != LoadOutcome.Failed)
            return data ?? new();

        StorageLog.Fail("Could not read B's cloud save (read failed). Aborting merge to avoid data loss.");
        await RestoreOwnUser(ownId);
        return null;
    }

    /// <summary>If this fails, linking the login fails later.</summary>
    static async Task FreeProvider(string providerId)
    {
        try
        {
            await Authentication.UnlinkAsync(providerId);
        }
        catch (CloudAuthException error)
        {
            StorageLog.Warn($"Could not unlink user B: {error.Message}");
        }
    }

    static async Task<bool> RestoreOwnUser(string ownId)
    {
        var userId = await VrelAuthManager.AuthSignInWithEmailPassword();
        if (userId == ownId)
            return true;

        StorageLog.Fail(userId is null ? "Failed to re-authenticate as A." : "Re-authenticated but UID does not match original user A.");
        return false;
    }

    static async Task<bool> Push(CloudDocumentsStorage storage)
    {
        if (await storage.Cloud.PushLocalToCloud())
            return true;

        StorageLog.Fail("Winner persisted locally but cloud push failed.");
        return false;
    }

    static async Task<bool> RelinkProvider(CloudCredential credential)
    {
        for (var attempt = 1; attempt <= MostRelinkAttempts; attempt++)
        {
            try
            {
                await Authentication.LinkAsync(credential);
                StorageLog.Info("Successfully linked provider to A after merge.");
                return true;
            }
            catch (CloudAuthException error)
            {
                StorageLog.Warn($"Relink attempt {attempt} failed: {error.Error} {error.Message}");
            }

            await Task.Delay(attempt * relinkDelay, Time.Provider);
        }

        StorageLog.Fail("Linking provider to A after merge failed (after retries).");
        return false;
    }
}
