using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>The golden pass's frame and name style, which the player has until the season ends.</summary>
public static class SeasonPassGoldenPassRuntimeBenefits
{
    static readonly string[] profileCosmeticAssetIds = [UserProfileAssetHolder.GoldenPassFrameId, UserProfileAssetHolder.GoldenPassNameStyleId];

    public static void UnlockProfileCosmetics()
    {
        UserProfileUnlockRuntimeController.Instance?.UnhideMany(profileCosmeticAssetIds);
        UserProfileUnlockRuntimeController.Instance?.UnlockMany(profileCosmeticAssetIds);
    }

    /// <summary>Also takes back the hearts above the normal cap.</summary>
    public static void RevokeProfileCosmeticsAndSyncHearts()
    {
        UserProfileUnlockRuntimeController.Instance?.HideMany(profileCosmeticAssetIds);
        UserProfileUnlockRuntimeController.Instance?.LockMany(profileCosmeticAssetIds);
        HeartController.Instance?.SyncHeartAmountWithSeasonPassGoldenPassCap();
    }
}
