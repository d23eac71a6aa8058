using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The landscape of a set: one skyline, one kind of tree and one kind of plant in front.</summary>
public enum Land { Jungle, Forest, Desert, Savanna, Sea, Reef, Snow, Cave, Beach, Moon }

/// <summary>The light of a picture. On a card the stars choose it, in this order; gold cards are gilded.</summary>
public enum Hour { Morning, Noon, Sunset, Twilight, Night, Gilded }

/// <summary>The colours of a land.</summary>
sealed record LandColors(SKColor Skyline, SKColor Trees, SKColor Ground, SKColor Plants)
{
    LandColors(string skyline, string trees, string ground, string plants)
        : this(SKColor.Parse(skyline), SKColor.Parse(trees), SKColor.Parse(ground), SKColor.Parse(plants))
    {
    }

    public static LandColors Of(Land land) => land switch
    {
        Land.Jungle => new("#2BA58F", "#17925F", "#7AD048", "#1FA04E"),
        Land.Forest => new("#5A83D6", "#1C8A6B", "#8BD250", "#3A9E3E"),
        Land.Desert => new("#EE9248", "#49A85A", "#FFD27E", "#3FA06A"),
        Land.Savanna => new("#C8728A", "#6E8F2E", "#F3C84F", "#C98F1E"),
        Land.Sea => new("#2FA59A", "#2A9E64", "#2CB9EE", "#1784DC"),
        Land.Reef => new("#1F8FD0", "#2FB9B0", "#FFE2A0", "#FF6F9C"),
        Land.Snow => new("#6FA8EC", "#3D8FB8", "#EEF9FF", "#7FD4F5"),
        Land.Beach => new("#2FA59A", "#22A85A", "#FFE0A0", "#4FB85A"),
        Land.Moon => new("#6A62B8", "#9A92D8", "#D4D0F0", "#8A82C8"),
        _ => new("#5A3CA8", "#C860E8", "#7C5CC8", "#3FD6E8"),
    };
}

/// <summary>The sky of an hour, and the tint that it lays over the land.</summary>
sealed record HourColors(SKColor Top, SKColor Low, SKColor Light, SKColor Tint, float TintShare)
{
    HourColors(string top, string low, string light, string tint = "#FFFFFF", float tintShare = 0)
        : this(SKColor.Parse(top), SKColor.Parse(low), SKColor.Parse(light), SKColor.Parse(tint), tintShare)
    {
    }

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
