namespace Quenmarsh.Vellacor.Endless;

/// <summary>A see-through coin that shows what an offer brings. It takes no part in the game.</summary>
public sealed class VudoOfferTransparent : VudoBase
{
    const float Alpha = 0.8f;

    Tween? flight;

    /// <summary>Flies from a point of the world to the coin's place.</summary>
    public Tween SettleDownSpawnedOfferVudo(Vector3 from, float delay, float seconds)
    {
        flight?.Kill();
        Object.Transform.Position = from;
        DrawOrder = BoardOrder.FlyingCoins;
        return flight = this.MoveLocalTo(Vector3.Zero, seconds).With(Ease.InOutQuad).After(delay).OnKill(() => DrawOrder = 0);
    }

    public override void PushToPool()
    {
        flight?.Kill();
        base.PushToPool();
    }

    protected override void BuildLook()
    {
        base.BuildLook();
        Object.Add<Group>().Alpha = Alpha;
    }
}
