using Quenmarsh.Vellacor.Endless.CloudSave;

namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>The user whom the module synchronises with. An answer for a target that isn't current any more is dropped.</summary>
/// <param name="Epoch">Of <see cref="AccountSyncFence"/>, when the user was signed in.</param>
public sealed record SyncTarget(CloudDocumentsRepository Repository, string UserId, long Epoch)
{
    public bool IsCurrent =>
        VrelAuthManager.CurrentUserId == UserId && AccountSyncFence.Shared.IsCurrent(UserId, Epoch) && AccountSyncFence.Shared.CanUseLegacyStorage(UserId);
}
