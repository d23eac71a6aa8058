/*
 * Checks which parts of a captured progress survive when CloudSnapshotScope reduces it for an
 * upload or a restore. A test puts a played level in place, captures it, and compares the reduced
 * snapshot, or what Restore makes of it, with the full one. Capture reads the state of the running
 * game, so values have to be set before the capture that should contain them. The last test turns
 * to BackupContent, which must recognise equal progress in separate captures.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using static Game.Tests.Cloud.CapturedProgress;

namespace Game.Tests.Cloud;

public sealed class SnapshotScopeTests
{
    [Fact]
    public void Only_level_and_gold_of_a_player_who_never_paid_leave_the_device()
    {
        using var level = new PlayedLevel(new PreparedSave(45, Gold: 1234));
        GetSetPlayerDataValues.SetHammerCount(7);
        Preferences.SetInt("Calendar_Unlocked_All_Levels", 1);
        var full = Capture();
        var text = full.Write();

        var reduced = CloudSnapshotScope.ForUpload(full, CloudSaveMode.LevelCoinsAndPurchases);
        // Reducing must leave the full snapshot untouched, because it is reduced again with other
        // modes below.
        Assert.Equal((text, true), (full.Write(), reduced.IsCompleteFor(User)));
        var restored = Restore(reduced);
        var root = restored.Root!;
        // Level 45 survives while the 7 hammers come back as 0: the unlocked calendar alone does
        // not keep them.
        Assert.Equal((45, 0), (root.Player.CheckPointRealStage, root.Player.HammerCount));
        Assert.Contains("\"CurrentMoneyAmount\":1234", reduced.Find(CampaignSnapshot.OwnerId)!.PayloadJson, StringComparison.Ordinal);
        Assert.Equal((null, null, ""), (restored.Season.Hearts, restored.Challenge.Challenge, root.UserName));

        // The calendar was bought, so it is noted among the purchases.
        Assert.Contains(PurchaseDeliverySnapshot.Classify(reduced.Find(PurchaseDeliverySnapshot.OwnerId)!, User, reduced.GenerationId!),
            static delivery => delivery.Rewards.Exists(static reward => reward.Item == ItemName.all_challenges));

        Assert.Equal(7, Restore(CloudSnapshotScope.ForUpload(full, CloudSaveMode.ProgressAndLongTerm)).Root!.Player.HammerCount);
        Assert.Equal(text, CloudSnapshotScope.ForUpload(full, CloudSaveMode.Full).Write());
    }

    [Fact]
    public void What_was_paid_for_stays()
    {
        using var level = PlayRichPlayer();
        var full = Capture();
        var (before, after) = (Restore(full), Restore(CloudSnapshotScope.ForUpload(full, CloudSaveMode.LevelCoinsAndPurchases)));
        Assert.Equal(before.Season.SeasonJson, after.Season.SeasonJson);
        // The reduced copy may carry ProgressSide.ClaimName as an additional entry, so that text
        // is cut out before comparing.
        Assert.Equal(before.Collection.Json, after.Collection.Json!.Replace($",\"{ProgressSide.ClaimName}\"", "", StringComparison.Ordinal));
        Assert.Equal((before.Season.Hearts!.Amount, before.Challenge.Drill!.Progress), (after.Season.Hearts!.Amount, after.Challenge.Drill!.Progress));
        Assert.Equal(before.Root!.Player.HammerCount, after.Root!.Player.HammerCount);
    }

    /// <summary>Boosters stay only if something was paid for, here or in another progress that counts.</summary>
    [Fact]
    public void Other_progress_shows_what_was_paid_too()
    {
        using var level = new PlayedLevel(new PreparedSave(45));
        GetSetPlayerDataValues.SetHammerCount(7);
        var selected = Capture();
        // Has to come after the first capture, so that selected and paid differ in the purchase
        // count alone.
        GlobalVariables.GameData.Player.IAP_Count = 1;
        var paid = Capture();
        var paidByAnother = new CloudBackupCapture(Catalog).Capture(new("another", operationEpoch: 0), static _ => true);

        Assert.Equal(0, HammersOf(CloudSnapshotScope.ForRestore(selected, alternate: null)));
        Assert.Equal(7, HammersOf(CloudSnapshotScope.ForRestore(selected, paid)));
        // A payment under another user does not count here, but it does among the candidates of an
        // account login below.
        Assert.Equal(0, HammersOf(CloudSnapshotScope.ForRestore(selected, paidByAnother)));
        Assert.Equal(7, HammersOf(CloudSnapshotScope.ForAccountLoginRestore(selected, [selected, paidByAnother])));

        static int HammersOf(ProgressSnapshot snapshot) => CampaignSnapshot.Read(snapshot).Player.HammerCount;
    }

    [Fact]
    public void Two_captures_of_the_same_progress_have_the_same_content()
    {
        using var level = PlayRichPlayer();
        var first = Capture();
        // Moves the clock by 36 seconds; RefreshHash must not depend on the time of the capture.
        level.SkipHours(0.01);
        var second = Capture();
        Assert.True(BackupContent.SameCompanionContent(first, BackupJournal.Copy(first)));
        Assert.Equal(BackupContent.RefreshHash(first), BackupContent.RefreshHash(second));
        Assert.Equal(45, BackupContent.CampaignLevel(first));

        var stored = new CloudBackupCapture(Catalog).CaptureCommittedAtStartup(new(User, operationEpoch: 0), static _ => true);
        Assert.Equal(BackupContent.RefreshHash(first), BackupContent.RefreshHash(stored));

        // The counterpart: a changed money amount has to give another hash.
        MoneyManager.Instance!.ChangeMoneyAmount(500);
        Assert.NotEqual(BackupContent.Hash(second), BackupContent.Hash(Capture()));
    }
}
