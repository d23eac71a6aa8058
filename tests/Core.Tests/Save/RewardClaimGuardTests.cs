/*
 * Checks when RewardClaimGuard allows a delivery and when a claim holds up other grants.
 * CanDeliver turns false during a grant, without a level or a save, and after a race reward was
 * interrupted. BlocksOtherGrants also reacts to claims that wait in the save, but during a grant
 * only to certain claim types. The tests set the claim lists and globals directly on the game that
 * PlayingPlayer provides.
 */
using LavaQuest;
using MissionCenter.Controllers;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Calendar;
using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.Core;

namespace Game.Tests.Save;

public sealed class RewardClaimGuardTests : IDisposable
{
    readonly PlayingPlayer player = new();

    GameData Save => player.Save;

    public void Dispose() => player.Dispose();

    /// <summary>
    /// The flag tells whether a grant of this type also sets IsApplying and BlocksOtherGrants;
    /// CanDeliver is false during any of them.
    /// </summary>
    [Theory]
    [InlineData(typeof(LavaQuestClaim), true)]
    [InlineData(typeof(CollectionClaim), true)]
    [InlineData(typeof(CalendarClaim), true)]
    [InlineData(typeof(DailyBonusClaim), true)]
    [InlineData(typeof(AncientAdventureClaim), true)]
    [InlineData(typeof(DrillMilestoneClaim), false)]
    [InlineData(typeof(MissionChestClaim), false)]
    [InlineData(typeof(SeasonPassClaim), false)]
    [InlineData(typeof(RaceRewardRecord), false)]
    public void Nothing_else_is_paid_while_a_claim_is(Type claim, bool sharesTheGuard)
    {
        Assert.True(RewardClaimGuard.CanDeliver);

        // The exception passes through Run to the caller, and the guard has to be free again
        // afterwards, or no later reward could be delivered.
        Assert.Throws<IOException>(() => GrantInProgress.Run(Activator.CreateInstance(claim)!, () =>
        {
            Assert.False(RewardClaimGuard.CanDeliver);
            Assert.Equal(sharesTheGuard, RewardClaimGuard.IsApplying);
            Assert.Equal(sharesTheGuard, RewardClaimGuard.BlocksOtherGrants);
            throw new IOException("The disk is full.");
        }));

        Assert.True(RewardClaimGuard.CanDeliver);
        Assert.False(RewardClaimGuard.BlocksOtherGrants);
    }

    [Fact]
    public void A_claim_is_pending_until_it_is_paid()
    {
        (Action Claim, Action Pay)[] features =
        [
            (() => Save.LavaQuestClaims = [null!, new()], () => Save.LavaQuestClaims![1].Applied = true),
            (() => Save.CollectionClaims = [new()], () => Save.CollectionClaims![0].Applied = true),
            (() => Save.CalendarClaims = [new()], () => Save.CalendarClaims![0].Applied = true),
            (() => Save.DailyBonusClaims = [new()], () => Save.DailyBonusClaims![0].Applied = true),
            (() => Save.AncientAdventureClaims = [new()], () => Save.AncientAdventureClaims![0].PreparedOnly = true),
        ];

        // Each claim is settled before the next is added, so every answer depends on one feature
        // alone. The null entry in the first list must be skipped, and the last feature is settled
        // by PreparedOnly instead of Applied.
        foreach (var (claim, pay) in features)
        {
            claim();
            Assert.True(RewardClaimGuard.BlocksOtherGrants);
            Assert.True(RewardClaimGuard.CanDeliver);

            pay();
            Assert.False(RewardClaimGuard.BlocksOtherGrants);
        }
    }

    [Fact]
    public void Nothing_is_paid_without_a_level_or_after_a_payment_broke_off()
    {
        Save.RaceRewards = [new() { Interrupted = true }];
        Assert.False(RewardClaimGuard.CanDeliver);

        // Removes the interrupted reward, so that only the missing level can explain the next
        // refusal.
        Save.RaceRewards = [];
        GlobalVariables.CurrentLevelData = null!;
        Assert.False(RewardClaimGuard.CanDeliver);

        GlobalVariables.GameData = null!;
        Assert.False(RewardClaimGuard.CanDeliver);
        Assert.False(RewardClaimGuard.HasPendingClaim);
    }
}
