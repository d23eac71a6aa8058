/*
 * Looks up the limiter row of a stage, from which InGameElementPerTypeLimitResolver takes its
 * limits when the difficulty engine provides none.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the limits of each stage.</summary>
[StandIn("elements")]
public sealed partial class IngameElementLimiterController : Component
{
    public static IngameElementLimiterController? Instance => The<IngameElementLimiterController>();

    public StageTable<LimiterBalance>? InGameElementLimiter;

    /// <summary>
    /// Null without a table or with an empty one; the resolver, if given no explicit limits, then
    /// only raises negative counts to 0.
    /// </summary>
    public LimiterBalance? GetLimiterBalance(int checkpointStage) => InGameElementLimiter?.At(checkpointStage);
}
