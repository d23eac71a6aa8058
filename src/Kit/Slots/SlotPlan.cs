namespace UiKit;

/// <summary>The measures of a slot and of the ten places in it; place 0 is the rear one.</summary>
public static class SlotPlan
{
    public const int Places = 10;
    public const float Width = 178;
    public const float Height = 395;
    public const float Radius = 84;

    /// <summary>From one place to the next.</summary>
    public const float Step = 26;

    /// <summary>How large the padlock on a lid is, and where its middle lies, seen from the upper edge.</summary>
    public const float LockLength = 108;
    public const float Lock = 150;

    const float FirstCoin = 86;

    /// <summary>The middle of the face of the coin at a place, seen from the slot's upper left corner.</summary>
    public static SKPoint FaceCentre(int place) => new(Width / 2, FirstCoin + place * Step);
}
