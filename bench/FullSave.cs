using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;

namespace Bench;

/// <summary>The save of somebody who has played and paid for years: a full album, hundreds of purchases and packs, and a full table.</summary>
static class FullSave
{
    const int Purchases = 300;
    const int Packs = 2000;

    /// <summary>The player must be on the board; they are on the home page afterwards.</summary>
    public static void Fill(MeasuredGame game, int framesBetween)
    {
        FullTable.Fill();
        game.Skip(framesBetween);
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        ChallengeModeManager.Instance!.EnsureLevelInfos();
        CollectionManager.Instance!.UpdateSeasonFromCalendar();
        var album = CollectionSaveManager.Instance!.CurrentData;
        album.IsOfferShown = album.IsTutorialShown = true;
        album.persistedPackDeliveryIds.AddRange(Enumerable.Range(0, Packs).Select(static pack => $"season:2026-12-01|2026-12-31:{pack}:True:pack:0"));
        album.ownedCardIDs = [.. CollectionManager.Instance.ActiveSeason!.AllCards.Select(static card => card.id)];
        (GlobalVariables.GameData.NativePurchases ??= []).AddRange(Enumerable.Range(0, Purchases).Select(static purchase => new NativePurchaseRecord
        {
            ProductId = "gold_1",
            TransactionId = $"{Guid.NewGuid():N}",
            Applied = true,
            Attempts = 1,
            PaidUtcTicks = DateTime.UnixEpoch.Ticks + purchase,
            Rewards = [new() { Item = ItemName.money, Amount = 500 }, new() { Item = ItemName.hammer, Amount = 1 }],
        }));
        game.Skip(framesBetween);
    }
}
