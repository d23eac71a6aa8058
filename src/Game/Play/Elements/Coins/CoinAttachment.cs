namespace Quenmarsh.Vellacor.Endless;

/// <summary>A decoration on a group of coins that shakes with them.</summary>
public interface IIngameElementItem
{
    void WrongMoveAnimation();
}

/// <summary>
/// What a group of special coins carries: ice, a rope, a bomb, a lock or a question mark. It is a child of the group's front coin,
/// so it moves with the coins, and it is destroyed when the last of them leaves the board.
/// </summary>
public abstract class CoinAttachment : Component, IIngameElementItem
{
    /// <summary>Badges sit on the coins' right rim, where coins in front don't cover them.</summary>
    protected const float BadgeX = 58;
    protected const float BadgeRadius = 29;

    const float RimY = 50;
    const float ShakeDistance = 10;

    readonly List<VudoBase> coins = [];
    WorldPicture? badge;
    Tween? shake;

    /// <summary>Bottom to top.</summary>
    public IReadOnlyList<VudoBase> AttachedCoins => coins;

    /// <summary>The slot that holds the coins now.</summary>
    public VudoSlot? Slot => coins is [{ MemberOfSlotPlacePoint: { } place }, ..] ? place.Object.GetInParents<VudoSlot>() : null;

    protected WorldPicture Badge => badge ??= CreateBadge();

    public static T AddTo<T>(IReadOnlyList<VudoBase> group) where T : CoinAttachment, new()
    {
        var attachment = group[^1].Object.AddChild(typeof(T).Name).Add<T>();
        attachment.coins.AddRange(group);
        attachment.coins.ForEach(coin => coin.Attachment = attachment);
        attachment.Refresh();
        return attachment;
    }

    /// <summary>Called when a coin leaves the board or the group.</summary>
    public void Release(VudoBase coin)
    {
        coin.Attachment = null;
        if (!coins.Remove(coin))
            return;

        if (coins.Count == 0)
        {
            Object.Destroy();
            return;
        }

        Object.SetParent(coins[^1].Object, keepPlace: false);
        Refresh();
    }

    /// <summary>Removes the attachment and leaves the coins as they are.</summary>
    public void Destroy()
    {
        coins.ForEach(static coin => coin.Attachment = null);
        coins.Clear();
        Object.Destroy();
    }

    public void WrongMoveAnimation()
    {
        shake?.Kill(complete: true);
        shake = this.ShakeSideways(ShakeDistance);
    }

    /// <summary>Keeps the attachment over its front coin while that flies.</summary>
    public virtual void SetDrawOrder(int coinOrder) => badge?.Order = Math.Max(BoardOrder.CoinBadges, coinOrder);

    /// <summary>Updates the look after the coins or the counter have changed.</summary>
    protected virtual void Refresh() { }

    /// <summary>Shows a badge beside the middle of the group's visible rims.</summary>
    protected void ShowBadge(Art art)
    {
        Badge.Art = art;
        Badge.Offset = new Vector2(BadgeX, RimY + (coins.Count - 1) * SlotPlan.Step / 2);
    }

    /// <summary>Plays an effect at the front coin. It outlives the attachment.</summary>
    protected void PlayEffect(ParticleEffect effect)
    {
        if (coins is [.., { MemberOfSlotPlacePoint: { } place }])
            Particles.PlayOnce(place, effect).Order = BoardOrder.OverCoins;
    }

    WorldPicture CreateBadge() => Object.AddChild("Badge").Add<WorldPicture>(static picture => picture.Order = BoardOrder.CoinBadges);
}
