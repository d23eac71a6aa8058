/*
 * Supplies what MissionsBasePopup leaves open for the pursuit missions: the scene, the points bar,
 * the places of the chests and the flight of the magnifiers. The base calls BuildScene and
 * BuildBoard while it builds the page, PlaceOf for each chest, Fly after a claim and RefreshBoard
 * from its Refresh. The bar and its label follow Missions.CurrentProgress, and displayed carries
 * what they show from one refresh to the next.
 */
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The missions for points. The chests open one after another as the points add up.</summary>
public sealed class MissionPursuitPopup : MissionsBasePopup
{
    const float BarLeft = 96;
    const float BarWidth = 888;
    const float BarHeight = 50;
    const float BarTop = BoardTop + 186;
    const float CountSeconds = 0.6f;
    const int FlyingMagnifiers = 5;
    const float MagnifierIntervalSeconds = 0.2f;
    const float MagnifierFlightSeconds = 0.6f;

    ProgressBar bar = null!;
    Label points = null!;
    Picture magnifier = null!;
    Tween? counting;

    /// <summary>The points that the bar shows; -1 before it has shown any.</summary>
    float displayed = -1;

    public static MissionPursuitPopup? Instance => The<MissionPursuitPopup>();

    public override MissionVariant Variant => MissionVariant.Pursuit;

    protected override void BuildScene()
    {
        Kit.Picture(Object, new TownArt()).At(0, 0).CatchesTouches = true;
        Kit.Picture(Object, new ThiefArt()).At(720, 188);
        foreach (var (x, y, size, turn) in ((int, int, int, int)[])[(700, 482, 40, 20), (610, 400, 34, -30), (770, 420, 30, 10)])
            Kit.Picture(Object, new IconArt(Icon.Coin, size)).CentredAt(x, y).Object.Transform.Angles = new Vector3(0, 0, turn);

        Kit.Picture(Object, new DetectiveArt(1.1f)).At(330 - 190 * 1.1f, 408 - 190 * 1.1f);
    }

    protected override void BuildBoard()
    {
        Kit.Picture(Object, new PointsTrackArt(BarWidth, BarHeight)).At(BarLeft, BarTop);
        bar = Kit.BackdropBar(Object, BarWidth, Palette.Orange, BarHeight).At(BarLeft, BarTop);
        points = Kit.Number(Object, size: 38, on: MissionLook.TownNight).At(BarLeft + 0.76f * BarWidth, BarTop + 25, 230);
        magnifier = Kit.Picture(Object, new IconArt(Icon.Magnifier, 92)).CentredAt(BarLeft - 10, BarTop + 16);
    }

    protected override (float X, float Y, float Length) PlaceOf(StageChest chest)
    {
        var isLast = chest.Id == Missions.Chests.Count - 1;
        // At least 0.1 keeps early chests off the start of the bar, and Max avoids a division by
        // zero. A chest at 50 of 200 points stands at 96 + 888 * 0.25 = 318.
        var share = Math.Clamp((float)chest.NeededPoints / Math.Max(1, Missions.MaxProgress), 0.1f, 1);
        return (BarLeft + BarWidth * share - (isLast ? 26 : 0), BarTop - (isLast ? 48 : 43), isLast ? 126 : 112);
    }

    protected override Tween Fly(Vector2 from, int stage)
    {
        var row = new TweenRow(this);
        for (var i = 0; i < FlyingMagnifiers; i++)
            row.CallAt(i * MagnifierIntervalSeconds, () => FlyOne(Icon.Magnifier, from, magnifier, length: 68));

        // The last magnifier leaves after 4 * 0.2 = 0.8 s, and this interval gives it time to
        // land. The base finishes the claim only when the returned row completes.
        return row.Interval(MagnifierFlightSeconds);
    }

    protected override void RefreshBoard()
    {
        // A chest that can be opened comes before the other sentences. Once the time is over, the
        // base replaces the sentence after this call.
        Sentence = Texts.Get(Missions.AnyClaimableChest ? "Mission_Pursuit_Open"
            : Missions.Chests.All(static chest => chest.ClaimStatus == StageChestClaimStatus.Claimed) ? "Mission_AllDone"
            : "Mission_Pursuit_Goal");
        SetProgressVisuals();
    }

    /// <summary>The first time at once; later it counts on from the points shown.</summary>
    void SetProgressVisuals()
    {
        var (current, all) = (Missions.CurrentProgress, Missions.MaxProgress);
        counting?.Kill();
        // Fewer points than the bar shows are set at once, not counted down.
        if (displayed < 0 || displayed > current)
        {
            Show(current);
            return;
        }

        counting = Tweens.Value(this, displayed, current, CountSeconds, Show).With(Ease.OutQuad);

        void Show(float value)
        {
            // Kept at each step, so a count that is killed halfway goes on from there: stopped at
            // 52 on its way from 40 to 60, with 80 points by now, it runs from 52 to 80.
            displayed = value;
            bar.Share = all == 0 ? 0 : value / all;
            points.Text = $"{Kit.Amount((long)MathF.Round(value))}/{Kit.Amount(all)}";
        }
    }
}
