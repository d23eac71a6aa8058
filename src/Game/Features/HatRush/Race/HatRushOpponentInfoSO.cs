/*
 * Maps each curve type to a function from the time in the race to a pace value. Of picks the
 * function, mostly one of the library's easings, and GetOpponentScorePoint evaluates it.
 */
namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>An opponent's pace over the race. Each opponent is given one, but the standings follow from the league alone.</summary>
public sealed record HatRushOpponentInfoSO(Func<float, float> OpponentSpeedCurve)
{
    /// <summary>
    /// Five equal steps: time 0.5 gives floor(2.5) / 5 = 0.4, anything from 0 to just below 0.2
    /// gives 0, and 1 is reached only at time 1.
    /// </summary>
    const int Stairs = 5;

    /// <summary>
    /// None, Curve_EaseLinear and any undefined value, such as one from stored data, take the last
    /// arm and run linearly, so no type throws.
    /// </summary>
    public static HatRushOpponentInfoSO Of(HatRushOpponentCurveType type) => type switch
    {
        HatRushOpponentCurveType.Curve_EaseInOutSin => Eased(Ease.InOutSine),
        HatRushOpponentCurveType.Curve_EaseInQuad => Eased(Ease.InQuad),
        HatRushOpponentCurveType.Curve_EaseOutQuad => Eased(Ease.OutQuad),
        HatRushOpponentCurveType.Curve_Stairs => new(static time => MathF.Floor(time * Stairs) / Stairs),
        HatRushOpponentCurveType.Curve_Custom1 => Eased(Ease.InSine),
        HatRushOpponentCurveType.Curve_Custom2 => Eased(Ease.OutSine),
        HatRushOpponentCurveType.Curve_Custom3 => Eased(Ease.InCubic),
        HatRushOpponentCurveType.Curve_Custom4 => Eased(Ease.OutCubic),
        HatRushOpponentCurveType.Curve_Custom5 => Eased(Ease.InOutCubic),
        _ => Eased(Ease.Linear),
    };

    public float GetOpponentScorePoint(float time) => OpponentSpeedCurve(time);

    static HatRushOpponentInfoSO Eased(Ease ease) => new(time => Easing.At(ease, time));
}

public enum HatRushOpponentCurveType
{
    None, Curve_EaseLinear, Curve_EaseInOutSin, Curve_EaseInQuad, Curve_EaseOutQuad, Curve_Stairs,
    Curve_Custom1, Curve_Custom2, Curve_Custom3, Curve_Custom4, Curve_Custom5,
}
