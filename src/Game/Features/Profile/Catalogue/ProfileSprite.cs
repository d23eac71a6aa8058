using Quenmarsh.Collection;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The picture of a catalogue row: an avatar, a badge or a frame, drawn at any size.</summary>
public sealed record ProfileSprite
{
    /// <summary>The icon file of an avatar.</summary>
    public string? avatar;

    /// <summary>The card picture on a season's badge. It and the scenery repeat the season's look, so that no season file is read.</summary>
    public string? badge;
    public SeasonScenery scenery;

    public PortraitFrame frame;
    public string color = "#FFFFFF";

    /// <summary>A golden badge, for a season's second album.</summary>
    public bool isGreat;

    public Art At(float length) =>
        avatar is not null ? new PortraitArt(avatar, SKColor.Parse(color), length)
        : badge is not null ? new SeasonBadgeArt(length, badge, scenery, isGreat)
        : new PortraitFrameArt(frame, length);
}
