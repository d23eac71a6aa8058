/*
 * Plays the daily login reward for the wrong-clock tests, with a served setup that replaces the
 * game's table. Begin claims the gift of the day, the wrong clock only lets the window appear, and
 * Finish tries today and three more days. ClaimToday is the shared step and tells whether a gift
 * was taken.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.LoginReward;

namespace Game.Tests.Clock;

public sealed class LoginRewardOnWrongClock : EventOnWrongClock
{
    /// <summary>
    /// All nine entries have the same type, tier and amount, so the gold doesn't depend on which
    /// one is prepared or picked.
    /// </summary>
    public override PreparedSave Player => new PreparedSave(18, "Monday 12:00") { SkipsLoginReward = false }.Serve(
        "LoginRewardSetup", new LoginRewardRemoteSetup
        {
            Settings = new() { CycleRuleType = "ALWAYS_OFFER" },
            Table = new() { LowTierAmount = 9, AllRewards = [.. Enumerable.Repeat(new LoginRewardRemoteSetup.EntryData { RewardType = "VUDO", Tier = "LOW", Possibility = 1, Amount = 50 }, 9)] },
        });

    static LoginRewardManager Manager => LoginRewardManager.Instance!;

    public override void Begin(PlayedLevel level) => Assert.True(ClaimToday(level));

    /// <summary>The boxes of a wrong day are opened, but none is picked: that would be the gift of the real one.</summary>
    public override void PlayOnWrongClock(PlayedLevel level) => level.Advance(2);

    /// <summary>Tells whether today or the next days bring boxes.</summary>
    public override string Finish(PlayedLevel level)
    {
        // One letter stands for each of four days: "-BBB" means nothing today and a gift on each
        // of the next three.
        var days = ClaimToday(level) ? "B" : "-";
        for (var day = 0; day < 3; day++)
        {
            level.SkipHours(24);
            level.Restart();
            days += ClaimToday(level) ? 'B' : '-';
        }

        return $"{days}, {GetSetPlayerDataValues.GetMoney()} gold";
    }

    static bool ClaimToday(PlayedLevel level)
    {
        level.Advance(5);
        // With the window closed, the second half isn't evaluated and no reward is registered.
        // With it open, at least one prepared reward must be grantable, or First throws.
        return HomeTurn.IsOpen<LoginRewardWindow>() && Manager.TryRegisterPendingReward(Manager.PreparedRewards.First(static entry => entry.CanBeGranted));
    }
}
