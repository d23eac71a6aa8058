namespace Quenmarsh.Vellacor.Endless;

/// <summary>The bomb on a bombed group. It shows the moves left, and the value of the coins, whose faces show only the bomb.</summary>
public sealed class BombController : CoinAttachment
{
    /// <summary>For a saved group that has no counter.</summary>
    public const int DefaultMoveCount = 3;

    WorldPicture value = null!;
    int remainingMoveCount;

    public int GetRemainingMoveCount() => remainingMoveCount;

    public void SetRemainingMoveCount(int count)
    {
        remainingMoveCount = count;
        Refresh();
        Badge.Pulse();
    }

    public void DecreaseRemainingMoveCount() => SetRemainingMoveCount(remainingMoveCount - 1);

    public override void SetDrawOrder(int coinOrder)
    {
        base.SetDrawOrder(coinOrder);
        value.Order = Badge.Order;
    }

    protected override void BuildLook() => value = Object.Add<WorldPicture>(static picture => picture.Order = BoardOrder.CoinBadges);

    protected override void Refresh()
    {
        ShowBadge(new CounterArt(remainingMoveCount, Palette.Red, BadgeRadius));
        value.Art = new CoinArt(AttachedCoins[0].vudoIndex + 1, BadgeRadius + 2);
        value.Offset = Badge.Offset with { X = -BadgeX };
    }
}
