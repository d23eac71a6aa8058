/*
 * Runs an undo on a tap and polls in each frame whether a step is available.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The undo tile, greyed out while there is nothing to undo.</summary>
public sealed class UndoBoosterButton : BoosterBarButton
{
    bool wasUsable;

    public override BoosterTypes BoosterType => BoosterTypes.UNDO;

    protected override float IndicateStrength => 0.25f;

    protected override bool IsUsable => UndoBoosterController.Instance is { HasStepToUndo: true };

    protected override void Begin()
    {
        if (UndoBoosterController.Instance?.Undo() != true)
            Tile.Refuse();
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (IsUsable == wasUsable)
            return;

        // Flipping stores the new IsUsable, as the two differ here; the following frames return
        // early until it changes again.
        wasUsable = !wasUsable;
        UpdateButtonUI();
    }
}
