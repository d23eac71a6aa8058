using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The album's tiles: one per set, three to a row, and the special coins last.</summary>
public sealed class CollectionSetsUI : Component
{
    const int Columns = 3;
    const float Left = 47;
    const float Top = 114;
    const float ColumnStep = 336;
    const float RowStep = 346;
    const float BottomMargin = 70;

    readonly List<CollectionSetItem> setItems = [];
    CollectionSpecialVudoSetItem specialVudoSetItem = null!;

    public IReadOnlyList<CollectionSetItem> Items => setItems;

    public void RefreshSets()
    {
        if (AlbumState.Season?.allSets is not { } sets)
            return;

        while (setItems.Count < sets.Count)
            setItems.Add(AddItem(setItems.Count));

        foreach (var (index, item) in setItems.Index())
        {
            item.Object.SetActive(index < sets.Count);
            if (index < sets.Count)
                item.Setup(sets[index]);
        }

        var coinsTop = Top + (sets.Count + Columns - 1) / Columns * RowStep;
        specialVudoSetItem.At(Left, coinsTop);
        Object.Transform.Size = new Vector2(Screen.Width, coinsTop + CollectionSpecialVudoSetItem.Height + BottomMargin);
    }

    protected override void BuildLook() => specialVudoSetItem = Object.AddChild("Special coins").Add<CollectionSpecialVudoSetItem>();

    protected override void WhenActive()
    {
        this.Listen(
            [
                CollectionEventTypes.NEW_SEASON_STARTED, CollectionEventTypes.PACK_OPENED, CollectionEventTypes.CARD_RECEIVED,
                CollectionEventTypes.SET_COMPLETED, CollectionEventTypes.SET_DETAIL_CLOSED, CollectionEventTypes.CARD_DETAIL_CLOSED,
            ],
            RefreshSets);
        RefreshSets();
    }

    CollectionSetItem AddItem(int index) => Object.AddChild("Set")
        .At(Left + index % Columns * ColumnStep, Top + index / Columns * RowStep, SetTileArt.Width, SetTileArt.Height)
        .Add<CollectionSetItem>();
}
