/*
 * Holds two parallel tables, one of goal differences and one of progress curves, which IndexOf
 * addresses by curve set and bot. ClassicRaceBotProgressionStrategy reads both: it multiplies a
 * goal by the curve's value and divides by 0.8, so a value of 0.8 already stands for the whole
 * goal.
 */
namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>
/// Five sets of progress curves for a race of one stage against four bots. In each set, two bots come close to the target and two stay
/// behind.
/// </summary>
public static class ClassicRaceBotCurves
{
    public const int SetCount = 5;
    public const int BotCount = 4;

    /// <summary>
    /// One row per set, one column per bot. With a target of 10, bot 1 of set 0 ends at 7.8 at most
    /// by its own curve. The order has to match the curves: bots with -0.1 or -0.3 have a curve
    /// that ends at 1, the others one that ends between 0.45 and 0.54.
    /// </summary>
    static readonly float[] targetDifferences =
    [
        -0.1f, -2.2f, -0.3f, -1.4f,
        -2.2f, -0.1f, -0.3f, -1.4f,
        -1.4f, -0.1f, -2.2f, -0.3f,
        -0.1f, -0.3f, -2.2f, -1.4f,
        -0.3f, -1.4f, -2.2f, -0.1f,
    ];

    /// <summary>
    /// Four curves per set, in bot order. Times have to rise within a curve, since the lookup takes
    /// the first key after the given time. Some curves start above 0, which gives the bot a small
    /// lead at once.
    /// </summary>
    static readonly RaceCurve[] curves =
    [
        Curve((-0.0008532423f, 0.03781256f, 0.4383105f), (0.7091981f, 0.3490355f, 1.555355f), (0.7717919f, 0.5163111f, 1.821384f),
            (0.9258627f, 0.6658168f, 3.236423f), (0.9617016f, 0.8630195f, 4.539572f), (1, 1, 3.576668f)),
        Curve((0.004257202f, 0.05181885f, 0), (0.4619773f, 0.2942744f, 1.735425f), (0.5966065f, 0.3333768f, 0.3791625f),
            (0.8210198f, 0.402575f, -0.1598848f), (0.9121234f, 0.4153614f, 0.0277447f), (0.998291f, 0.456582f, 2)),
        Curve((0, 0.0223999f, 2), (0.3014282f, 0.1821764f, 0.2925031f), (0.5022924f, 0.495065f, 0.6767123f),
            (0.7232285f, 0.6632987f, 0.125105f), (0.8436504f, 0.753892f, -0.0981492f), (1, 1, 0)),
        Curve((0, 0.005065918f, 0), (0.5003881f, 0.2484065f, 0.2391819f), (0.8553141f, 0.4378695f, 1.433679f), (0.9991505f, 0.5182091f, 0)),

        Curve((0, 0, 0.6f), (0.3f, 0.14f, 0.3f), (0.6f, 0.3f, 0.7f), (0.85f, 0.41f, 0.2f), (1, 0.47f, 0.5f)),
        Curve((0, 0.02f, 0.3f), (0.45f, 0.28f, 0.9f), (0.7f, 0.5f, 0.8f), (0.9f, 0.72f, 2.2f), (1, 1, 3)),
        Curve((0, 0, 1.2f), (0.2f, 0.17f, 0.4f), (0.4f, 0.28f, 1), (0.55f, 0.46f, 0.8f), (0.75f, 0.6f, 0.6f), (0.9f, 0.8f, 1.8f), (1, 1, 1.6f)),
        Curve((0, 0, 0.4f), (0.4f, 0.2f, 0.6f), (0.8f, 0.42f, 0.5f), (1, 0.53f, 0.4f)),

        Curve((0, 0, 0.7f), (0.35f, 0.22f, 0.4f), (0.75f, 0.4f, 0.6f), (1, 0.54f, 0.3f)),
        Curve((0, 0.01f, 0.5f), (0.3f, 0.18f, 0.7f), (0.6f, 0.42f, 0.8f), (0.88f, 0.7f, 2), (1, 1, 2.8f)),
        Curve((0, 0, 0.5f), (0.4f, 0.21f, 0.6f), (0.75f, 0.38f, 0.3f), (1, 0.46f, 0.4f)),
        Curve((0, 0, 1), (0.18f, 0.14f, 0.5f), (0.36f, 0.25f, 0.9f), (0.54f, 0.43f, 0.7f), (0.72f, 0.56f, 0.8f), (0.88f, 0.76f, 1.7f), (1, 1, 1.9f)),

        Curve((0, 0.02f, 0.4f), (0.4f, 0.24f, 0.7f), (0.7f, 0.47f, 0.9f), (0.9f, 0.73f, 2), (1, 1, 3)),
        Curve((0, 0, 1.1f), (0.2f, 0.16f, 0.5f), (0.38f, 0.29f, 0.9f), (0.56f, 0.45f, 0.7f), (0.74f, 0.6f, 0.8f), (0.9f, 0.81f, 1.8f), (1, 1, 1.7f)),
        Curve((0, 0, 0.6f), (0.35f, 0.2f, 0.5f), (0.7f, 0.36f, 0.4f), (1, 0.46f, 0.3f)),
        Curve((0, 0, 0.45f), (1, 0.53f, 0.6f)),

        Curve((0, 0, 0.9f), (0.3f, 0.24f, 0.7f), (0.6f, 0.47f, 0.8f), (0.86f, 0.74f, 1.6f), (1, 1, 2)),
        Curve((0, 0, 0.5f), (0.4f, 0.22f, 0.5f), (0.8f, 0.43f, 0.5f), (1, 0.53f, 0.4f)),
        Curve((0, 0, 0.8f), (0.2f, 0.12f, 0.3f), (0.45f, 0.24f, 0.6f), (0.65f, 0.34f, 0.3f), (0.85f, 0.41f, 0.3f), (1, 0.46f, 0.4f)),
        Curve((0, 0.01f, 0.4f), (0.45f, 0.26f, 0.8f), (0.72f, 0.49f, 0.9f), (0.9f, 0.73f, 2.1f), (1, 1, 3.1f)),
    ];

    /// <summary>What a bot's goal differs from the target by. Both indexes are clamped, as below.</summary>
    public static float GetTargetDifference(int curveSet, int bot) => targetDifferences[IndexOf(curveSet, bot)];

    /// <param name="time">The share of the stage that is over.</param>
    public static float Evaluate(int curveSet, int bot, float time) => curves[IndexOf(curveSet, bot)].At(time);

    /// <summary>
    /// Set 2, bot 3 gives 2 * 4 + 3 = 11. Clamping keeps a wrong index from a race's configuration
    /// inside the tables: set 9, bot -1 reads entry 16, the first bot of the last set.
    /// </summary>
    static int IndexOf(int curveSet, int bot) => Math.Clamp(curveSet, 0, SetCount - 1) * BotCount + Math.Clamp(bot, 0, BotCount - 1);

    /// <summary>
    /// One slope serves both sides of a key, so the curve passes through it without a kink.
    /// </summary>
    static RaceCurve Curve(params (float Time, float Value, float Slope)[] keys) =>
        new(Array.ConvertAll(keys, static key => new CurveKey(key.Time, key.Value, key.Slope, key.Slope)));
}
