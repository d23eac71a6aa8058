using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The lock on a locked group. The key with the same group id opens it.</summary>
public sealed class LockController : CoinAttachment
{
    static readonly SKColor[] colors = [Palette.Teal, Palette.Purple, Palette.Red, Palette.Blue, Palette.Green];

    public string? Guiid => AttachedCoins.FirstOrDefault()?.guiid;

    /// <summary>The colour that a lock shares with its key.</summary>
    public static SKColor ColorOf(string? guiid) => colors[(guiid ?? "").Sum(static letter => letter) % colors.Length];

    protected override void Refresh() => ShowBadge(new IconBadgeArt(Icon.Lock, ColorOf(Guiid), BadgeRadius));
}
