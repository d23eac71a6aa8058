namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows a retired coin leaving the board. It animates a copy, so the rules can remove the coin at once.</summary>
static class LeavingCoin
{
    const float StaggerSeconds = 0.04f;
    const float RiseSeconds = 0.3f;
    const float ShrinkSeconds = 0.25f;
    const float RiseHeight = 2.5f;

    /// <param name="order">The coin's turn among those that leave one slot.</param>
    public static void Show(VudoBase coin, int order)
    {
        if (!coin.Object.IsActive || coin.Art is not { } art || coin.Object.GetInParents<TableController>() is not { } table)
            return;

        var copy = WorldPicture.Add(table.Object, art, name: "Leaving coin");
        copy.Object.Transform.Position = coin.Object.Transform.Position;
        copy.Order = BoardOrder.FlyingCoins;
        new TweenRow(copy)
            .Append(copy.MoveLocalYTo(RiseHeight, RiseSeconds).With(Ease.OutBack))
            .Call(() => Particles.PlayOnce(table.Object, Effects.Landing, copy.Object.Transform.LocalPosition).Order = BoardOrder.OverCoins)
            .Append(copy.ScaleTo(0, ShrinkSeconds).With(Ease.InBack))
            .After(order * StaggerSeconds)
            .OnKill(() => copy.Object.Destroy());
    }
}
