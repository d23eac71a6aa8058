/*
 * Builds the container, the level view and the two goal rows in the style of the variant. Rows
 * stay inactive until SetGoal shows them, and their index in targetRows ties each to the goal at
 * the same index.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class TargetUIControllerObjective
{
    const int RowCount = 2;

    readonly List<ObjectiveTargetRowUI> targetRows = [];
    ObjectiveRowLayout rowLayout;
    ObjectiveLevelView levelView;

    public SceneObject ObjectiveUIContainer { get; private set; }

    /// <summary>
    /// Variant is read here, so it must be set before this runs; a later change doesn't restyle the
    /// rows.
    /// </summary>
    protected override void BuildLook()
    {
        ObjectiveUIContainer = Object.AddChild("Objective").At(204, 112, ObjectivePlaqueArt.Width, ObjectivePlaqueArt.Height);
        levelView = ObjectiveUIContainer.Add<ObjectiveLevelView>(view => view.HasPlaque = Variant == ObjectiveUIVariant.Bar);
        rowLayout = ObjectiveUIContainer.Add<ObjectiveRowLayout>();
        for (var i = 0; i < RowCount; i++)
        {
            var row = ObjectiveUIContainer.AddChild("Goal");
            row.SetActive(false);
            targetRows.Add(Variant == ObjectiveUIVariant.Bar ? row.Add<ObjectiveTargetRowBar>() : row.Add<ObjectiveTargetRowFlipCard>());
        }

        new LabelGroup().Add([.. targetRows.Select(static row => row.CaptionLabel)]);
    }
}
