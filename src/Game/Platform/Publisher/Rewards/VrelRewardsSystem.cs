/*
 * Holds the one system that credits and shows rewards. Current creates the default on first use,
 * so SetSystem has to run before anything reads Current; a later call still replaces the system
 * but logs a warning. GrantReward wraps a single reward into a list, so that one reward and a
 * batch take the same path.
 */
namespace VrelStudios.Ruvar.Core.UICommons;

/// <summary>How the publisher's packages credit a reward and show it. A game may replace the default once, at start.</summary>
public abstract class VrelRewardsSystem
{
    protected const string ResourceExplosionSound = "reward";
    protected const string ResourceLandedSound = "coin";

    static VrelRewardsSystem? current;

    public static VrelRewardsSystem Current
    {
        get
        {
            if (current is null)
                VrelLog.Log("No rewards system. Creating default ExplosionAnimRewards instance.");
            return current ??= new ExplosionAnimRewards();
        }
    }

    public static void SetSystem(VrelRewardsSystem system)
    {
        var name = system.GetType().Name;
        // Tested by type, so an ExplosionAnimRewards that was set explicitly leads to this warning
        // as well.
        if (current is ExplosionAnimRewards)
        {
            VrelLog.LogWarning(
                "Rewards system has already been set. Make sure you call VrelRewardsSystem.SetSystem before any rewards are given from Vrel packages.");
        }
        else if (current is not null)
        {
            VrelLog.LogWarning("Rewards system has already been set. VrelRewardsSystem.SetSystem should be called only once. "
                + $"Switching from a {current.GetType().Name} to a {name} system.");
        }

        VrelLog.Log($"Rewards system set to {name}", VrelLog.LogLevel.Minimal);
        // Reached after a warning too, so the last call wins.
        current = system;
    }

    public static void GrantReward(Reward reward, Picture? source, Action? onClose = null) => Current.GrantRewards([new(reward, source)], onClose);

    public abstract void GrantRewards(IReadOnlyList<RewardData> rewards, Action? onClose);
}
