/*
 * Animates the points of a combo when MergeComboCollectPoints is raised. With the bar enabled,
 * OnCollected sends pooled bolts from the slots to the middle and, after a delay, ShowSum plays
 * one tween row: count up, multiply, fly to the counter. With the bar disabled, one bolt per slot
 * flies straight to the counter and no sum appears. The row is held in a field, and End closes it
 * whether it finished, was interrupted by the next sum or was hidden with the panel.
 */
using Quenmarsh.PoolingSystem;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Shows a combo: lightning flies out of the merged slots into one big number, which takes the multiplier and flies to the counter.
/// The points count already.
/// </summary>
public sealed class MergeComboBigItemPanel : Component
{
    const int MaxBoltsPerSlot = 5;
    const float SpreadSeconds = 0.5f;
    /// <summary>
    /// The shortest second leg of a bolt; the longest is twice this, 0.5 seconds.
    /// </summary>
    const float MinFlightSeconds = 0.25f;
    const float CountSeconds = 0.5f;
    const float MultiplySeconds = 0.25f;
    const float HoldSeconds = 0.2f;
    const float LeaveSeconds = 0.5f;
    const float LeftScale = 0.3f;

    static readonly Vector2 middle = new(540, 850);

    /// <summary>
    /// Parent of the number, the plate and the glow, so that they scale and fly as one.
    /// </summary>
    SceneObject big = null!;
    Label number = null!;
    Picture plate = null!;
    Label plateText = null!;
    /// <summary>
    /// The running row, or null when no sum is showing. End relies on this to act once per sum.
    /// </summary>
    TweenRow? show;

    /// <summary>The counter, or the middle if there is none.</summary>
    Vector3 LightningTarget => MergeComboLightningsCanvas.Instance is { } counter
        ? new Vector3(counter.ActiveItemFlightTarget.MiddleOnScreen(), 0)
        : big.Transform.Position;

    public static void Install(Scene scene)
    {
        var canvas = Canvas.Add("Combo lightning", CanvasLayers.BoardBonuses).Object;
        UIManager.Instance!.MergeComboCanvases = canvas;
        canvas.Add<MergeComboBigItemPanel>();
    }

    protected override void BuildLook()
    {
        big = Object.AddChild("Points").CentredAt(middle.X, middle.Y);
        Kit.Glow(big, 400, SKColor.Parse("#FF9A1A").Fade(0.9f), 0.3f).CentredAt(0, 0);
        Kit.Rays(big, SKColor.Parse("#FFF3A0"), 400, 0.8f, 16).CentredAt(0, 0);
        Kit.Picture(big, new BoltArt(400, 4)).CentredAt(0, -60);
        number = Kit.Number(big).At(0, 96, 800);
        number.Style = ComboColors.Points(200);
        plate = Kit.Picture(big, new ButtonArt(190, 128, ComboColors.Plate) { Radius = 40 }).CentredAt(206, -76);
        plate.Object.Transform.Angles = new Vector3(0, 0, -10);
        plateText = Kit.Number(plate, size: 92, on: ComboColors.Plate.Dark(0.55f)).At(95, 60, 180);
        big.SetActive(false);
    }

    protected override void WhenActive() => this.Listen<MergeComboPointsParameters>(EventTypesMergeCombo.MergeComboCollectPoints, OnCollected);

    protected override void WhenInactive() => End();

    /// <summary>Small lightning flies from each slot to the middle.</summary>
    void OnCollected(MergeComboPointsParameters combo)
    {
        // MergeComboButton listens to the same event and shows the milestone in this case.
        if (!MergeComboController.Setup.BarEnabled)
        {
            foreach (var slot in combo.SlotSystems)
                SendBolts(slot.MiddleOnScreen(), 1, LightningTarget);

            return;
        }

        // Read now and handed on, so that a change during the delay can't alter the sum shown.
        var multiplier = MergeComboPointsController.Multiplier;
        foreach (var slot in combo.SlotSystems)
        {
            var place = slot.MiddleOnScreen();
            // Subtracting half the screen turns a screen position into an offset from its middle:
            // a slot exactly there gives zero.
            Particles.PlayOnce(Object, Effects.Sparkles, new Vector3(place - Screen.Size / 2, 0));
            // Whole division: 10 points over 3 slots send 3 bolts from each, 20 would give 6 and
            // are cut to 5, and fewer points than slots send none.
            SendBolts(place, Math.Clamp(combo.Point / combo.SlotSystems.Count, 0, MaxBoltsPerSlot), big.Transform.Position);
        }

        // After 0.75 seconds, when the fastest bolts arrive; the slowest need a full second.
        Tweens.Later(this, SpreadSeconds + MinFlightSeconds, () => ShowSum(combo.Point, combo.SlotSystems.Count, multiplier)).UntilHidden();
    }

    void SendBolts(Vector2 from, int count, Vector3 to)
    {
        // Without a pool no bolts fly, but the sum still appears.
        if (PoolingManager.Instance is not { } pools)
            return;

        // The list is complete before the loop starts giving the bolts a new parent.
        foreach (var bolt in pools.Pull(PoolingItemTypes.UI_MERGECOMBO_ITEM, count).ToList())
        {
            bolt.SetParent(Object, keepPlace: false);
            bolt.Transform.Position = new Vector3(from, 0);
            // Both axes use the width, so the scatter is square, up to 5% of the width each way.
            var spread = new Vector3(Chance.Range(-0.05f, 0.05f) * Screen.Width, Chance.Range(-0.05f, 0.05f) * Screen.Width, 0);
            new TweenRow(bolt).Append(bolt.MoveTo(bolt.Transform.Position + spread, SpreadSeconds))
                .Append(bolt.MoveTo(to, Chance.Range(MinFlightSeconds, 2 * MinFlightSeconds)))
                .OnComplete(() => bolt.Get<MergeComboVirtual>()!.Land());
        }
    }

    void ShowSum(int points, int slots, int multiplier)
    {
        // Closes a sum still showing, since both rows would otherwise animate the same objects.
        End();
        // Grows with the slots: 2 give 0.42, 3 give 0.505, and from 8 on the limit of 0.85 holds.
        var scale = Math.Clamp(0.25f + 0.085f * slots, 0, 0.85f);
        big.SetActive(true);
        big.CentredAt(middle.X, middle.Y);
        big.Transform.Scale = plate.Object.Transform.Scale = Vector3.Zero;
        // An earlier row may have slid the plate onto the number, so its place is restored.
        plate.CentredAt(206, -76);
        plateText.Text = Texts.Get("HatRush_MultiplierFormat", multiplier);
        // Read after the number is back in the middle, because without a counter the target is the
        // number's own position.
        var end = LightningTarget;
        var start = big.Transform.Position;
        // Bends the path: from (540, 850) to (100, 150) the corner is (188, 500), 80% of the way
        // across but only half the way up.
        var corner = new Vector3(start.X + 0.8f * (end.X - start.X), start.Y + 0.5f * (end.Y - start.Y), 0);
        // The points already contain the multiplier, so it is divided out first: 60 at x3 counts
        // up to 20, then jumps to 60. The multiplier must not be zero.
        show = new TweenRow(this)
            .Append(Tweens.Value(this, 0, points / multiplier, CountSeconds, shown => number.Text = $"+{Kit.Amount((long)MathF.Round(shown))}"))
            .Join(big.ScaleTo(scale, CountSeconds).With(Ease.OutBack));
        if (multiplier > 1)
            show.Append(plate.ScaleTo(1, MultiplySeconds).With(Ease.OutBack)).Append(plate.SlideTo(new Vector2(0, -96), MultiplySeconds).With(Ease.InBack))
                .Call(() =>
                {
                    // The plate vanishes as it reaches the number, in the same step that shows the
                    // full points.
                    plate.Object.Transform.Scale = Vector3.Zero;
                    number.Text = $"+{Kit.Amount(points)}";
                    number.Beat(1.5f);
                });

        show.Interval(HoldSeconds).Append(big.MoveAlong([corner, end], LeaveSeconds).With(Ease.InQuad)).Join(big.ScaleTo(LeftScale * scale, LeaveSeconds))
            .OnComplete(End).UntilHidden();
    }

    /// <summary>Also when the next combo interrupts it: the counter then shows both.</summary>
    void End()
    {
        if (show is null)
            return;

        var ended = show;
        // Cleared before Kill, so that an End called from within it would return at once.
        show = null;
        ended.Kill();
        big.SetActive(false);
        MergeComboLightningsCanvas.Instance?.Land();
    }
}
