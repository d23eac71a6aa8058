namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows a key's colour, also while other coins cover it.</summary>
public sealed class KeyBadge : CoinAttachment
{
    protected override void Refresh() => ShowBadge(new IconBadgeArt(Icon.Key, LockController.ColorOf(AttachedCoins[0].guiid), BadgeRadius));
}
