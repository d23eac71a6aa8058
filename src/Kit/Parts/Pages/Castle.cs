namespace UiKit;

/// <summary>The castle in its garden, behind a whole page: flags wave, clouds drift, and the goal shines on the keep.</summary>
public sealed partial class Castle : Component
{
    /// <summary>Units a second.</summary>
    const float Wind = 8;

    /// <summary>So far from the edge of the page a cloud begins to dissolve: beside it the country goes on without clouds.</summary>
    const float NearEdge = 80;

    const float FlagsPerSecond = 0.45f;

    /// <summary>How much a flag is foreshortened when it turns away.</summary>
    const float FlagTurn = 0.16f;

    /// <summary>The number on the coin that stands on the keep.</summary>
    public int Goal
    {
        get;
        set
        {
            field = value;
            goalCoin?.Art = new CoinArt(value, CastleArt.GoalDiameter / 2);
        }
    }

    protected override void EachFrame()
    {
        foreach (var cloud in clouds)
            Drift(cloud);

        var moment = (float)(Time.Now * FlagsPerSecond % 1) * MathF.Tau;
        for (var i = 0; i < flags.Length; i++)
            flags[i].Transform.Scale = new Vector3(1 - FlagTurn * (0.5f + 0.5f * MathF.Sin(moment + 1.7f * i)), 1, 1);
    }

    static void Drift(Picture cloud)
    {
        var at = cloud.Object.Transform;
        var room = Screen.Width - at.Width;
        var pivot = at.Pivot.X * at.Width;
        var left = at.AnchoredPosition.X - pivot + Wind * Time.Delta;
        if (left > room)
            left = 0;

        at.AnchoredPosition = at.AnchoredPosition with { X = left + pivot };
        cloud.Color = SKColors.White.Fade(Math.Clamp(Math.Min(left, room - left) / NearEdge, 0, 1));
    }
}
