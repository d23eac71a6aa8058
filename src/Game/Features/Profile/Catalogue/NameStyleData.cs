/*
 * Turns a stored name style into a TextStyle for a given text size. Colours are kept as text and
 * parsed on each call to At, so a malformed one throws there.
 */
using Scripts.Utility;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The colour, gradient, outline and effect of a player's name.</summary>
public sealed class NameStyleData
{
    /// <summary>
    /// Shares of the text size: at size 50 the outline is 4.5 wide and the depth 3.
    /// </summary>
    const float OutlineShare = 0.09f;
    const float DepthShare = 0.06f;

    public string color = "#54304A";

    /// <summary>Null for flat text.</summary>
    public NameMaterial? material;

    public UIEffectPreset? uiEffectPreset;

    public TextStyle At(float size) => new("name", size, SKColor.Parse(color))
    {
        LowerColor = material is null ? null : SKColor.Parse(material.lowerColor),
        Outline = material is null ? null : SKColor.Parse(material.outline),
        OutlineWidth = OutlineShare * size,
        Depth = material is null ? 0 : DepthShare * size,
    };
}

public sealed class NameMaterial
{
    public string lowerColor = "#FFFFFF";
    public string outline = "#54304A";
}
