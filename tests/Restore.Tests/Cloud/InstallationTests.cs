/*
 * Installs the captured progress of a rich player on a device that has progress of its own, and
 * checks what the device holds afterwards. A StoppedDevice plans an installation from a snapshot,
 * carries it out on storage and files, and then plays the result. One test breaks the installation
 * off at one step after another, while the others use a reduced copy, which has to be joined with
 * what only the device knows.
 */
using Game.Tests.Features;
using MissionCenter.Controllers;
using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Endless.Timer;
using static Game.Tests.Cloud.CapturedProgress;

namespace Game.Tests.Cloud;

/// <summary>Real progress of one device installed on another.</summary>
public sealed class InstallationTests
{
    const string Time = "2026-12-10T12:00";
    const string KeptSeasons = KeptRuns.KeyPrefix + "SeasonPass";

    [Fact]
    public void Killed_at_any_step_the_device_has_all_of_the_old_or_all_of_the_new_progress()
    {
        var (snapshot, catalog) = CaptureRichPlayer();
        // This kept season exists only on the device, so its absence at the end shows that the
        // installation also removes what the copy doesn't have.
        using var device = new StoppedDevice(new(12, Time, Gold: 300), catalog, static () => Preferences.SetText(KeptSeasons, "{}"));
        var plan = device.Plan(snapshot);
        var before = device.Capture();
        var (completed, step) = (false, 0);
        // Each round lets the installation get one step further than the round before. It ends
        // when nothing fails any more or when the failure came after the last step.
        for (; !completed; step++)
        {
            var failure = new FailingStep(step);
            try
            {
                device.Install(plan, new InterruptedStorage(plan.Storage, device.Folder, failure), new InterruptedFiles(failure));
                completed = true;
            }
            catch (IOException)
            {
            }

            // The first kill leaves the rollback with only what had reached the disk. The second
            // does the same to the rollback's own result, so a rollback that didn't flush its
            // preferences would be found out.
            device.Game.Kill();
            // Pending keys in the journal mean that the installation was begun but not finished.
            // Only those keys are put back.
            if (RestoreTransaction.ReadPendingKeys(device.Journal) is { } pending)
                new RestoreTransaction(device.Journal, new RestoreLocalStorage(device.Folder, pending)).RollbackLocal();

            device.Game.Kill();
            // If the failure came right after the commit of the ".complete." file, the
            // installation threw but is in force, so the new progress is expected.
            completed |= failure.WasLast;
            Assert.Equal("", Differences(completed ? plan.After : plan.Before, plan.Storage));
            // A failing write leaves half of the content in a temporary file, which the rollback
            // has to clear away.
            Assert.Empty(Directory.GetFiles(device.Folder, "*" + RestoreLocalFiles.TemporaryEnding, SearchOption.AllDirectories));
        }

        // A plan with hardly any steps would pass the loop without testing much, hence the lower
        // bound.
        Assert.InRange(step, 50, 500);
        // If the old and the new progress were the same, each comparison above would hold whatever
        // the installation did.
        Assert.NotEqual(BackupContent.Hash(before), BackupContent.Hash(device.Capture()));
        device.Play(static () =>
        {
            Assert.Equal((45, true), (GlobalVariables.GameData.Player.CheckPointRealStage, PlayedSeason.Data.IsVip));
            Assert.NotEmpty(CardPacks.Album.persistedPackDeliveryIds);
            Assert.True(GoldRushPlay.Offer.IsPremiumUnlocked);
            Assert.False(Preferences.Has(KeptSeasons));
        });
    }

    [Fact]
    public void A_reduced_copy_leaves_what_it_lacks_as_it_is_on_the_device()
    {
        var (full, catalog) = CaptureRichPlayer();
        var reduced = CloudSnapshotScope.ForUpload(full, CloudSaveMode.ProgressAndLongTerm);
        var noon = PreparedSave.ParseTime(Time)!.Value;
        // A bonus the device has already applied: 600 seconds of hearts, which is the ten minutes
        // up to HeartEndTicks. Its id has to turn up in the heart state after the installation, or
        // it could be granted again.
        var hearts = new DailyBonusClaim
        {
            Id = $"daily:{noon.Date.Ticks}:1", DayTicks = noon.Date.Ticks, BonusIndex = 1, RewardType = DailyBonusRewardType.Hearts, Amount = 600,
            HeartEndTicks = noon.AddMinutes(10).Ticks, Applied = true,
        };
        using var device = new StoppedDevice(new(12, Time, Gold: 300), catalog, () =>
        {
            CardPacks.EnterSeason(static album => album.persistedPackDeliveryIds.Add("local"));
            (GlobalVariables.GameData.UserName, GlobalVariables.GameData.HatRushWinCount) = ("Bea", 7);
            GlobalVariables.GameData.Settings.Musics = false;
            GlobalVariables.GameData.DailyBonusClaims = [hearts];
            Preferences.SetInt("HatRushLeague", 3);
            Preferences.SetInt("Calendar_Unlocked_All_Levels", 1);
            SaveLoadController.Instance!.SaveRewardData("Test");
        });
        var season = CollectionSnapshotJson.Read<CollectionSaveData>(Preferences.GetText(CollectionSaveManager.SAVE_KEY));

        // The plan also gets the device's own capture, from which it can fill in what the reduced
        // copy lacks.
        device.Install(device.Plan(reduced, device.Capture()));
        device.Play(() =>
        {
            var save = GlobalVariables.GameData;
            Assert.Equal((45, "Bea", 7, false), (save.Player.CheckPointRealStage, save.UserName, save.HatRushWinCount, save.Settings.Musics));
            // The league isn't in the copy and stays at 3, while the calendar flag goes back to 0.
            Assert.Equal((3, 0), (Preferences.GetInt("HatRushLeague"), Preferences.GetInt("Calendar_Unlocked_All_Levels")));
            Assert.True(PlayedSeason.Data.IsVip);
            Assert.Equal(season.ownedCardIDs.Count, CardPacks.Album.ownedCardIDs.Count);
            Assert.Contains("local", CardPacks.Album.persistedPackDeliveryIds);
            // The delivery ids of both sides are joined: "local" from the device and at least one
            // from the copy. The owned cards remain those of the device.
            Assert.True(CardPacks.Album.persistedPackDeliveryIds.Count > 1);
            Assert.Contains(hearts.Id, Preferences.GetText("HeartEndless_UtcStateV1"), StringComparison.Ordinal);
        });
    }

    /// <summary>A reduced copy doesn't hold them, so they would be lost or paid twice.</summary>
    [Theory]
    [InlineData("GiveRewardPopupRewards", """{"Rewards":[{"ItemName":5,"Amount":3.0}]}""")]
    [InlineData("collection_owed_items", """{"Rewards":[{"ItemName":5,"Amount":3.0}]}""")]
    [InlineData("LoginReward_PendingReward", """{"RewardAppliedOnSelect":false}""")]
    [InlineData(null, null)]
    public void A_reduced_copy_waits_for_rewards_that_are_being_delivered(string? key, string? value)
    {
        var (full, catalog) = CaptureRichPlayer();
        var reduced = CloudSnapshotScope.ForUpload(full, CloudSaveMode.ProgressAndLongTerm);
        using var device = new StoppedDevice(new(12, Time), catalog, () =>
        {
            // The row without a key tests a claim in the save itself, which is applied but still
            // has a pack to deliver. The other rows set a preference further down.
            GlobalVariables.GameData.MissionChestClaims = key is not null ? null : [new() { EventId = "week", Applied = true, Rewards = [new() { rewardType = RewardType.PackBlue, amount = 1 }], Packs = [ItemName.pack_blue] }];
            SaveLoadController.Instance!.SaveRewardData("Test");
        });
        // The full copy can be planned on this device, so the refusal below is due to the reduced
        // one.
        device.Plan(full);
        if (key is not null)
            Preferences.SetText(key, value);

        Assert.Throws<InvalidDataException>(() => device.Plan(reduced));
    }

    /// <summary>The frame is unlocked and shown in the copy, the name style is locked there.</summary>
    [Theory]
    [InlineData("""{"assetStates":[{"id":"frame_golden_pass_009","isLocked":true,"isHidden":true}],"unlockedIds":[],"unhiddenIds":[]}""", "frame_golden_pass_009:False:False", "", "")]
    [InlineData("""{"assetStates":[{"id":"own","isLocked":false,"isHidden":true}],"unlockedIds":[],"unhiddenIds":[]}""", "own:False:True frame_golden_pass_009:False:False", "", "")]
    [InlineData("""{"assetStates":[],"unlockedIds":["own"],"unhiddenIds":[]}""", "", "own frame_golden_pass_009", "frame_golden_pass_009")]
    public void Cosmetics_of_the_golden_pass_join_those_of_the_device(string local, string states, string unlocked, string unhidden)
    {
        // Of the three, only the frame is taken over: the name style is locked in the copy, and
        // "other" doesn't belong to the golden pass. It replaces a locked entry or is added to the
        // states. In the last row, where the device has no states, it goes into both id lists
        // instead.
        var merged = CloudScopeRestore.MergeProfile(local, new()
        {
            assetStates = [new() { id = "frame_golden_pass_009" }, new() { id = "name_style_golden_pass_001", isLocked = true }, new() { id = "other" }],
        });
        Assert.Equal(states, string.Join(' ', merged.assetStates.Select(static state => $"{state.id}:{state.isLocked}:{state.isHidden}")));
        Assert.Equal((unlocked, unhidden), (string.Join(' ', merged.unlockedIds), string.Join(' ', merged.unhiddenIds)));
    }

    static (ProgressSnapshot Snapshot, BackupCatalog Catalog) CaptureRichPlayer()
    {
        using var level = PlayRichPlayer();
        // The snapshot is taken before the level is disposed, while its progress is still loaded.
        return (Capture(), Catalog);
    }

    /// <summary>
    /// Names the keys whose content differs, so an empty string means that all of them match.
    /// Missing content is compared as empty first, so the second condition is needed to tell a
    /// missing value from an empty one.
    /// </summary>
    static string Differences(RestoreImage expected, RestoreLocalStorage storage) => string.Join(' ', storage.Keys.Where(key =>
        !(storage.Read(key) ?? []).AsSpan().SequenceEqual(expected.Values![key] ?? []) || storage.Read(key) is null != expected.Values[key] is null));
}
