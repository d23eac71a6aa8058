/*
 * Sets out the stage chests in a row and marks the stage the player is working on. BuildScene and
 * BuildBoard create the pictures, and RefreshBoard moves the rays and key rack to the first
 * unclaimed stage and picks the sentence. PlaceOf and RefreshBoard use the same column formula, so
 * a change to one must be made in the other.
 */
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The missions by stages. Each mission gives a key, and a stage's keys open its chest.</summary>
public sealed class MissionCenterPopup : MissionsBasePopup
{
    const float FirstChest = 164;
    const float ChestStep = 251;

    Picture rays = null!;
    Picture rack = null!;
    Picture target = null!;

    public static MissionCenterPopup? Instance => The<MissionCenterPopup>();

    public override MissionVariant Variant => MissionVariant.Center;

    protected override void BuildScene()
    {
        Kit.Picture(Object, new MeadowArt()).At(0, 0).CatchesTouches = true;
        target = Kit.Picture(Object, new TargetStandArt()).At(600, 204);
        Kit.Picture(Object, new ArcherArt(1.08f)).At(268 - 190 * 1.08f, 404 - 190 * 1.08f);
    }

    protected override void BuildBoard()
    {
        rays = Kit.Picture(Object, new RaysArt(120, Palette.Glow, 0.6f, 14));
        rack = Kit.Picture(Object, new KeyRackArt(0, MissionSetDatabase.MissionCount));
    }

    /// <summary>
    /// Chests grow along the row: chest 0 stands at 164 with length 126, chest 2 at 666 with length
    /// 142.
    /// </summary>
    protected override (float X, float Y, float Length) PlaceOf(StageChest chest) => (FirstChest + ChestStep * chest.Id, BoardTop + 152, 126 + 8 * chest.Id);

    /// <summary>
    /// The stage serves as an index into Chests, so it must have a chest there.
    /// </summary>
    protected override Tween Fly(Vector2 from, int stage) => FlyOne(Icon.Key, from, Chests[stage], length: 66);

    protected override void RefreshBoard()
    {
        var stage = Missions.FirstUnclaimedStage;
        var ready = Missions.Chests.FirstOrDefault(static chest => chest.ClaimStatus == StageChestClaimStatus.Claimable);
        var keys = Missions.GetCards(stage).Count(static card => card.ClaimStatus == MissionClaimStatus.Claimed);
        // False when even the stage returned is claimed; rays and rack then disappear.
        var hasOpenStage = !Missions.IsStageClaimed(stage);
        var x = FirstChest + ChestStep * stage;
        rays.CentredAt(x, BoardTop + 150).Object.SetActive(hasOpenStage);
        rack.CentredAt(x, BoardTop + 227).Object.SetActive(hasOpenStage);
        rack.Art = new KeyRackArt(keys, MissionSetDatabase.MissionCount);
        target.Art = new TargetStandArt(Arrows: Missions.GetCompletedStagesCount());
        // A chest ready to open takes precedence over the goal. Adding 1 makes chest 0 read as 1.
        Sentence = ready is not null ? Texts.Get("Mission_Center_OpenFormat", ready.Id + 1)
            : hasOpenStage ? Texts.Get("Mission_Center_Goal")
            : Texts.Get("Mission_AllDone");
    }
}
