namespace Quenmarsh.Vellacor.Endless;

partial class RewardChestWithAnimation
{
    const float ChestSize = 440;
    const float RowsAboveChest = 420;
    const float ColumnStep = 236;
    const float RowStep = 250;
    const int MaxColumns = 4;
    const float OpeningSeconds = 0.74f;

    Picture glow;

    /// <summary>The chest's art, centred on the component's object. Set its tier to choose the look.</summary>
    public TreasureChest Chest { get; private set; }

    protected override void BuildLook()
    {
        Chest = Kit.Chest(this, ChestTier.Gold, ChestSize);
        glow = Kit.Glow(Chest, 300);
        glow.Object.SetAsFirstSibling();
        ResetChest();
    }

    /// <summary>Evenly filled rows, each centred; the last row is at height 0 and earlier ones stack above it.</summary>
    static Vector2 SlotPosition(int index, int count)
    {
        var rows = (count + MaxColumns - 1) / MaxColumns;
        var columns = (count + rows - 1) / rows;
        var (row, column) = Math.DivRem(index, columns);
        var inRow = Math.Min(columns, count - row * columns);
        return new Vector2((column - (inRow - 1) / 2f) * ColumnStep, (rows - 1 - row) * RowStep);
    }

    void ResetChest()
    {
        Chest.IsOpen = false;
        Chest.Object.Transform.Scale = Vector3.One;
        Chest.Object.Transform.Angles = Vector3.Zero;
        glow.Object.SetActive(false);
    }

    /// <summary>The chest rattles, crouches and springs open.</summary>
    TweenRow PlayOpening(Action onOpened) => new TweenRow(Chest)
        .Interval(0.2f)
        .Append(Chest.PunchAngles(new Vector3(0, 0, 7), 0.4f, vibrations: 14))
        .Append(Chest.ScaleTo(new Vector3(1.12f, 0.84f, 1), 0.14f))
        .Call(() =>
        {
            Chest.IsOpen = true;
            glow.Object.SetActive(true);
            onOpened();
        })
        .Append(Chest.ScaleTo(new Vector3(0.94f, 1.14f, 1), 0.1f))
        .Append(Chest.ScaleTo(1, 0.3f).With(Ease.OutBack, Motions.Overshoot));
}
