using Newtonsoft.Json;
using Quenmarsh.Collection;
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
    const int KeptClaims = 250;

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
        HashSet<string> named =
        [
            .. (save.CalendarClaims ?? []).SelectMany(static claim => claim.Packs.Select((_, pack) => claim.PackDeliveryId(pack))),
            .. (save.MissionChestClaims ?? []).SelectMany(static claim => claim.Packs.Select((_, pack) => claim.PackDeliveryId(pack))),
            .. (save.SeasonPassClaims ?? []).SelectMany(static claim => claim.Packs.Select((_, pack) => claim.PackDeliveryId(pack))),
            .. (save.CollectionClaims ?? []).SelectMany(static claim => claim.Packs.Select((_, pack) => claim.PackDeliveryId(pack))),
        ];
        return id => named.Contains(id) || transactions.Exists(id.Contains);
    }

    static void ForgetClaims(GameData save, List<string> transactions)
    {
        var season = save.SeasonPassClaims is [.., var last] ? last.CycleId : null;
        Forget(save.DailyBonusClaims, static claim => claim.Applied);
        Forget(save.LavaQuestClaims, static claim => claim.Applied);
        Forget(save.AncientAdventureClaims, static claim => claim.Applied);
        Forget(save.DrillMilestoneClaims, static _ => true);
        Forget(save.RaceRewards, claim => claim.Applied && !transactions.Contains(claim.TransactionId));
        Forget(save.CalendarClaims, static claim => claim.PresentationCompleted && AreDelivered(claim.Packs, claim.PackDeliveryId));
        Forget(save.MissionChestClaims, static claim => claim.Applied && AreDelivered(claim.Packs, claim.PackDeliveryId));
        Forget(save.SeasonPassClaims, claim => claim.Applied && claim.CycleId != season && AreDelivered(claim.Packs, claim.PackDeliveryId));
        Forget(save.CollectionClaims, static claim => claim.Completed && AreDelivered(claim.Packs, claim.PackDeliveryId));
    }

    static bool AreDelivered(List<ItemName> packs, Func<int, string> idOf) =>
        Enumerable.Range(0, packs.Count).All(pack => CollectionSaveManager.Instance?.HasPackDelivery(idOf(pack)) == true);

    static void Forget<T>(List<T>? claims, Func<T, bool> isFinished)
    {
        if (claims?.Count > KeptClaims)
            claims.RemoveAll(claims.SkipLast(KeptClaims).Where(isFinished).ToHashSet().Contains);
    }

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
