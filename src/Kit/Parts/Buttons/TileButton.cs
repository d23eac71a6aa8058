namespace UiKit;

/// <summary>A booster tile. It shows the count, a plus when empty, or a lock with the unlock level.</summary>
public sealed partial class TileButton : CandyButton
{
    public Sign? Content { get; set => Show(out field, value); }

    public int Count { get; set => Show(out field, value); }

    /// <summary>Shows a plus when the count is 0.</summary>
    public bool SellsMore { get; set => Show(out field, value); } = true;

    /// <summary>The unlock condition, such as "Lv 45". Empty when unlocked.</summary>
    public Phrase LockedUntil { get; set => Show(out field, value); }

    void Show<T>(out T field, T value)
    {
        field = value;
        ShowContent();
    }
}
