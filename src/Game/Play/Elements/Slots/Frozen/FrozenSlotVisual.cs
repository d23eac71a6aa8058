namespace Quenmarsh.Vellacor.Endless;

/// <summary>The ice over a frozen slot. It cracks a little more with each merge and bursts with the last.</summary>
public sealed class FrozenSlotVisual : Component
{
    const float CounterY = 150;
    const float SmokeY = 60;
    const float ShakeDistance = 6;
    const float MeltSeconds = 0.2f;

    SceneObject cover = null!;
    WorldPicture cracks = null!;
    WorldPicture counter = null!;
    Particles smoke = null!;
    Tween? feedback;

    /// <summary>How far the ice has cracked: none at the full count, all with one merge left.</summary>
    public static int CrackStage(int initial, int remaining) =>
        Math.Min(IceCracksArt.Stages, (int)MathF.Ceiling((initial - remaining) / (float)Math.Max(1, initial - 1) * IceCracksArt.Stages));

    /// <param name="animate">A merge has just thawed it by one.</param>
    public void SetState(int initial, int remaining, bool animate)
    {
        feedback?.Kill(complete: true);
        cover.Transform.Scale = Vector3.One;
        cover.SetActive(remaining > 0 || animate);
        if (remaining == 0)
        {
            smoke.Stop();
            smoke.Clear();
        }

        cracks.Art = new IceCracksArt(CrackStage(initial, remaining));
        counter.Art = new CounterArt(remaining, StrikesArt.OnIce.Color);
        if (!animate)
            return;

        AudioEnum.IcedVudoBreak.Raise();
        counter.Pulse();
        this.PlayOverSlot(remaining > 0 ? ElementEffects.IceChips : ElementEffects.IceShards with { Burst = 40 });
        feedback = remaining > 0
            ? this.ShakeSideways(ShakeDistance)
            : cover.ScaleTo(1.08f, MeltSeconds / 2).OnComplete(() => cover.SetActive(false));
    }

    protected override void BuildLook()
    {
        cover = Object.AddChild("Ice");
        WorldPicture.Add(cover, new IceArt()).Order = BoardOrder.SlotCovers;
        cracks = WorldPicture.Add(cover, new IceCracksArt(0));
        cracks.Order = BoardOrder.SlotCovers;
        smoke = Particles.Add(cover, ElementEffects.ColdSmoke, Camera.Area(0, SmokeY), "Smoke");
        (smoke.Order, smoke.PlaysWhenShown) = (BoardOrder.SlotCovers, true);
        counter = WorldPicture.Add(cover, StrikesArt.OnIce, Camera.Area(0, CounterY), "Counter");
        counter.Order = BoardOrder.SlotCounters;
    }
}
