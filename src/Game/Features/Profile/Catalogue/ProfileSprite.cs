using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The picture of a catalogue row: an avatar, a badge or a frame, drawn at any size.</summary>
public sealed record ProfileSprite
{
    /// <summary>The icon file of an avatar.</summary>
    public string? avatar;

    /// <summary>The icon file on a badge's shield.</summary>
    public string? badge;

    public PortraitFrame frame;
    public string color = "#FFFFFF";

    /// <summary>A golden badge, for a season's second album.</summary>
    public bool isGreat;

    public Art At(float length) =>
        avatar is not null ? new PortraitArt(avatar, SKColor.Parse(color), length)
        : badge is not null ? new SeasonBadgeArt(badge, SKColor.Parse(color), isGreat, length)
        : new PortraitFrameArt(frame, length);

    public Sign ToSign() => new((length, _) => At(length));
}
