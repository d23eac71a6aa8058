namespace Quenmarsh.Vellacor.Endless;

/// <summary>The ropes over a roped slot, with the merges left and, for a coloured rope, the coin that must be merged.</summary>
public sealed class RopeSlotVisual : Component
{
    const float CounterY = 150;
    const float RequiredCoinY = -38;
    const float RequiredCoinRadius = 38;
    const float ProgressSeconds = 0.18f;
    const float RemovalSeconds = 0.2f;

    SceneObject ropes = null!;
    WorldPicture counter = null!;
    WorldPicture requiredCoin = null!;
    Tween? feedback;
    int shownVudoIndex = -1;

    /// <param name="requiredVudoIndex">-1 if any merge counts.</param>
    /// <param name="animate">A merge beside the slot has just counted.</param>
    public void SetState(int remaining, int requiredVudoIndex, bool animate)
    {
        feedback?.Kill();
        ropes.Transform.Scale = Vector3.One;
        ropes.SetActive(remaining > 0 || animate);

        // The rules have already cleared the colour of a rope that comes off now.
        if (remaining > 0 || !animate)
            shownVudoIndex = requiredVudoIndex;

        requiredCoin.Art = shownVudoIndex < 0 ? null : new CoinArt(shownVudoIndex + 1, RequiredCoinRadius);
        counter.Art = new CounterArt(remaining, shownVudoIndex < 0 ? StrikesArt.OnWood.Color : CoinLook.Of(shownVudoIndex + 1).Color);
        if (!animate)
            return;

        counter.Pulse();
        this.PlayOverSlot(ElementEffects.RopeFibres with { Burst = remaining > 0 ? 8 : 28 });
        feedback = remaining > 0
            ? ropes.Punch(0.1f, ProgressSeconds)
            : ropes.ScaleTo(0, RemovalSeconds).With(Ease.InBack).OnComplete(() => ropes.SetActive(false));
    }

    protected override void BuildLook()
    {
        var art = WorldPicture.Add(Object, new RopesArt(), name: "Ropes");
        art.Order = BoardOrder.SlotCovers;
        ropes = art.Object;
        requiredCoin = WorldPicture.Add(ropes, StrikesArt.OnWood, Camera.Area(0, RequiredCoinY), "Required coin");
        counter = WorldPicture.Add(ropes, StrikesArt.OnWood, Camera.Area(0, CounterY), "Counter");
        requiredCoin.Order = counter.Order = BoardOrder.SlotCounters;
    }
}
