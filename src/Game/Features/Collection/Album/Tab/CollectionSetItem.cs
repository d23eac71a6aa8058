/*
 * Fills a tile from a set and keeps it in one of three states. Setup writes the texts and counts
 * and chooses the state, and SetState shows the layers that belong to it. Taps only raise events
 * that carry the current set.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>One set in the album: its picture, progress and reward, and the button that claims it.</summary>
public sealed partial class CollectionSetItem : Component
{
    public CollectionSetData? CurrentSetData { get; private set; }

    public SetItemState State { get; private set; }

    public void Setup(CollectionSetData set)
    {
        CurrentSetData = set;
        titleText.Text = set.GetLocalizedSetName();
        var reward = AlbumState.Season?.GetSetReward(set);
        medallion.Object.SetActive(reward is not null);
        if (reward is not null)
            rewardItem.Setup(reward);

        var owned = set.OwnedCount;
        progress.ShowCount(owned, set.Cards.Count);
        // A claim outranks the count. Of 9 cards, 8 owned gives Incomplete and 9 gives
        // ReadyToClaim; an unclaimed set without cards is also ReadyToClaim, as 0 < 0 is false.
        SetState(set, set.IsClaimed ? SetItemState.Completed : owned < set.Cards.Count ? SetItemState.Incomplete : SetItemState.ReadyToClaim);
        var unseen = set.Cards.Count(card => card.IsUnseen);
        Badge.Text = unseen > 0 ? Kit.Amount(unseen) : "";
    }

    public void OnClickSetButton() => CollectionEventTypes.SET_DETAIL_OPENED.Raise(CurrentSetData);

    /// <summary>Nothing is granted here: the set completion screen makes the claim.</summary>
    public void OnClickClaimButton()
    {
        if (CurrentSetData is not { } set)
            return;

        // The button is hidden before the event goes out. The set's own IsClaimed is not changed
        // here, so a Setup that runs before the claim is recorded brings the button back.
        SetState(set, SetItemState.Completed);
        CollectionEventTypes.SET_READY_TO_CLAIM.Raise(set);
    }

    void SetState(CollectionSetData set, SetItemState state)
    {
        State = state;
        // The art follows the state rather than set.IsClaimed, so the tile looks claimed right
        // after the tap.
        ShowTile(new SetTileArt(set, IsClaimed: state == SetItemState.Completed));
        incompleteState.SetActive(state == SetItemState.Incomplete);
        completedState.SetActive(state == SetItemState.Completed);
        ClaimButton.Object.SetActive(state == SetItemState.ReadyToClaim);
        halo.SetActive(state == SetItemState.ReadyToClaim);
    }
}

public enum SetItemState { Incomplete, ReadyToClaim, Completed }
