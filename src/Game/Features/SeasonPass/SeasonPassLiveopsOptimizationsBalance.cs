/*
 * Builds the setup that SeasonPassRemoteConfig applies in its constructor, so an active pass with
 * rewards from the built-in table exists before any served setup is applied.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>The built-in season pass setup.</summary>
public static class SeasonPassLiveopsOptimizationsBalance
{
    public static SeasonPassSetup CreateSetup()
    {
        var setup = SeasonPassSetup.CreateDefaultActive();
        (setup.forceToClaim, setup.seasonPassUIType, setup.rewards) = (true, 1, CreateRewards());
        return setup;
    }

    public static SeasonPassRemoteRewardBundleData CreateRewards() => BuiltInSetups.Read<SeasonPassRemoteRewardBundleData>("season-pass/rewards");
}
