/*
 * Explains a shuffle with a picture: two mixed slots on the left, two sorted ones on the right and
 * the booster between them. BuildLook sizes the stage and calls AddSlots for each pair, then adds
 * the hint label and the choice buttons.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class NMMSubSectionUIController
{
    const float SlotScale = 0.72f;
    /// <summary>
    /// The gap of 18 is scaled along with the slot, to 0.72 * 18 = 12.96 on the stage.
    /// </summary>
    const float SlotStep = SlotScale * (SlotPlan.Width + 18);
    const float StageWidth = 780;
    const float StageHeight = SlotScale * SlotPlan.Height;

    /// <summary>The example slots before and after a shuffle, back to front.</summary>
    static readonly int[][] before = [[2, 5, 5, 7, 2, 2, 5, 7, 7, 2], [7, 7, 2, 5, 5, 2, 7, 5, 2, 5]];
    static readonly int[][] after = [[2, 2, 2, 2, 2, 2, 2, 2, 2, 2], [5, 5, 5, 7, 7]];

    Label hint;

    protected override void BuildLook()
    {
        var stage = Object.AddChild("Stage");
        stage.Transform.Size = new Vector2(StageWidth, StageHeight);
        AddSlots(stage, 0, before);
        // Starting two steps before the right edge makes the second pair end exactly there.
        AddSlots(stage, StageWidth - 2 * SlotStep, after);
        Kit.Picture(stage, GlyphArt.Booster(Glyph.Shuffle, 150)).CentredAt(StageWidth / 2, StageHeight / 2);

        hint = Kit.Sentence(Object);
        Object.AddChild("Choice").Add<NoMoreMovesChoice>();
    }

    static void AddSlots(SceneObject stage, float x, int[][] slots)
    {
        foreach (var (i, coins) in slots.Index())
        {
            var slot = Kit.Picture(stage, new SlotArt(SlotLook.Open, coins.Length)).Object;
            foreach (var (place, value) in coins.Index())
            {
                var centre = SlotPlan.FaceCentre(place);
                // The values run back to front, so the last coin is the front one.
                Kit.Picture(slot, new StandingCoinArt(value, Front: place == coins.Length - 1)).CentredAt(centre.X, centre.Y);
            }

            // The ring needs a full slot of one value; 5, 5, 5, 7, 7 has two values and gets none.
            if (coins.Length == SlotPlan.Places && coins.Distinct().Count() == 1)
                Kit.Picture(slot, new CompletedRingArt()).At(0, 0);

            slot.Transform.Scale = new Vector3(SlotScale);
            // The first slot's centre lies half a step from x, the second's one and a half.
            slot.CentredAt(x + (i + 0.5f) * SlotStep, StageHeight / 2);
        }
    }
}
