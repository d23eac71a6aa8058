namespace Quenmarsh.Vellacor.Endless;

/// <summary>A column or row of event buttons. Visible buttons close up in their order, with the locked ones last.</summary>
public sealed class HomeButtonGroup : Component
{
    const float ButtonSide = 140;
    const float PlankMargin = 24;
    const float PlankOffset = 112;

    readonly List<(SceneObject Cell, int Order)> cells = [];
    readonly List<SceneObject> visible = [];

    /// <summary>The upper left corner of the first button; for a row on a plank, the middle of its upper edge.</summary>
    public Vector2 Origin { get; set; }

    public Vector2 Step { get; set; }

    /// <summary>The shelf under a row. It is as wide as its buttons and hidden without any.</summary>
    public Picture? Plank { get; set; }

    public SceneObject AddCell(string name, int order)
    {
        var cell = Object.AddChild(name).At(Origin.X, Origin.Y, ButtonSide, ButtonSide);
        cells.Insert(cells.FindLastIndex(other => other.Order <= order) + 1, (cell, order));
        return cell;
    }

    /// <summary>Runs every frame; setting an unchanged position costs nothing.</summary>
    protected override void LateInFrame()
    {
        visible.Clear();
        CollectVisible(locked: false);
        CollectVisible(locked: true);

        var width = Math.Max(0, visible.Count - 1) * Step.X + ButtonSide;
        var first = Plank is null ? Origin : Origin with { X = Origin.X - width / 2 };
        for (var i = 0; i < visible.Count; i++)
            visible[i].At(first.X + i * Step.X, first.Y + i * Step.Y);

        Plank?.Object.SetActive(visible.Count > 0);
        Plank?.At(first.X - PlankMargin, first.Y + PlankOffset, width + 2 * PlankMargin, ShelfArt.Height);
    }

    void CollectVisible(bool locked)
    {
        foreach (var (cell, _) in cells)
        {
            if (!cell.IsActive)
                continue;

            var face = cell.Get<HomeEventButton>()?.Face ?? HomeFace.Running;
            if (face != HomeFace.Hidden && face == HomeFace.Locked == locked)
                visible.Add(cell);
        }
    }
}
