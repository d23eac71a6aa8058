/*
 * Shows how much of a wooden cover is left, as five planks and a counter. BuildLook creates them
 * and must run before SetState, which works out from the hit counts how many planks are gone.
 * Planks are then restored, hidden at once or dropped with an animation, so a cover can also go
 * back to an earlier state.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The planks nailed over a wooden slot. Each hit knocks some of them off.</summary>
public sealed class WoodenSlotVisual : Component
{
    const float FallSeconds = 0.5f;
    const float FallDistance = 260;
    const float ShakeDistance = 7;

    /// <summary>The middle plank carries the counter and goes last.</summary>
    static readonly int[] breakingOrder = [3, 1, 4, 0, 2];

    readonly List<WorldPicture> planks = [];
    WorldPicture counter = null!;

    /// <param name="animate">A merge beside the slot has just hit the cover.</param>
    public void SetState(int initial, int remaining, bool animate)
    {
        // Integer division rounds down, so the last plank stays until no hits remain. With 3 hits
        // at first, 2 left breaks 5 / 3 = 1 plank, 1 left breaks 10 / 3 = 3, and 0 left breaks all
        // 5. Testing for zero first also avoids dividing by an initial count of zero when nothing
        // remains.
        var broken = remaining <= 0 ? planks.Count : (initial - remaining) * planks.Count / initial;
        foreach (var (order, plank) in planks.Index())
        {
            // Planks already hidden or still falling are passed over when animating, so a second
            // hit doesn't restart their fall.
            if (order >= broken)
                Restore(plank);
            else if (!animate)
                plank.Object.SetActive(false);
            else if (plank.Object.ActiveSelf && !Tweens.AnyOn(plank))
                Drop(plank, direction: order % 2 == 0 ? 1 : -1);
        }

        counter.Object.SetActive(remaining > 0);
        counter.Art = new CounterArt(remaining, StrikesArt.OnWood.Color);
        if (!animate)
            return;

        counter.Pulse();
        this.ShakeSideways(ShakeDistance);
        this.PlayOverSlot(ElementEffects.Splinters);
    }

    protected override void BuildLook()
    {
        // Planks are added in breaking order, so a plank's position in the list tells SetState
        // when it goes.
        foreach (var index in breakingOrder)
        {
            planks.Add(WorldPicture.Add(Object, new PlankArt(index), name: "Plank"));
            planks[^1].Order = BoardOrder.SlotCovers;
        }

        counter = WorldPicture.Add(Object, StrikesArt.OnWood, name: "Counter");
        counter.Order = BoardOrder.SlotCounters;
    }

    static void Restore(WorldPicture plank)
    {
        // A drop still running would keep moving the plank and hide it at its end.
        Tweens.KillOf(plank);
        (plank.Color, plank.Offset) = (SKColors.White, Vector2.Zero);
        plank.Object.Transform.LocalRotation = Quaternion.Identity;
        plank.Object.SetActive(true);
    }

    static void Drop(WorldPicture plank, int direction)
    {
        Tweens.KillOf(plank);
        plank.TurnBy(new Vector3(0, 0, 16 * direction), FallSeconds);
        plank.FadeTo(0, FallSeconds).With(Ease.InQuad);
        // The offset peaks near 5.9 at fall 0.15, is back at zero at 0.3 and ends at -182, so the
        // plank hops before it falls.
        Tweens.Value(plank, 0, 1, FallSeconds, fall => plank.Offset = new Vector2(40 * direction * fall, -FallDistance * fall * (fall - 0.3f)))
            .With(Ease.Linear).OnComplete(() => plank.Object.SetActive(false));
    }
}
