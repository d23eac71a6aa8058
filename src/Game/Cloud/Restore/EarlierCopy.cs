using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// A cloud copy with a lower revision than this device knows is either an earlier one that was brought back, or another device has made it in a
/// cloud that was lost. Only the first may give way without a sign-in.
/// </summary>
static class EarlierCopy
{
    /// <summary>True if the progress knows all purchases in the copy, and all that the copy knows of any device's claims and spent gold.</summary>
    /// <param name="progress">The account's progress on this device, whole or as a backup.</param>
    public static bool IsIn(ProgressSnapshot progress, ProgressSnapshot copy)
    {
        var known = MarksIn(progress);
        return !PurchasesIn(copy).Except(PurchasesIn(progress)).Any()
            && MarksIn(copy).TrueForAll(mark => known.Exists(other => other.Device == mark.Device && other.Count >= mark.Count && other.Spent >= mark.Spent));
    }

    static IEnumerable<string?> PurchasesIn(ProgressSnapshot progress) => TextsIn(progress, PurchaseDeliverySnapshot.OwnerId, "Deliveries[*].TransactionId");

    static List<BackupMark> MarksIn(ProgressSnapshot progress) =>
    [
        .. TextsIn(progress, CollectionSnapshot.OwnerId, "Data.persistedPackDeliveryIds[*]").OfType<string>().Where(BackupMark.IsName)
            .Select(static name => BackupMark.Read(name[ProgressSide.ClaimName.Length..])).OfType<BackupMark>(),
        .. TextsIn(progress, "usage-limits", $"Values[?(@.Key == '{PaidOnDevice.Key}')].Text").OfType<string>().Select(PaidOnDevice.ReadMark),
    ];

    static IEnumerable<string?> TextsIn(ProgressSnapshot progress, string ownerId, string path) =>
        (progress.Find(ownerId) is { } section ? BackupContent.Content(section) : null)?.SelectTokens(path).Select(static text => (string?)text) ?? [];
}
