/*
 * Builds the stage of the shuffle lesson: slots, groups of coins, rings, a button and the hand.
 * BuildLook fills the fields that the animation moves and resets, so it has to run before it.
 * AddGroup records where each group starts and where the shuffle takes it.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class ShuffleAnimation
{
    const float StageWidth = 760;
    const float StageHeight = 720;
    const float SlotStep = SlotPlan.Width + 24;
    /// <summary>
    /// Centres three slots: two steps and one more width, with equal margins.
    /// </summary>
    const float FirstSlot = (StageWidth - 2 * SlotStep - SlotPlan.Width) / 2;

    readonly List<VudoGroup> groups = [];

    TileButton shuffleButtonForTutorial;
    SceneObject mergeLines;

    protected override void BuildLook()
    {
        var sheet = AddPopup(Texts.Get("Booster_Shuffle"), Palette.Blue);
        var stage = sheet.Content.AddChild("Stage");
        stage.Transform.Size = new Vector2(StageWidth, StageHeight);
        for (var slot = 0; slot < 3; slot++)
            Kit.Picture(stage, new SlotArt(SlotLook.Open)).At(FirstSlot + slot * SlotStep, 0);

        // First those that lie still, so that the others fly over them.
        AddGroup(stage, value: 2, count: 3, from: (0, 0), to: (0, 0));
        // Slot 0 goes from 2 2 2 5 5 to five 2s, slot 1 from 5 5 5 7 7 to five 5s, and slot 2 from
        // two 2s to two 7s.
        AddGroup(stage, value: 5, count: 3, from: (1, 0), to: (1, 0));
        AddGroup(stage, value: 5, count: 2, from: (0, 3), to: (1, 3));
        AddGroup(stage, value: 7, count: 2, from: (1, 3), to: (2, 0));
        AddGroup(stage, value: 2, count: 2, from: (2, 0), to: (0, 3));

        mergeLines = stage.AddChild("Merge lines");
        mergeLines.Transform.Fill();
        // Only the first two slots end up with five equal coins, so only they get a ring.
        for (var slot = 0; slot < 2; slot++)
            Kit.Picture(mergeLines, new CompletedRingArt()).At(FirstSlot + slot * SlotStep, 0);

        shuffleButtonForTutorial = Kit.TileButton(stage, Glyph.Shuffle, count: 1).CentredAt(StageWidth / 2, 540);
        // The button is just for show; the hand presses it, not the player.
        shuffleButtonForTutorial.Object.Add<Group>(group => group.CatchesTouches = false);
        HandUi = Kit.Picture(stage, new IconArt(Icon.PointingFinger, 150));
        // The order counts, as MoveHand picks by index: 0 rests, 1 points, 2 presses. The first
        // becomes (240, -280) from the middle.
        HandMovePositions = [PlaceOfHand(620, 640), PlaceOfHand(StageWidth / 2 + 20, 630), PlaceOfHand(StageWidth / 2 + 10, 612)];
    }

    /// <summary>From the middle of the stage.</summary>
    static Vector2 PlaceOfHand(float x, float y) => new(x - StageWidth / 2, StageHeight / 2 - y);

    void AddGroup(SceneObject stage, int value, int count, (int Slot, int Place) from, (int Slot, int Place) to)
    {
        var group = stage.AddChild($"Coins {value}").At(PlaceOf(from).X, PlaceOf(from).Y, SlotPlan.Width, SlotPlan.Height);
        var start = group.Transform.AnchoredPosition;
        for (var i = 0; i < count; i++)
            Kit.Picture(group, new StandingCoinArt(value, Front: i == count - 1)).CentredAt(SlotPlan.FaceCentre(i).X, SlotPlan.FaceCentre(i).Y);

        var way = PlaceOf(to) - PlaceOf(from);
        // Places count downwards but anchored positions upwards, so the vertical way is turned
        // round.
        groups.Add(new VudoGroup(group, start, start + new Vector2(way.X, -way.Y)));
    }

    /// <summary>
    /// Only the shift against place 0, because the coins inside a group already start there.
    /// </summary>
    static Vector2 PlaceOf((int Slot, int Place) at) =>
        new(FirstSlot + at.Slot * SlotStep, SlotPlan.FaceCentre(at.Place).Y - SlotPlan.FaceCentre(0).Y);
}
