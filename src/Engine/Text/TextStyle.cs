namespace Engine;

/// <summary>
/// The style of a text. Faces: "display" for titles, buttons and numbers, "text" for sentences, "name" for player names, "logo" for
/// a title that looks the same in every language.
/// </summary>
public sealed record TextStyle(string Face, float Size, SKColor Color)
{
    readonly float? outlineWidth;

    /// <summary>If set, the text is a vertical gradient from <see cref="Color"/> to this colour.</summary>
    public SKColor? LowerColor { get; init; }

    public SKColor? Outline { get; init; }

    /// <summary>How far the outline reaches beyond the letters.</summary>
    public float OutlineWidth
    {
        get => outlineWidth ?? Math.Max(3, Size * 0.075f);
        init => outlineWidth = value;
    }

    /// <summary>How far the outline is drawn out downwards, which makes the letters look thick.</summary>
    public float Depth { get; init; }

    /// <summary>The colour of a copy that lies <see cref="ShadowDrop"/> below the letters.</summary>
    public SKColor? Shadow { get; init; }

    public float ShadowDrop { get; init; } = 2;

    /// <summary>Extra room between two characters.</summary>
    public float Spacing { get; init; }

    /// <summary>From one line to the next, as a share of the size.</summary>
    public float LineHeight { get; init; } = 1.2f;
}
