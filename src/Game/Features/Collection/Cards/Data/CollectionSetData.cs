using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>One set of a season: its cards, and the landscape and colour that they share.</summary>
public sealed class CollectionSetData
{
    public int setID;
    public string setName = "";

    /// <summary>The picture on the set's tile, page and special coin.</summary>
    public string setItemIcon = "";

    public Land land;
    public Hour hour;
    public string color = "";
    public CollectionCardData cardData = new();

    public List<CollectionCardInfo> Cards => cardData.cards;

    public SKColor Color => SKColor.Parse(color);

    /// <summary>The set's special coin, earned with the set reward.</summary>
    public SpecialVudoConfig specialVudo => new(setName, setItemIcon, Color);
}

/// <summary>The special coin of a set.</summary>
public sealed record SpecialVudoConfig(string name, string Picture, SKColor Color)
{
    public Art Artwork(float diameter, bool isCollected) => new SetCoinArt(diameter, Picture, Color, isCollected);
}
