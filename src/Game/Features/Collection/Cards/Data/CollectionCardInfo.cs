using Newtonsoft.Json;

namespace Quenmarsh.Collection;

/// <summary>One card of a set.</summary>
public sealed class CollectionCardInfo
{
    public const int MaxStars = 5;

    /// <summary>Unique across all seasons. It follows from the card's position, so shipped cards must never be reordered.</summary>
    [JsonIgnore]
    public int id;

    public string name = "";
    public int starCount = 1;
    public bool isGold;

    /// <summary>A file in <c>assets/art/cards</c>, without its extension.</summary>
    public string artwork = "";

    /// <summary>The picture hovers, tilted, instead of standing on the ground.</summary>
    public bool floats;

    /// <summary>The stars that a duplicate of this card pays.</summary>
    public int StarValue => isGold ? 2 * starCount : starCount;
}

/// <summary>The cards of one set, in page order.</summary>
public sealed class CollectionCardData
{
    public List<CollectionCardInfo> cards = [];
}
