namespace Engine;

/// <summary>Arranges children in a grid of equal cells, from the upper left.</summary>
public sealed class GridLayout : Layout
{
    public Vector2 CellSize { get; set => Set(ref field, value); } = new(100);

    /// <summary>The gaps between columns and between rows.</summary>
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>Cells in a row; 0 = as many as fit.</summary>
    public int Columns { get; set => Set(ref field, value); }

    /// <summary>Aligns an incomplete last row on its own instead of keeping it in the columns.</summary>
    public bool AlignsLastRow { get; set => Set(ref field, value); }

    internal override float Needed(int axis)
    {
        var count = Members().Count;
        var cells = axis == 1 ? Rows(count) : Columns > 0 ? Math.Min(Columns, count) : ColumnCount;
        return Padding.Sum(axis) + Length(cells, axis);
    }

    internal override void Arrange(int axis)
    {
        var children = Members();
        var columns = ColumnCount;
        var room = Object.Transform.Size[axis] - Padding.Sum(axis);
        var widest = Math.Min(columns, children.Count);
        for (var i = 0; i < children.Count; i++)
        {
            var cells = axis == 1 ? Rows(children.Count)
                : AlignsLastRow ? Math.Min(columns, children.Count - i / columns * columns)
                : widest;
            var first = Padding.Before(axis) + (room - Length(cells, axis)) * Align.Before(axis);
            var cell = axis == 0 ? i % columns : i / columns;
            Put(children[i], axis, first + cell * (CellSize[axis] + Spacing[axis]), CellSize[axis]);
        }
    }

    int ColumnCount
    {
        get
        {
            if (Columns > 0)
                return Columns;

            var room = Object.Transform.Width - Padding.Sum(0) + Spacing.X;
            var step = CellSize.X + Spacing.X;
            return step <= 0 ? 1 : Math.Max(1, (int)(room / step + 0.001f));
        }
    }

    int Rows(int count)
    {
        var columns = ColumnCount;
        return (count + columns - 1) / columns;
    }

    float Length(int cells, int axis) => cells <= 0 ? 0 : cells * (CellSize[axis] + Spacing[axis]) - Spacing[axis];
}
