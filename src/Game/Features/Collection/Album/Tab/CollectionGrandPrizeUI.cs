/*
 * Keeps the plaque in line with the save and the running season. WhenActive subscribes to the
 * events that can change it and refreshes once at once; each event then runs the whole of
 * RefreshProgress again. Without a season the plaque is left as it was.
 */
using Quenmarsh.Vellacor.Endless;
using static System.FormattableString;

namespace Quenmarsh.Collection;

/// <summary>The plaque above the sets: the cards found so far, the season's badge and the grand prize.</summary>
public sealed partial class CollectionGrandPrizeUI : Component
{
    public void RefreshProgress()
    {
        if (AlbumState.Season is not { } season)
            return;

        var (owned, total) = (season.allSets.Sum(set => set.OwnedCount), season.AllCards.Count());
        var isClaimed = AlbumState.Save.grandPrizeClaimed;
        plaque.Art = new PlaqueArt(season.look.Color);
        badge.RefreshBadge();
        hintText.Text = Texts.Get("Collection_GrandPrizeHintFormat", total);
        // The claim decides, not the count: with all cards found but the prize unclaimed, the full
        // bar stays.
        completedObject.SetActive(isClaimed);
        Progress.Object.SetActive(!isClaimed);
        Progress.Text = Invariant($"{owned}/{total}");
        // A season without cards would divide zero by zero and give NaN, so the share is left
        // alone while the text reads 0/0.
        if (total > 0)
            Progress.Share = (float)owned / total;

        RefreshPrize(season.ActiveGrandPrizeRewards);
    }

    protected override void WhenActive()
    {
        this.Listen(
            [
                CollectionEventTypes.CARD_RECEIVED, CollectionEventTypes.NEW_SEASON_STARTED,
                CollectionEventTypes.GRAND_PRIZE_CLAIMED, CollectionEventTypes.SET_COMPLETED,
            ],
            RefreshProgress);
        RefreshProgress();
    }

    static Phrase TooltipText() => Texts.Get("Collection_GrandPrizeTooltipFormat", AlbumState.Season.GetLocalizedSeasonName());

    void RefreshPrize(List<CollectionReward> rewards)
    {
        // Money has a tile of its own, and Find takes the first such reward or null.
        var gold = rewards.Find(static reward => reward.itemName == ItemName.money);
        var items = rewards.FindAll(static reward => CollectionPackRewardHelper.IsEconomy(reward.itemName));
        prize1Text.Text = gold is null ? "" : Kit.Amount(gold.GetAmount());
        // One amount stands for the whole row of icons, and it is the first item's.
        prize2Text.Text = items.Count == 0 ? "" : Invariant($"x{items[0].GetAmount()}");
        goldTile.SetActive(gold is not null);
        itemTile.SetActive(items.Count > 0);
        ShowItemIcons([.. items.Select(static reward => reward.itemName)]);
    }
}
