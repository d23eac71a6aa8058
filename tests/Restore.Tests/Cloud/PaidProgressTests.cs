using Game.Tests.Features;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using static Game.Tests.Cloud.CapturedProgress;

namespace Game.Tests.Cloud;

/// <summary>Another device is further on, but this one has the golden pass and the gold rush.</summary>
public sealed class PaidProgressTests
{
    const string SameWeek = "2026-12-10T12:00";
    const string NextSeason = "2027-02-10T12:00";

    [Fact]
    public void What_was_paid_for_on_the_other_device_is_kept()
    {
        var (paid, further, catalog) = CaptureBoth(SameWeek);
        using var device = new StoppedDevice(new(12, SameWeek), catalog);
        device.Install(device.Plan(further, paid));
        device.Play(static () =>
        {
            Assert.Equal((60, true, 8), (GlobalVariables.GameData.Player.CheckPointRealStage, PlayedSeason.Data.IsVip, PlayedSeason.Data.StepIndex));
            Assert.Equal([0, 1, 2, 3, 4], PlayedSeason.Data.ClaimedVipRewards);
            Assert.True(PlayedSeason.TryClaim(5, isPaidTrack: true));
            Assert.True(GoldRushPlay.Offer.IsPremiumUnlocked);
            Assert.Contains("frame_golden_pass_009", Preferences.GetText("UserProfile.Unlocks.V1"), StringComparison.Ordinal);
        });
    }

    /// <summary>Step 2 lies below the steps that were claimed on the other device. What is left of a paid season can still be claimed.</summary>
    [Theory]
    [InlineData(NextSeason, 8, false)]
    [InlineData(SameWeek, 2, true)]
    public void A_season_that_is_over_keeps_nobody_from_later_progress(string time, int step, bool isGolden)
    {
        var (paid, further, catalog) = CaptureBoth(time, step);
        using var device = new StoppedDevice(new(12, NextSeason), catalog);
        device.Install(device.Plan(further, paid));
        device.Play(() =>
        {
            Assert.Equal((60, isGolden), (GlobalVariables.GameData.Player.CheckPointRealStage, PlayedSeason.Data.IsVip));
            Assert.False(GoldRushPlay.Offer.IsPremiumUnlocked);
        });
    }

    /// <summary>The further progress is in another season, or at a step below those that were claimed.</summary>
    [Theory]
    [InlineData(NextSeason, 8)]
    [InlineData(SameWeek, 2)]
    public void A_paid_season_that_runs_is_never_lost(string time, int step)
    {
        var (paid, further, catalog) = CaptureBoth(time, step);
        using var device = new StoppedDevice(new(12, SameWeek), catalog);
        device.Install(device.Plan(further, paid));
        device.Play(AssertPaid);
    }

    /// <summary>A cloud copy of a device on which nothing was bought has neither season nor gold rush.</summary>
    [Fact]
    public void A_copy_without_the_events_takes_them_over_whole()
    {
        var (paid, further, catalog) = CaptureBoth(SameWeek);
        using var device = new StoppedDevice(new(12, SameWeek), catalog);
        device.Install(device.Plan(CloudSnapshotScope.ForUpload(further, CloudSaveMode.LevelCoinsAndPurchases), paid));
        device.Play(AssertPaid);
    }

    static void AssertPaid()
    {
        Assert.Equal((60, true, 6), (GlobalVariables.GameData.Player.CheckPointRealStage, PlayedSeason.Data.IsVip, PlayedSeason.Data.StepIndex));
        Assert.Equal([0, 1, 2, 3, 4], PlayedSeason.Data.ClaimedVipRewards);
        Assert.True(GoldRushPlay.Offer.IsPremiumUnlocked);
    }

    static (ProgressSnapshot Paid, ProgressSnapshot Further, BackupCatalog Catalog) CaptureBoth(string time, int step = 8)
    {
        ProgressSnapshot paid;
        using (PlayRichPlayer())
            paid = Capture();

        using var level = new PlayedLevel(new PreparedSave(60, time, Gold: 100));
        CardPacks.EnterSeason();
        PlayedSeason.Start(step);
        GoldRushPlay.Win(1);
        level.Advance(1);
        return (paid, Capture(), Catalog);
    }
}
