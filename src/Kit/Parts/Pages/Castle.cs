namespace UiKit;

/// <summary>The home page's castle scene, with waving flags, drifting clouds and the goal coin.</summary>
[Scenery]
public sealed partial class Castle : Component
{
    /// <summary>Cloud speed in units per second.</summary>
    const float CloudSpeed = 8;

    /// <summary>Clouds fade out within this distance of the screen edge.</summary>
    const float CloudFadeDistance = 80;

    const float FlagsPerSecond = 0.45f;

    /// <summary>How much a flag is foreshortened when it turns away.</summary>
    const float FlagTurn = 0.16f;

    /// <summary>The value of the coin on the keep.</summary>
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
        var left = at.AnchoredPosition.X - pivot + CloudSpeed * Time.Delta;
        if (left > room)
            left = 0;

        at.AnchoredPosition = at.AnchoredPosition with { X = left + pivot };
        cloud.Color = SKColors.White.Fade(Math.Clamp(Math.Min(left, room - left) / CloudFadeDistance, 0, 1));
    }
}
