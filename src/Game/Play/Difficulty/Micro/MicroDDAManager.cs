using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Decides whether one level should be a step harder or easier than the global difficulty.</summary>
public static class MicroDDAManager
{
    /// <summary>1 for harder, -1 for easier, 0 for no change. A win streak is judged first.</summary>
    public static int Evaluate(DDAGameContext context, DDAMicroParams micro)
    {
        if (context.IsTutorial)
            return 0;
        if (micro.HasRuleExists(DDA_MicroRules.FailControl) && micro.FailControl > 0 && context.SuccessStreak >= micro.FailControl && !micro.ForbidsHarder())
            return 1;

        var hasOtherHelp = micro.HasRuleExists(DDA_MicroRules.DontEasyOnEndless) && context.IsEndlessActive
            || micro.HasRuleExists(DDA_MicroRules.BoosterControl) && context.HasShuffleOrRentBooster;
        return IsAttemptLimitReached(context, micro) && !hasOtherHelp && !micro.ForbidsEasier() ? -1 : 0;
    }

    public static bool IsAttemptLimitReached(DDAGameContext context, DDAMicroParams? micro) =>
        micro is { MaxAttemptInSession: > 0 } && micro.HasRuleExists(DDA_MicroRules.MaxAttemptInSession) && context.AttemptsInSession >= micro.MaxAttemptInSession;
}
