/*
 * Checks that season rewards and the bonus bank are paid exactly once, even if the program dies or
 * an older season file comes back. The season lives in preferences.json while the receipts of its
 * claims are saved with the game data, so the two can disagree after a restore and the receipts
 * must win. Interruptions are left to ClaimHarness; the other tests set up a season with Start and
 * claim through TryClaim or SeasonPassClaimPersistence.
 */
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Features.PlayedSeason;

namespace Game.Tests.Features;

public sealed class SeasonPassClaimTests
{
    /// <summary>
    /// A step can be claimed once its index is below StepIndex, so step 14 is the lowest start that
    /// allows index 13. The four free rewards add up to 175 gold.
    /// </summary>
    [Fact]
    public void Many_steps_are_paid_once_wherever_the_payment_is_interrupted() => ClaimHarness.PaysOnce(
        Player, static _ => ClaimAndReport([1, 4, 8, 13]), static () => Gold, 175, static _ => Start(step: 14), reportedGold: 175);

    [Fact]
    public void Steps_of_a_season_that_comes_back_are_not_shown_again() =>
        ClaimHarness.IgnoresOldReceipt(Player, static _ => ClaimAndReport([1, 4]), static _ => Start(step: 14));

    [Fact]
    public void A_restored_season_behind_its_receipts_catches_up()
    {
        using var level = new PlayedLevel(Player);
        Start(step: 1);
        var file = Path.Combine(level.Host.Folder, "preferences.json");
        var earlier = File.ReadAllBytes(file);
        Data.StepIndex = 4;
        Assert.True(TryClaim([0, 3]) && SaveLoadController.Instance!.TrySaveGameData());
        // Only the season goes back to step 1; the receipts for indices 0 and 3 stay. A receipt
        // for index 3 proves that step 4 was reached, so StepIndex becomes 4 again, and index 1,
        // which has no receipt, can still be claimed.
        File.WriteAllBytes(file, earlier);
        level.Game.Kill();

        level.Advance(3);
        Assert.Equal((4, 2), (Data.StepIndex, Data.ClaimedNormalRewards.Count));
        Assert.True(TryClaim(1));
    }

    [Fact]
    public void The_bonus_bank_is_paid_once_and_closes_the_season() => ClaimHarness.PaysOnce(
        Player, static _ => SeasonPassClaimPersistence.TryClaimBonusBank(Data.CycleId, out var _), static () => Gold, 700,
        static _ => Start(step: 31, isGolden: true, bank: 700));

    [Fact]
    public void A_restored_season_whose_bank_is_paid_lets_the_next_one_start()
    {
        using var level = new PlayedLevel(Player);
        Start(step: 31, isGolden: true, bank: 700);
        Earn(3);
        var file = Path.Combine(level.Host.Folder, "preferences.json");
        var earlier = File.ReadAllBytes(file);
        // The earlier copy holds three pending keys that the paid season no longer has. The
        // restored season must still count as finished: 100 + 700 gold, not paid again, and a new
        // cycle may start.
        Data.PendingKeys = 0;
        Assert.True(SeasonPassClaimPersistence.TryClaimBonusBank(Data.CycleId, out _) && SaveLoadController.Instance!.TrySaveGameData());
        File.WriteAllBytes(file, earlier);
        level.Game.Kill();

        level.Advance(3);
        Assert.Equal((800, true), (Gold, SeasonPassSaveManager.Instance!.CanStartNewCycle()));
    }

    [Fact]
    public void Only_reached_steps_of_the_own_tracks_are_paid()
    {
        using var level = new PlayedLevel(Player);
        Start(step: 3);
        // Refused are a step not yet reached, a golden reward without the pass, a list with one
        // bad step and a list with a duplicate. A refused list pays nothing at all, as the
        // unchanged 100 gold shows.
        Assert.Equal([false, false, false, false], new[] { TryClaim(3), TryClaim(1, isPaidTrack: true), TryClaim([1, 3]), TryClaim([1, 1]) });
        Assert.Equal((100, 0), (Gold, Data.ClaimedNormalRewards.Count));

        Assert.True(TryClaim([0, 1, 2]));
        // Claiming a paid step again succeeds but adds nothing: the gold stays at 125.
        Assert.True(TryClaim(1));
        Assert.Equal((125, 3), (Gold, Data.ClaimedNormalRewards.Count));
        Assert.Single(GlobalVariables.GameData.SeasonPassClaims![2].Packs);

        // Activation itself claims golden reward 0, and a second activation changes nothing.
        Pass.ActivateGoldenPass();
        Pass.ActivateGoldenPass();
        Assert.Equal([0], Data.ClaimedVipRewards);
        Assert.True(TryClaim(1, isPaidTrack: true));
        Assert.Equal(1125, Gold);
    }

    [Fact]
    public void Endless_hearts_of_several_steps_add_up()
    {
        using var level = new PlayedLevel(Player);
        Start(step: 11);
        Assert.True(TryClaim([0, 4, 10]));
        Assert.Equal(3600, (HeartController.Instance!.CurrentEndLocal - Time.LocalNow).TotalSeconds, 5d);
    }

    static void ClaimAndReport(int[] steps)
    {
        var requests = steps.Select(static step => SeasonPassClaimRequest.For(Rewards, step, isPaidTrack: false));
        // A claim can succeed with an empty list, in which case there is nothing to present.
        if (SeasonPassRewardController.Instance!.TryClaimSteps(Data.CycleId, requests, out var claims) && claims.Count > 0)
            SeasonPassRewardController.Instance.PresentClaims(claims, opensPacksNow: false);
    }
}
