namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Checks that the sections of a snapshot share.</summary>
static class SnapshotRules
{
    /// <summary>A counter beyond it comes from no game, and would soon overflow in one.</summary>
    public const int HighestCount = 1_000_000_000;

    const int MaxIdLength = 256;

    /// <exception cref="InvalidDataException">The condition doesn't hold.</exception>
    public static void Require([DoesNotReturnIf(false)] bool isValid, string error)
    {
        if (!isValid)
            throw new InvalidDataException(error);
    }

    public static bool IsIdentifier([NotNullWhen(true)] string? id, int maxLength = MaxIdLength) =>
        !string.IsNullOrWhiteSpace(id) && id.Length <= maxLength && !id.Any(char.IsControl);

    /// <summary>Another section that a section is bound to. It must be the only one of its owner, present and intact.</summary>
    /// <param name="error">The owner's id follows.</param>
    public static SnapshotSection FindCompanion(ProgressSnapshot snapshot, string ownerId, string error)
    {
        var sections = Array.FindAll(snapshot.Sections ?? [], section => section?.OwnerId == ownerId);
        Require(sections is [{ } only] && only.GenerationId == snapshot.GenerationId && only.HasIntactPayload(), error + ownerId);
        return sections[0];
    }

    /// <summary>The purchases of a snapshot, which the save must not have changed since.</summary>
    /// <param name="error">The message if there is none; the owner's id follows.</param>
    /// <param name="changed">The message if the save has changed.</param>
    public static SnapshotSection FindPurchases(
        ProgressSnapshot snapshot, GameData root, BackupCaptureContext? context, string error, string changed)
    {
        var purchases = FindCompanion(snapshot, PurchaseDeliverySnapshot.OwnerId, error);
        var current = PurchaseDeliverySnapshot.Capture(root, snapshot.OwnerUserId!, snapshot.GenerationId!, context);
        Require(current.PayloadSha256 == purchases.PayloadSha256, changed);
        return purchases;
    }

    /// <summary>Makes sure that a restore writes into a copy, not into the save that is being played.</summary>
    public static void RequireIsolated([NotNull] GameData? staged, string error)
    {
        var live = GlobalVariables.GameData;
        if (staged?.Player is null || staged == live || staged.Player == live?.Player)
            throw new InvalidOperationException(error);
    }
}
