/*
 * Fills the page for one set and can be called again with the same or another set, since it renews
 * the figures and resets each card item. CollectionSetPagesCanvas calls it again after a close-up
 * to bring the page up to date.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The page of one set: its cards round the prize that they earn.</summary>
public sealed partial class CollectionSetPageItem : AlbumPage
{
    public CollectionSetData? CurrentSetData { get; private set; }

    public IReadOnlyList<CollectionCardItem> Cards => cardItems;

    public void Setup(CollectionSetData set, Action<CollectionCardItem> onCardClicked)
    {
        CurrentSetData = set;
        ShowTheme(set.GetLocalizedSetName(), set.Color, SceneOf(set));
        // Must follow ShowTheme, which destroys whatever stands in Figures.
        AddFigures(set);
        foreach (var (index, item) in cardItems.Index())
        {
            // With six cards, items 0 to 5 are shown and any later ones are hidden; a hidden item
            // keeps its old data.
            item.Object.SetActive(index < set.Cards.Count);
            if (set.Cards.ElementAtOrDefault(index) is { } card)
                item.Setup(set, card, card.IsOwned, card.IsUnseen, onCardClicked);
        }

        specialVudoImage.Art = set.specialVudo.Artwork(CoinDiameter, isCollected: true);
        defaultState.SetActive(!set.IsClaimed);
        completedState.SetActive(set.IsClaimed);
        hintText.Text = Texts.Get("Collection_SetHintFormat", set.Cards.Count);
        progress.ShowCount(set.OwnedCount, set.Cards.Count);
        // Null without a season or a reward for this set; the pill is then hidden and its old
        // content left alone.
        var reward = AlbumState.Season?.GetSetReward(set);
        rewardPill.SetActive(reward is not null);
        if (reward is not null)
            rewardItem.Setup(reward);
    }

    static Phrase TooltipText() => Texts.Get("Collection_SetRewardTooltipFormat", AlbumState.Season.GetLocalizedSpecialVudoName());
}
