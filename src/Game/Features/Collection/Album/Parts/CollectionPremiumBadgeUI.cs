/*
 * Shows the running season's badge picture at the art's own size, for the tier given to Add. It
 * refreshes itself on becoming active; a season change while it is on screen needs a call to
 * RefreshBadge.
 */
namespace Quenmarsh.Collection;

/// <summary>The running season's badge in one of its three sizes.</summary>
public sealed class CollectionPremiumBadgeUI : Component
{
    Picture badgeImage = null!;
    PremiumBadgeTier badgeTier;

    public static CollectionPremiumBadgeUI Add(SceneObject parent, PremiumBadgeTier tier) =>
        parent.AddChild("Badge").Add<CollectionPremiumBadgeUI>(badge => badge.badgeTier = tier);

    public void RefreshBadge()
    {
        // Without a season or an icon, the earlier picture and size stay.
        if (AlbumState.Season?.GetBadgeIcon(badgeTier) is not { } art)
            return;

        badgeImage.Art = art;
        Object.Transform.Size = new Vector2(art.Size.Width, art.Size.Height);
    }

    protected override void BuildLook() => badgeImage = Object.Add<Picture>(static picture => picture.CatchesTouches = false);

    protected override void WhenActive() => RefreshBadge();
}
