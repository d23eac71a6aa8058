namespace UiKit;

/// <summary>
/// The cream tile of a booster: how many the player has, or a plus where more are sold; a lock with its level until it opens.
/// </summary>
public sealed partial class TileButton : CandyButton
{
    /// <summary>What lies on the tile.</summary>
    public Sign? Content { get; set => Show(out field, value); }

    /// <summary>How many there are. At 0 the plus shows.</summary>
    public int Count { get; set => Show(out field, value); }

    /// <summary>The green plus in place of the count when there is none.</summary>
    public bool SellsMore { get; set => Show(out field, value); } = true;

    /// <summary>What opens it, like "Lv 45". Empty: it is open.</summary>
    public Phrase LockedUntil { get; set => Show(out field, value); }

    protected override void CopyFrom(Component original)
    {
        base.CopyFrom(original);
        var other = (TileButton)original;
        (Content, Count, SellsMore, LockedUntil) = (other.Content, other.Count, other.SellsMore, other.LockedUntil);
    }

    void Show<T>(out T field, T value)
    {
        field = value;
        ShowContent();
    }
}
