using Newtonsoft.Json;
using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// At each start, forgets rewards that were paid long ago, as the cloud backup has a limited size. Their order decides, not their dates: a
/// clock that was ahead must not let a reward be paid again.
/// </summary>
public sealed class OldReceipts : Component
{
    /// <summary>More than a season pass has.</summary>
    internal const int KeptClaims = 250;

    const int KeptPacks = 1000;

    protected override void EachFrame()
    {
        if (!SaveLoadController.IsGameDataReady || SaveLoadController.Instance!.HasUnwrittenProgress)
            return;

        Enabled = false;

        // A pack is opened again if a claim names it that the album doesn't know. So its id outlasts that claim by one start.
        var save = GlobalVariables.GameData;
        var transactions = StoredRaceTransactions();
        if (CollectionSaveManager.Instance is { } album)
            album.ForgetPackDeliveries(KeptPacks, IsNeeded(save, transactions));

        ForgetClaims(save, transactions);
        HeartController.Instance?.ForgetTimersWithoutClaim(save);
    }

    static Predicate<string> IsNeeded(GameData save, List<string> transactions)
    {
        var named = GameData.ClaimLists.SelectMany(list => list.ClaimsIn(save)).SelectMany(static claim => claim.PackIds).ToHashSet();
        return id => BackupMark.IsName(id) || named.Contains(id) || transactions.Exists(id.Contains);
    }

    static void ForgetClaims(GameData save, List<string> transactions)
    {
        var season = save.SeasonPassClaims is [.., var last] ? last.CycleId : null;
        foreach (var list in GameData.ClaimLists)
            list.Forget(save, KeptClaims, claim => claim.IsFinished && !IsInUse(claim) && claim.PackIds.All(IsDelivered));

        ClaimList.Forget(save.DrillMilestoneClaims, KeptClaims, static _ => true);

        bool IsInUse(IClaim claim) => claim switch
        {
            SeasonPassClaim pass => pass.CycleId == season,
            RaceRewardRecord reward => transactions.Contains(reward.TransactionId),
            _ => false,
        };
    }

    static bool IsDelivered(string pack) => CollectionSaveManager.Instance?.HasPackDelivery(pack) == true;

    /// <summary>A race keeps its last result in the preferences, which are only valid together with its receipts.</summary>
    static List<string> StoredRaceTransactions() =>
    [
        .. Preferences.Keys.Keys.Where(static key => key.EndsWith("_" + RaceRepository.PendingRewardKey, StringComparison.Ordinal))
            .Select(static key => IdOf(Preferences.GetText(key))).OfType<string>(),
    ];

    static string? IdOf(string transaction)
    {
        try
        {
            return Json.Read<RewardTransaction>(transaction)?.transactionId is { Length: > 0 } id ? id : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
