/*
 * Supplies the base close-up with one card, whose set, data and starting place PrepareData must
 * store before the panel is shown, because showing, marking as seen and closing all read them.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The close-up of a card. Closing it marks an owned card as seen.</summary>
public sealed class CollectionCardDetailCanvas : CloseUpCanvas
{
    const float CardWidth = 705;

    CollectionCardItem cardItem = null!;
    CollectionSetData currentSetData = null!;
    CollectionCardInfo currentCardInfo = null!;

    /// <summary>
    /// 705 at 0.4 gives 282, the card's width on the set's page, so the flight begins and ends at
    /// that size.
    /// </summary>
    protected override float PageScale => 0.4f;

    public void PrepareData(CollectionSetData set, CollectionCardInfo card, Vector3 startPosition) =>
        (currentSetData, currentCardInfo, StartPosition) = (set, card, startPosition);

    protected override void AddSubject(SceneObject parent) => cardItem = CollectionCardItem.Add(parent, CardWidth);

    protected override Phrase? ShowSubject()
    {
        cardItem.Setup(currentSetData, currentCardInfo, currentCardInfo.IsOwned, currentCardInfo.IsUnseen);
        return currentCardInfo.IsOwned ? default(Phrase?) : Texts.Get("Collection_CardLocked");
    }

    protected override void MarkAsSeen()
    {
        if (currentCardInfo.IsOwned)
            AlbumState.Saves.MarkCardAsSeen(currentCardInfo.id);
    }

    protected override void WhenInactive()
    {
        base.WhenInactive();
        // After a normal close this comes when the flight back ends; CollectionSetPagesCanvas
        // listens and refills the page in view.
        CollectionEventTypes.CARD_DETAIL_CLOSED.Raise(currentCardInfo);
    }
}
