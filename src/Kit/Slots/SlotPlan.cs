namespace UiKit;

/// <summary>Dimensions of a slot and its ten places. Place 0 is at the back.</summary>
public static class SlotPlan
{
    /// <summary>A slot full of coins of one value merges.</summary>
    public const int Places = 10;

    public const float Width = 178;
    public const float Height = 395;
    public const float Radius = 84;

    /// <summary>Distance between places.</summary>
    public const float Step = 26;

    /// <summary>The padlock's size, and its centre's distance from the top.</summary>
    public const float LockLength = 108;
    public const float Lock = 150;

    const float FirstCoin = 86;

    /// <summary>Relative to the slot's upper left corner.</summary>
    public static SKPoint FaceCentre(int place) => new(Width / 2, FirstCoin + place * Step);
}
