namespace UiKit;

/// <summary>Amounts, counts, times and progress.</summary>
partial class Kit
{
    /// <summary>Formats with the thousands separator of the language: 12,450</summary>
    public static Phrase Amount(long value) => Phrase.Number(value);

    /// <summary>A resource counter. <paramref name="sellsMore"/> adds a plus button.</summary>
    public static ResourcePill Resource(SceneObject parent, Sign sign, long value = 0, bool sellsMore = false, float width = 298, float height = 70)
    {
        var pill = New<ResourcePill>(parent, "Resource", width, height, pill => pill.Sign = sign);
        (pill.SellsMore, pill.Value) = (sellsMore, value);
        return pill;
    }

    /// <summary>An empty pill.</summary>
    public static Picture Chip(SceneObject parent, SKColor? color = null, float width = 190, float height = 56)
    {
        var chip = Picture(parent, new ChipArt(height, color ?? Palette.EventPill));
        chip.Object.Transform.Size = new Vector2(width, height);
        return chip;
    }

    /// <summary>A countdown with a clock icon.</summary>
    public static TimeChip TimeChip(SceneObject parent, Phrase text = default, SKColor? color = null, float height = 56) =>
        New<TimeChip>(parent, "Time", 0, height, chip => (chip.Color, chip.Text) = (color ?? Palette.EventPill, text));

    /// <summary>A progress bar on cream.</summary>
    /// <param name="marker">An icon that follows the end of the fill.</param>
    public static ProgressBar Bar(SceneObject parent, float width, SKColor? color = null, float height = 34, Sign? marker = null) =>
        New<ProgressBar>(parent, "Bar", width, height, bar => (bar.Color, bar.Marker) = (color ?? Palette.Green, marker));

    /// <summary>A progress bar over the backdrop or the scene.</summary>
    public static ProgressBar BackdropBar(SceneObject parent, float width, SKColor? color = null, float height = 44) =>
        New<ProgressBar>(parent, "Bar", width, height, bar => (bar.Color, bar.OnBackdrop) = (color ?? Palette.Green, true));

    /// <summary>A count or a short word. Blue counts, red asks for attention, green is new.</summary>
    public static CountBadge Badge(SceneObject parent, Phrase text = default, SKColor? color = null, float height = 46) =>
        New<CountBadge>(parent, "Badge", height, height, badge => (badge.Color, badge.Text) = (color ?? Palette.Blue, text));

    /// <summary>A red notification badge on the upper right corner of its parent.</summary>
    public static CountBadge Alert(SceneObject on, Phrase text = default, float height = 46)
    {
        var badge = Badge(on, text, Palette.Red, height);
        badge.Object.Transform.SetAnchor(1, 1);
        badge.Object.Transform.AnchoredPosition = new Vector2(-12, -10);
        return badge;
    }

    /// <summary>The badge that marks a rewarded ad.</summary>
    public static Picture AdBadge(SceneObject parent, float length = 64) => Picture(parent, new AdBadgeArt(length));
}
