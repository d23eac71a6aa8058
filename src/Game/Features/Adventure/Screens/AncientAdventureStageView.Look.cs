/*
 * Builds the scenery of the stage view and lays out its stones. BuildLook stacks everything under
 * one scene object, so that a single scale zooms the whole picture; later children cover earlier
 * ones, and the avatar comes last. BuildSteps replaces the stones when their number changes,
 * taking each place from PlaceOf, which spreads them evenly along a fixed path. The other half of
 * the class sets the state: it must call Prepare before the view is shown, as the doors get their
 * places and the gold labels their texts there.
 */
namespace Quenmarsh.AncientAdventure;

partial class AncientAdventureStageView
{
    const float StoneTop = 44;
    const float GateFocusY = 800;
    const float GuardianScale = 0.86f;
    const float HorizonY = 960;
    /// <summary>
    /// As many as the points of the shorter way, so each stone lies exactly on a point.
    /// </summary>
    const int OfferStones = 7;
    const float OfferStoneScale = 0.9f;

    static readonly Vector2 shorePlace = new(190, 1590);
    static readonly Vector2 offerPlace = new(786, 1150);
    static readonly Vector2 firstFallPlace = new(420, 1470);

    /// <summary>Within the gate, behind whose frame they slide.</summary>
    static readonly Vector2 leftDoorPlace = new(72, 129);
    static readonly Vector2 rightDoorPlace = new(212, 129);

    /// <summary>
    /// The way to the gate. Stages with another number of stones spread them along it. On the last one, the player's portrait stays below the gold that the gate pays.
    /// </summary>
    static readonly Vector2[] way = [new(462, 1548), new(738, 1504), new(846, 1386), new(616, 1316), new(352, 1273), new(296, 1174), new(512, 1110)];

    /// <summary>With more bends, for long stages.</summary>
    static readonly Vector2[] longWay =
    [
        new(440, 1560), new(664, 1537), new(856, 1479), new(880, 1374), new(700, 1323), new(500, 1351), new(304, 1314), new(210, 1228), new(356, 1152), new(530, 1110),
    ];

    /// <summary>What three tiles of each sign pay.</summary>
    readonly List<Label> goldTexts = [];

    SceneObject scene;
    SceneObject stones;
    Picture leftDoor;
    Picture rightDoor;
    Picture offerStone;
    AncientAdventureStageAvatar avatar;

    protected override void BuildLook()
    {
        // It zooms onto the gate.
        scene = Object.AddChild("Scene");
        // The pivot lies 800 below the top, and the position set below puts it at that same point
        // of the page. At scale 1 the scene fills the page exactly; when it grows, the gate's
        // middle stays in place.
        scene.Transform.Pivot = new Vector2(0.5f, 1 - GateFocusY / Screen.Height);
        scene.Transform.SetAnchor(0, 1);
        scene.Transform.SizeDelta = new Vector2(Screen.Width, Screen.Height);
        scene.Transform.AnchoredPosition = new Vector2(Screen.Width / 2, -GateFocusY);

        Kit.Picture(scene, new LagoonArt()).At(0, 0);
        Kit.Picture(scene, new LagoonTempleArt()).At(LagoonTempleArt.Left, LagoonTempleArt.Top);
        var gate = scene.AddChild("Gate").At(398, 690, 284, 242);
        // Cuts off the doors outside the gate's box as they slide apart.
        gate.Add<Mask>();
        leftDoor = Kit.Picture(gate, new GateDoorArt());
        // The same art, mirrored, makes the left door.
        leftDoor.Object.Transform.Scale = new Vector3(-1, 1, 1);
        rightDoor = Kit.Picture(gate, new GateDoorArt());
        Kit.Picture(scene, new GuardianArt(GuardianScale)).At(540 - GuardianArt.Face.X * GuardianScale, 590 - GuardianArt.Face.Y * GuardianScale);
        AddGoldPlate(scene);
        Kit.Picture(scene, new LagoonWaterArt()).At(0, LagoonWaterArt.Top);
        stones = scene.AddChild("Stones");
        stones.Transform.Fill();
        offerStone = Kit.Picture(scene, new StepStoneArt(0, OfferStoneScale, IsCurrent: true));
        offerStone.At(offerPlace.X - StepStoneArt.Centre.X * OfferStoneScale, offerPlace.Y - StepStoneArt.Centre.Y * OfferStoneScale);
        Kit.Picture(scene, new JungleFrameArt()).At(0, 0);
        Kit.Picture(scene, new IconArt(Icon.Map, 118)).CentredAt(104, 1592).Object.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, 0.21f);
        avatar = scene.AddChild("Player").CentredAt(shorePlace.X, shorePlace.Y).Add<AncientAdventureStageAvatar>();
    }

    void AddGoldPlate(SceneObject parent)
    {
        const float Step = 182;
        var types = Enum.GetValues<AncientAdventureTileTypes>();
        // The plate is centred on x 540: four signs, for example, would give a width of 728 and a
        // left edge of 176.
        var plate = Kit.Picture(parent, new GoldRimArt(Step * types.Length, 62)).At(540 - Step * types.Length / 2, 862);
        foreach (var type in types)
        {
            // The enum value serves as the column, and Prepare turns the index in goldTexts back
            // into a type. Both need values that run from 0 without gaps.
            var left = Step * (int)type;
            Kit.Picture(plate, new IconArt(TreasureSigns.IconOf(type), 62)).CentredAt(left + 38, 29);
            goldTexts.Add(Kit.Number(plate, size: 36).At(left + 120, 31, 100));
        }
    }

    void BuildSteps(int count)
    {
        steps.Clear();
        // Goes through a copy, as destroying a stone may change the list of children during the
        // loop.
        foreach (var old in stones.Children.ToList())
            old.Destroy();

        // The nearest stones lie on top, so they are added last.
        for (var number = count; number >= 1; number--)
        {
            var place = PlaceOf(number, count);
            // Stones shrink with distance: with seven, the first at y 1548 gets 0.5 + 588 / 1050 =
            // 1.06, the last at y 1110 gets 0.64. More than eight shrink further to fit, ten of
            // them by 0.8.
            var scale = (0.5f + (place.Y - HorizonY) / 1050) * Math.Min(1, 8f / count);
            var step = stones.AddChild("Stone").CentredAt(place.X, place.Y);
            // The loop counts down, so inserting at the front leaves steps in rising order, and
            // stone n is at index n - 1, where StepAt looks for it. Number and Scale are passed in
            // here because the stone's BuildLook draws with them.
            steps.Insert(0, step.Add<AncientAdventureStepView>(view => (view.Number, view.Scale) = (number, scale)));
        }
    }

    static Vector2 PlaceOf(int number, int count)
    {
        var path = count > way.Length ? longWay : way;
        // Position along the path, in points. Stone 2 of 5 gets 1 / 4 * 6 = 1.5, halfway between
        // the second and third points: (792, 1445). A single stone goes to the end, which also
        // avoids dividing by zero.
        var at = count > 1 ? (number - 1f) / (count - 1) * (path.Length - 1) : path.Length - 1;
        // The last stone would otherwise look for a point after the end; capped, it gets the last
        // segment with a fraction of 1.
        var index = Math.Min((int)at, path.Length - 2);
        return Vector2.Lerp(path[index], path[index + 1], at - index);
    }
}
