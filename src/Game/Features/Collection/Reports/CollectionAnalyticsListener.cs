/*
 * Turns collection events on the bus into analytics reports. An opened pack leads to a check of
 * the sets that its new cards belong to; a change of stars is compared with the last known
 * balance, which is read at the start and again with each new season.
 */
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Collection.CollectionAnalyticsController;

namespace Quenmarsh.Collection;

/// <summary>Reports completed sets, and a star balance that reaches the price of a bonus chest.</summary>
public sealed class CollectionAnalyticsListener : Component
{
    int lastKnownStarBalance;

    static CollectionSeasonData? Season => CollectionManager.Instance?.ActiveSeason;

    static CollectionSaveManager Save => CollectionSaveManager.Instance!;

    protected override void WhenStarted() => lastKnownStarBalance = Save.CurrentData.starBalance;

    protected override void WhenActive()
    {
        this.Listen<List<CardDropResult>>(CollectionEventTypes.PACK_OPENED, CheckForNewlyCompletedSets);
        this.Listen([CollectionEventTypes.DUPLICATE_CONVERTED, CollectionEventTypes.SPEND_STARS], OnStarBalanceChanged);
        this.Listen(CollectionEventTypes.NEW_SEASON_STARTED, WhenStarted);
    }

    static void CheckForNewlyCompletedSets(List<CardDropResult> results)
    {
        if (Season is not { } season)
            return;

        // A card outside the season's sets gives position -1, which is skipped below. Distinct
        // reports a set once even if the pack held two of its cards.
        var positions = results.Where(static result => result.IsNew)
            .Select(result => season.allSets.FindIndex(set => set.Cards.Contains(result.CardInfo)));
        foreach (var position in positions.Distinct())
        {
            // The pack is announced after its cards are saved, so HasCard already counts them.
            // Position 2 is reported as "Set3".
            if (position >= 0 && season.allSets[position].Cards.TrueForAll(static card => Save.HasCard(card.id)))
                Send(CollectionEventStatus.SetComplete, $"Set{position + 1}");
        }
    }

    void OnStarBalanceChanged()
    {
        if (Season is not { } season)
            return;

        var balance = Save.CurrentData.starBalance;
        foreach (var tier in Enum.GetValues<BonusChestTier>())
        {
            var cost = season.GetActiveBonusChestCost(tier);
            // Only a rise across the price counts: at a cost of 50, going from 40 to 60 reports,
            // from 60 to 70 doesn't.
            if (balance >= cost && lastKnownStarBalance < cost)
                Send(CollectionEventStatus.BonusChestCheckpoint, $"{(int)tier + 1}");
        }

        // Stored after the loop, so that each tier is compared with the same old balance. Spending
        // lowers it too, which lets a later rise report again.
        lastKnownStarBalance = balance;
    }
}
