/*
 * Supplies the base close-up with one set's special coin, for which PrepareData must store the set
 * and the starting place before the panel is shown.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The close-up of a special coin. Closing it marks a collected coin as seen.</summary>
public sealed class CollectionSpecialVudoDetailCanvas : CloseUpCanvas
{
    const float CoinDiameter = 520;

    CollectionSpecialVudoItem specialVudoItem = null!;
    CollectionSetData currentSetData = null!;

    /// <summary>
    /// 520 at 0.3 gives 156, the coin's diameter on the album's last page, so the flight begins and
    /// ends at that size.
    /// </summary>
    protected override float PageScale => 0.3f;

    public void PrepareData(CollectionSetData set, Vector3 startPosition) => (currentSetData, StartPosition) = (set, startPosition);

    protected override void AddSubject(SceneObject parent) => specialVudoItem = CollectionSpecialVudoItem.Add(parent, CoinDiameter);

    protected override Phrase? ShowSubject()
    {
        specialVudoItem.Setup(currentSetData, currentSetData.IsClaimed, currentSetData.HasUnseenCoin);
        return currentSetData.IsClaimed ? default(Phrase?) : Texts.Get("Collection_VudoLockFormat", currentSetData.GetLocalizedSetName());
    }

    protected override void MarkAsSeen()
    {
        // Without an unseen coin there is nothing to record, so closing doesn't write the save.
        if (!currentSetData.HasUnseenCoin)
            return;

        AlbumState.Save.seenSpecialVudoIDs.Add(currentSetData.setID);
        AlbumState.Saves.SaveData();
        // The base calls MarkAsSeen before it starts the flight back, so the coin already flies
        // without its NEW badge.
        specialVudoItem.Setup(currentSetData, isUnlocked: true, isNew: false);
    }

    protected override void WhenInactive()
    {
        base.WhenInactive();
        CollectionEventTypes.SPECIAL_VUDO_DETAIL_CLOSED.Raise(currentSetData);
    }
}
