/*
 * Gives the painters of a landscape four base colours for each Land. Of parses the hex strings
 * anew on each call, so a painter that needs several colours does best to keep the record.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The colours of a land.</summary>
sealed record LandColors(SKColor Skyline, SKColor Trees, SKColor Ground, SKColor Plants)
{
    /// <summary>
    /// SKColor.Parse throws on a malformed string, so a typing error in the table shows up when
    /// that land is first asked for.
    /// </summary>
    LandColors(string skyline, string trees, string ground, string plants)
        : this(SKColor.Parse(skyline), SKColor.Parse(trees), SKColor.Parse(ground), SKColor.Parse(plants))
    {
    }

    /// <summary>
    /// Cave has no arm of its own and takes the last one, as would a Land added without an arm.
    /// </summary>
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
