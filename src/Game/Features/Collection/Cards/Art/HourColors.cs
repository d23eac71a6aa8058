/*
 * Looks up the sky and tint colours for an hour and a land. Diorama uses the first three for the
 * sky and its light, and mixes the tint into the land's colours.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The sky of an hour, and the tint that it lays over the land.</summary>
sealed record HourColors(SKColor Top, SKColor Low, SKColor Light, SKColor Tint, float TintShare)
{
    /// <summary>
    /// The default share of 0 leaves the land's colours as they are.
    /// </summary>
    HourColors(string top, string low, string light, string tint = "#FFFFFF", float tintShare = 0)
        : this(SKColor.Parse(top), SKColor.Parse(low), SKColor.Parse(light), SKColor.Parse(tint), tintShare)
    {
    }

    /// <summary>
    /// The first matching arm wins, so the Moon's arms must stay above the general ones. Twilight
    /// on the Moon has no arm of its own, and the last arm takes Night.
    /// </summary>
    public static HourColors Of(Hour hour, Land land) => (hour, land) switch
    {
        (Hour.Gilded, _) => new("#FF8A0A", "#FFEA70", "#FFFCE0", "#F59000", 1),
        (Hour.Morning, Land.Moon) => new("#14506E", "#4FD8C8", "#D8FFF6"),
        (Hour.Noon, Land.Moon) => new("#1C3CA0", "#5CB8FF", "#D8F4FF"),
        (Hour.Sunset, Land.Moon) => new("#6A1C78", "#FF8A7A", "#FFE8C8", "#E0487A", 0.14f),
        (Hour.Morning, _) => new("#58D6CB", "#FFFAD0", "#FFFCE0"),
        (Hour.Noon, _) => new("#2F9CF0", "#CDF4FF", "#FFFCE0"),
        (Hour.Sunset, _) => new("#FF6584", "#FFE07E", "#FFFCE0", "#E0487A", 0.14f),
        (Hour.Twilight, _) => new("#5226D8", "#FF8AD0", "#FFC8F0", "#4A22C0", 0.45f),
        _ => new("#10125E", "#1F8FE0", "#8CF6FF", "#0F2A96", land == Land.Moon ? 0.25f : 0.55f),
    };
}
