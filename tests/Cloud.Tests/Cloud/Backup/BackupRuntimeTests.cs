/*
 * Plays the whole game headless and checks when a backup becomes due, what holds it back and what
 * then reaches the cloud. The constructor signs in, links an account, binds the data folder to it
 * and calls Start, which kills the game and brings the cloud services up again. Tests win levels
 * through WinLevels, let time pass through level and wait for a state with WaitFor. ReadHead asks
 * the cloud itself, so the result doesn't rest on what the runtime reports. The game's managers
 * are static, so a test must go through Start to lose what was only in memory.
 */
using Game.Tests.Cloud.Accounts;
using GiftBox.Common;
using LavaQuest;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud.Backup;

/// <summary>The whole game with a signed-in player, over the real cloud folder.</summary>
public sealed class BackupRuntimeTests : IDisposable
{
    /// <summary>
    /// Level 45 and 5000 gold are the base of the numbers below: the first win is 46, and a paid
    /// reward shows as more than 5000.
    /// </summary>
    readonly PlayedLevel level = new(new PreparedSave(45, Gold: 5000));
    readonly string userId;

    public BackupRuntimeTests()
    {
        Finish(ICloudAuthentication.Current.SignInAnonymouslyAsync());
        userId = Finish(ICloudAuthentication.Current.LinkAsync(Finish(ICloudAccounts.Current.CreateAsync("Anna", "")))).Id;
        var folder = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "VellacorAccounts"));
        // Written before Start, so that the account service which Start initializes finds this
        // user as the owner of the folder.
        File.WriteAllText(Path.Combine(folder.FullName, "binding.json"), Json.Write(new AccountBinding { OwnerUserId = userId }));
        Start();
    }

    public void Dispose() => level.Dispose();

    /// <summary>A full disk or a kill has left it. No backup may wait until the feature saves again.</summary>
    [Fact]
    public void Half_of_a_first_save_counts_as_none()
    {
        foreach (var name in (string[])["ChallangeGameData", "DrillOfferData"])
        {
            // Clears the finished files with their copies, so that the half-written .tmp is the
            // one trace of a save.
            Array.ForEach(Directory.GetFiles(level.Host.Folder, name + "*"), File.Delete);
            File.WriteAllText(Path.Combine(level.Host.Folder, name + ".qmar.tmp"), "half");
        }

        var source = CaptureSources.ReadChallenge(new GameData(), "generation");
        Assert.Equal((SnapshotSectionState.Missing, SnapshotSectionState.Missing), (source.ChallengeState, source.DrillState));
    }

    [Fact]
    public void A_purchase_reaches_the_cloud_from_the_home_page()
    {
        WaitFor(CloudSaveState.Pending);
        level.Buy(IAPProductType.coinpack1);
        level.Advance(2);
        level.PressBack();
        WaitFor(CloudSaveState.Saved);

        var head = ReadHead()!;
        // Revision 1 is the first upload. The level is still 45 because the purchase alone caused
        // it.
        Assert.Equal((1, 45), (head.CloudRevision, BackupContent.CampaignLevel(head)));
    }

    [Fact]
    public void Every_third_level_is_backed_up_also_after_a_crash()
    {
        WinLevels(46, 47);
        level.Advance(3);
        // Two wins are one short of a backup.
        Assert.Null(ReadHead());

        WinLevels(48);
        // No time passes between the third win and the kill, so the backup that is due must be
        // known from what was stored.
        Start();
        WaitFor(CloudSaveState.Saved);
        Assert.Equal(1, ReadHead()!.CloudRevision);

        Start();
        // The count has begun anew after the upload: 49 and 50 make two, and the revision stays at
        // 1.
        WinLevels(49, 50);
        level.Advance(3);
        Assert.Equal(1, ReadHead()!.CloudRevision);

        // The player isn't told that these two are saved.
        Start();
        level.Advance(3);
        Assert.Equal(CloudSaveState.Pending, CloudBackupRuntime.State);
    }

    [Fact]
    public void A_quest_reward_that_the_next_start_pays_is_in_the_backup_that_was_due()
    {
        LavaQuestDebug.Join(level: 7, players: 10);
        LavaQuestManagerState.Set(LavaQuestStates.Completed);
        WinLevels(46, 47, 48);
        // Saving works at 5000 gold and fails as soon as the reward is added, so the grant can't
        // be completed in this run.
        SaveLoadController.Instance!.Facade = new(files: new FailingFiles { IsFull = static () => GetSetPlayerDataValues.GetMoney() > 5000 });
        Assert.False(LavaQuestControllerReward.TryGrant());
        level.IgnoreErrors();

        Start();
        Assert.True(level.Game.AdvanceUntil(static () => GiveRewardPopup.IsShowing, atMost: 5));
        level.PressBack();
        WaitFor(CloudSaveState.Saved);
        // 5400 is the 5000 from before and the reward of 400. A capture taken before the payment
        // would hold 5000.
        Assert.Contains("\"CurrentMoneyAmount\":5400", ReadHead()!.Find(CampaignSnapshot.OwnerId)!.PayloadJson, StringComparison.Ordinal);
    }

    [Fact]
    public void A_damaged_count_asks_for_one_backup()
    {
        // An opening brace alone can't be parsed. No level is won here, so the unreadable count
        // itself has to lead to the backup.
        Preferences.SetText("CloudSaveCompletedLevels_" + BackupJournal.Hash(userId), "{");
        Assert.True(Preferences.Flush());
        Start();
        WaitFor(CloudSaveState.Saved);
    }

    [Fact]
    public void Nothing_is_captured_while_something_happens_at_home_or_a_restore_runs()
    {
        // Three wins make a backup due, so each null below comes from the suspension or the
        // settings page and not from a missing reason.
        WinLevels(46, 47, 48);
        CloudBackupRuntime.SuspendForRestore();
        level.Advance(5);
        Assert.Null(ReadHead());

        CloudBackupRuntime.ResumeAfterRestore();
        GameStateManager.Instance!.ChangeState(GameStates.SETTINGS);
        level.Advance(5);
        Assert.Null(ReadHead());

        GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        WaitFor(CloudSaveState.Saved);
    }

    [Fact]
    public void Backups_wait_for_a_quiet_second_at_home_unless_the_player_never_stays_for_one()
    {
        // Short frames, so that half a second at home is five frames and not a single long one.
        level.Game.FrameLength = 0.1f;
        // Nine rounds of 0.5 at home and 30 in play are 274.5 seconds. The backup is due from the
        // third win on, but home never stays quiet for a second.
        PlayOn(46, 54);
        Assert.Null(ReadHead());

        // Twelve more rounds bring the total to 640.5 seconds. By then the backup has been made
        // without the quiet second.
        PlayOn(55, 66);
        Assert.NotNull(ReadHead());

        void PlayOn(int first, int last)
        {
            for (var stage = first; stage <= last; stage++)
            {
                WinLevels(stage);
                level.Advance(0.5f);
                GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
                level.Advance(30);
            }
        }
    }

    /// <summary>
    /// Raises the wins while playing and ends on the home page. It advances no time, so the caller
    /// decides how long the game stays there.
    /// </summary>
    static void WinLevels(params int[] next)
    {
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        foreach (var stage in next)
            EventTypes.LEVEL_UP.Raise(new LevelUpEParams(stage, stage, isRealCheckPoint: true, attemptCount: 1));

        GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
    }

    /// <summary>
    /// Acts as a kill followed by a new launch. The two switches must be set before
    /// FreezeFromRemoteConfig takes them over, and CloudReady comes last because it needs the
    /// initialized account service.
    /// </summary>
    void Start()
    {
        level.Kill();
        CloudRollout.BeginSplash(GameStateManager.Instance!.Object.Scene);
        (GlobalVariables.RemoteConfigRecord.CloudAccountsEnabled, GlobalVariables.RemoteConfigRecord.CloudSaveEnabled) = (true, true);
        CloudRollout.FreezeFromRemoteConfig();
        CloudBackupRuntime.FreezeCatalog();
        CloudBackupRuntime.CloudReady(CloudAccountService.Initialize(new FakeProgress()));
    }

    /// <summary>
    /// Null as long as the cloud holds no snapshot for the current session.
    /// </summary>
    ProgressSnapshot? ReadHead()
    {
        var save = GlobalVariables.GameData;
        var store = CloudProgressStore.ForBackup(isSandbox: false, static _ => true);
        return Finish(store.ReadAsync(CloudAccountService.Current!.Session!, save.DDAData.LastAppliedDDAVersion, save.Player.AppliedCheckPointBucket)).Snapshot;
    }

    /// <summary>
    /// The message is built after the wait, as arguments are evaluated from left to right, so it
    /// names the state in which the game got stuck.
    /// </summary>
    void WaitFor(CloudSaveState state) => Assert.True(
        level.Game.AdvanceUntil(() => CloudBackupRuntime.State == state, atMost: 30),
        $"The backup is {CloudBackupRuntime.State}, not {state}, in {GameStateManager.Instance!.GetCurrentGameState()}.");

    /// <summary>
    /// Calls go on while frames pass, so this advances the game instead of blocking. GetResult then
    /// throws a failed call's own exception, not an AggregateException.
    /// </summary>
    T Finish<T>(Task<T> call)
    {
        Assert.True(level.Game.AdvanceUntil(() => call.IsCompleted, 60), "The call never ends.");
        return call.GetAwaiter().GetResult();
    }
}
