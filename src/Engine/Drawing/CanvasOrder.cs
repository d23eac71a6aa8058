namespace Engine;

/// <summary>The canvases that are drawn by themselves, lowest first: the order for drawing and, backwards, for touches.</summary>
sealed class CanvasOrder
{
    readonly List<Canvas> canvases = [];

    /// <summary>The list is good until the next call.</summary>
    public List<Canvas> Of(World world)
    {
        canvases.Clear();
        foreach (var component in world.Instances.AllOf(typeof(Canvas)))
        {
            var canvas = (Canvas)component;
            if (canvas.Object.IsActive && canvas.Enabled && IsDrawnByItself(canvas) && IsShown(canvas))
                canvases.Add(canvas);
        }

        SortStable();
        return canvases;
    }

    void SortStable()
    {
        for (var i = 1; i < canvases.Count; i++)
        {
            var moved = canvases[i];
            var place = i;
            for (; place > 0 && canvases[place - 1].Order > moved.Order; place--)
                canvases[place] = canvases[place - 1];

            canvases[place] = moved;
        }
    }

    static bool IsDrawnByItself(Canvas canvas) =>
        canvas.OverridesOrder || canvas.Object.Parent?.GetInParents<Canvas>() is null;

    static bool IsShown(Canvas canvas)
    {
        for (var at = canvas.Object; at is not null; at = at.Parent)
        {
            if (at.Get<Canvas>() is { IsDrawn: false })
                return false;
        }

        return true;
    }
}
