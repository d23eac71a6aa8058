namespace UiKit;

partial class RewardTile
{
    /// <summary>The centre of the texts on a wide tile.</summary>
    internal const float WideTextX = 288;

    /// <summary>From the icon to a margin at the tile's edge.</summary>
    internal const float WideTextWidth = 164;

    const float MinTextScale = 0.6f;

    Label label;

    bool IsWide => Object.Transform.Width > 1.5f * Object.Transform.Height;

    /// <summary>One of the <see cref="TileArt"/> colours, or null for a translucent tile on a coloured card.</summary>
    public SKColor? Color { get; set; } = TileArt.Gold;

    /// <summary>The origin of flying rewards.</summary>
    public Picture Icon { get; private set; }

    /// <summary>Lets words in place of an amount take two lines, below a smaller icon.</summary>
    public void WrapText()
    {
        var (width, height) = (Object.Transform.Width, Object.Transform.Height);
        if (IsWide)
            return;

        (label.Wraps, label.Rise, label.Style) = (true, TextRise.Bottom, label.Style with { LineHeight = 0.9f });
        label.At(2, 0.52f * height, width - 4, 0.42f * height);
        Icon.CentredAt(width / 2, 0.32f * height).Object.Transform.Scale = new Vector3(0.8f);
    }

    protected override void BuildLook()
    {
        var (width, height) = (Object.Transform.Width, Object.Transform.Height);
        var tile = new TileArt(width, height, Color ?? TileArt.Gold);
        Object.Add<Picture>(picture => (picture.Art, picture.CatchesTouches) = (Color is null ? new CellArt(width, height) : tile, false));
        Icon = Kit.Picture(Object, tile);
        label = Kit.Number(Object);
        label.Style = Color is null ? tile.Amount with { Size = 0.25f * height } : tile.Amount;
        label.At(width / 2, Color is null ? 0.83f * height : tile.AmountCentre.Y, width - 12);
        if (IsWide)
            label.At(WideTextX, 0.4f * height, WideTextWidth).Style = tile.Amount with { Size = 0.36f * height, OutlineWidth = 7 };

        label.SmallestSize = MinTextScale * label.FontSize;
        Refresh();
    }

    void Refresh()
    {
        if (label is null)
            return;

        var (width, height) = (Object.Transform.Width, Object.Transform.Height);
        var tile = new TileArt(width, height, Color ?? TileArt.Gold);
        var art = Sign.At(IsWide ? 0.77f * height : Color is null ? 0.7f * height : tile.IconLength, tile.Color);
        Icon.Art = art;
        Icon.At(0, 0, art.Size.Width, art.Size.Height);
        if (IsWide)
            Icon.CentredAt(0.52f * height, height / 2);
        else
            Icon.CentredAt(width / 2, Color is null ? 0.4f * height : tile.IconCentre.Y);
    }
}
