using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The album's tiles: one per set, three to a row, and the special coins last. A row is built when it nears the view.</summary>
public sealed class CollectionSetsUI : Component
{
    const int Columns = 3;
    const float Left = 47;
    const float Top = 114;
    const float ColumnStep = 336;
    const float RowStep = 346;
    const float BottomMargin = 70;

    readonly List<CollectionSetItem> setItems = [];
    CollectionSpecialVudoSetItem? specialVudoSetItem;

    /// <summary>The tiles built so far, from the first set on.</summary>
    public IReadOnlyList<CollectionSetItem> Items => setItems;

    /// <summary>The view that scrolls the tiles.</summary>
    public ScrollView? List { get; set; }

    static List<CollectionSetData> Sets => AlbumState.Season?.allSets ?? [];

    static float CoinsTop => TopOf(Sets.Count + Columns - 1);

    /// <summary>The distance from the top of the tiles to the bottom edge of the view.</summary>
    float VisibleDepth => List is null ? float.MaxValue : List.Object.Transform.Height + MathF.Max(0, List.Content.Transform.AnchoredPosition.Y);

    public void RefreshSets()
    {
        foreach (var (index, item) in setItems.Index())
        {
            item.Object.SetActive(index < Sets.Count);
            if (index < Sets.Count)
                item.Setup(Sets[index]);
        }

        specialVudoSetItem?.At(Left, CoinsTop);
        Object.Transform.Size = new Vector2(Screen.Width, CoinsTop + CollectionSpecialVudoSetItem.Height + BottomMargin);
        BuildDownTo(VisibleDepth);
    }

    protected override void BuildLook() => List?.Scrolled += OnScrolled;

    /// <summary>The list doesn't report a move that was made before its first frame.</summary>
    protected override void WhenStarted() => BuildDownTo(VisibleDepth);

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

    static float TopOf(int index) => Top + index / Columns * RowStep;

    /// <summary>Once the list has moved, the next row is built and painted before it comes into view.</summary>
    void OnScrolled()
    {
        if (List!.PositionY < 1)
            BuildDownTo(VisibleDepth + RowStep);
    }

    void BuildDownTo(float depth)
    {
        for (var index = setItems.Count; index < Sets.Count && TopOf(index) < depth; index++)
        {
            var item = Object.AddChild("Set").At(Left + index % Columns * ColumnStep, TopOf(index), SetTileArt.Width, SetTileArt.Height)
                .Add<CollectionSetItem>();
            setItems.Add(item);
            item.Setup(Sets[index]);
            item.Object.PaintPicturesSoon();
        }

        if (specialVudoSetItem is null && CoinsTop < depth)
            specialVudoSetItem = Object.AddChild("Special coins").Add<CollectionSpecialVudoSetItem>().At(Left, CoinsTop);
    }
}
