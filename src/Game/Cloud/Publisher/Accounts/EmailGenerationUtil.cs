namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>The address and the password of the account that the module makes for this installation.</summary>
static class EmailGenerationUtil
{
    /// <summary>Null if the publisher doesn't know the player.</summary>
    public static async Task<CloudCredential?> GenerateCredentialsFromCurrentDeviceAsync()
    {
        if (await WhoAmIService.GetPersistentIdAsync() is not { Length: > 0 } playerId)
        {
            StorageLog.Fail("Unable to get PlayerId from WhoAmIService");
            return null;
        }

        return new(CloudProviders.Email, GenerateSecureEmail(playerId)) { Password = DeviceSecrets.Get().Password };
    }

    static string GenerateSecureEmail(string playerId) =>
        AESEncryptionUtil.EncryptToToken(playerId) + VrelSettingsService.GetSettings<RemoteStorageSettings>().EmailDomain;
}
