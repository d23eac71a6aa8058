/*
 * Checks that a claim pays its gold once, whatever stops it: a broken claim, a full disk, a locked
 * save, a missing data folder or a restart. Steps, a small ClaimFlow over the event claims in the
 * save, tests the flow itself, while the daily bonus tests go through the real button or
 * DailyBonusClaimPersistence. Faults are made by putting other files into Save.Facade or by
 * blocking paths on the disk, and they have to be in place before the claim and gone before the
 * step that should succeed. Gold, restart flags and the recorded claims then show what was kept.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Leaderboard;

namespace Game.Tests.LiveOps;

public sealed class ClaimFlowTests
{
    /// <summary>
    /// Expected amounts count from these 100 coins: a claim from ClaimOf adds 1 and the daily bonus
    /// adds 20.
    /// </summary>
    static readonly PreparedSave player = new(9, "Monday 12:00", Gold: 100);

    static int Gold => GetSetPlayerDataValues.GetMoney();

    /// <summary>
    /// Looked up at each use, so a test that restarts the game doesn't go on with a controller it
    /// fetched before.
    /// </summary>
    static SaveLoadController Save => SaveLoadController.Instance!;

    [Fact]
    public void Many_claims_are_paid_with_one_save_before_and_one_after()
    {
        using var level = new PlayedLevel(player);
        var revision = GlobalVariables.GameData.SaveRevision;
        var steps = Enumerable.Range(0, 62).Select(static step => ClaimOf(step)).ToList();
        Assert.True(new Steps().TryClaimAll(steps));
        // 62 claims of one coin make 100 + 62 = 162. The revision rises by 2 for the whole batch,
        // not for each claim.
        Assert.Equal((162, revision + 2), (Gold, GlobalVariables.GameData.SaveRevision));

        // One bad claim refuses the whole batch: step 61 is already paid, and the next batch names
        // step 62 twice. Neither may leave a trace, or step 62 could not be claimed below.
        Assert.False(new Steps().TryClaimAll([ClaimOf(62), ClaimOf(61)]));
        Assert.False(new Steps().TryClaimAll([ClaimOf(62), ClaimOf(62)]));
        // steps[0] is the very object that was paid above. It passes without a second coin, so
        // step 62 alone adds to the gold and the records: 162 + 1 = 163 and 62 + 1 = 63.
        Assert.True(new Steps().TryClaimAll([steps[0], ClaimOf(62)]));
        Assert.Equal((163, 63), (Gold, GlobalVariables.GameData.EventClaims!.Count));
    }

    [Fact]
    public void Many_claims_are_paid_all_or_none_wherever_they_are_interrupted() => ClaimHarness.PaysOnce(
        player,
        static _ =>
        {
            // Claims only while the gold is untouched, so running this again after a payment asks
            // for nothing. The three steps are worth one coin each, 3 together.
            if (Gold == player.Gold)
                new Steps().TryClaimAll([ClaimOf(0), ClaimOf(1), ClaimOf(2)]);
        },
        static () => Gold,
        3);

    [Fact]
    public void The_log_names_the_fault_that_has_interrupted_a_claim()
    {
        using var level = new PlayedLevel(player);
        using var errors = new LoggedErrors();
        var claim = ClaimOf(0);
        // The empty owner makes the claim invalid. TryClaim answers false instead of throwing, so
        // the log is where the cause can be seen.
        claim.Owner = "";
        Assert.False(new Steps().TryClaim(claim));
        Assert.Contains(errors, static error => error.Contains(nameof(InvalidDataException), StringComparison.Ordinal));
        // This must equal a whole entry, while the check above searches inside the entries. The
        // reason is the third label that Steps passes to the flow.
        Assert.Contains("Save startup blocked. State=RecoveryNeeded, Reason=TestInterrupted", errors);
        level.IgnoreErrors();
    }

    [Fact]
    public void A_full_disk_refuses_a_claim_and_play_goes_on()
    {
        using var level = new PlayedLevel(player);
        Scenes.Current!.Add<UnsavedNotice>();
        level.Tap(The<DailyBonusButtonController>()!);
        // Swapped after the popup has opened, so the claim is the first thing to meet the failing
        // files.
        Save.Facade = new(files: new FailingFiles(1, permanently: true));
        level.Tap("CLAIM");
        level.Advance(0.1f);
        Save.Facade = new();
        level.IgnoreErrors();
        // A refused claim leaves no gold and no record behind. Without a required restart, the
        // same session can try again.
        Assert.Equal((100, false, 0), (Gold, Save.RequiresApplicationRestart, GlobalVariables.GameData.DailyBonusClaims!.Count));
        Assert.Contains(Scenes.All<Label>(), static label => label.Object.IsActive && label.Text == Texts.Get("Save_DiskRefuses"));

        level.Advance(2);
        // The same button works again once the disk does, and pays 100 + 20 = 120.
        level.Tap("CLAIM");
        Assert.Equal(120, Gold);
    }

    /// <summary>There is room for the save, but not for the larger preferences, nor for a second save.</summary>
    [Theory]
    [InlineData("the preferences")]
    [InlineData("the save after the payment")]
    public void A_reward_claimed_on_a_nearly_full_disk_is_paid_once_and_play_goes_on(string refused)
    {
        using var level = new PlayedLevel(player);
        Scenes.Current!.Add<UnsavedNotice>();
        level.Tap(The<DailyBonusButtonController>()!);
        // Writes what is pending while that is still possible, so the refusal below hits the
        // changes made by the claim.
        Assert.True(Preferences.Flush());
        // A folder of this name stands where the temporary file would go, so the preferences can't
        // be written while the save still can.
        var blocker = Path.Combine(level.Host.Folder, "preferences.json.tmp");
        Refuse();
        level.Tap("CLAIM");
        level.Advance(0.1f);
        Assert.Contains(Scenes.All<Label>(), static label => label.Object.IsActive && label.Text == Texts.Get("Save_DiskRefuses"));

        // The first pass looks at the session that made the claim, the second at the game
        // restarted after it.
        for (var start = 0; start < 2; start++)
        {
            // The same slot on the same day stays refused, also while its payment is still
            // waiting.
            Assert.False(DailyBonusClaimPersistence.TryClaim(0, DailyBonusRewardType.Coins, 20, CloudEventClock.Today.Ticks, out _));

            // The preferences note each payment. After a restart, it waits until they can be written.
            var isWaiting = start == 1 && refused == "the preferences";
            Assert.Equal((isWaiting ? 100 : 120, false, true), (Gold, Save.RequiresApplicationRestart, Save.IsReady));
            Free();
            if (start == 0)
            {
                // Blocks the preferences again so that the next start meets the same fault. For
                // the other case this does nothing, and the game starts with working files.
                Refuse(isStart: true);
                level.Kill();
            }
        }

        // Gives a waiting payment time to arrive now that the files can be written. The restart
        // after it proves that the 120 coins were stored and not just held in memory.
        level.Advance(3);
        level.Kill();
        Assert.False(DailyBonusClaimPersistence.TryClaim(0, DailyBonusRewardType.Coins, 20, CloudEventClock.Today.Ticks, out _));
        Assert.Equal((120, true), (Gold, DailyBonusController.Instance!.IsTimerActive));
        level.IgnoreErrors();

        void Refuse(bool isStart = false)
        {
            if (refused == "the preferences")
                Directory.CreateDirectory(blocker);
            else if (!isStart)
                Save.Facade = new(files: new NoSecondSave());
        }

        // Takes back either refusal, so callers needn't know which one was made.
        void Free()
        {
            if (Directory.Exists(blocker))
                Directory.Delete(blocker);

            Save.Facade = new();
        }
    }

    /// <summary>Nothing can be kept there, and the player knows it.</summary>
    [Fact]
    public void Rewards_are_paid_also_without_a_data_folder()
    {
        using var level = new PlayedLevel(player);
        // A path below a plain file can't become a folder, so the data folder can't be created on
        // the next start.
        var file = Path.Combine(level.Host.Folder, "a file");
        File.WriteAllText(file, "");
        level.Host.Folder = Path.Combine(file, "data");
        level.Game.Kill();
        level.Advance(1);
        Assert.True(Save.IsTemporaryRecovery);

        var paid = 0;
        // Accepts the first payment and would refuse a second, while paid counts both.
        var payout = EventPayout.Install(Scenes.Current!, "Test", _ => paid++ == 0, static _ => { });
        var before = Gold;
        Assert.True(payout.TryPay("1", 1, [new(ItemName.money, 5)]));
        Assert.Equal((before + 5, 1, false), (Gold, paid, Save.RequiresApplicationRestart));

        level.Tap(The<DailyBonusButtonController>()!);
        level.Tap("CLAIM");
        // 5 coins from the payout and 20 from the daily bonus.
        Assert.Equal((before + 25, false), (Gold, Save.RequiresApplicationRestart));
        level.IgnoreErrors();
    }

    /// <summary>The gold is thrown away at the end, so nothing else may stay, such as "claimed" or a won level.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_claimed_while_another_program_holds_the_save_can_be_claimed_again(bool isKilled)
    {
        using var level = new PlayedLevel(player with { Level = 45 });
        LeaderboardManager.Instance!.AddPointsToAllLeaderboards(150);
        Save.SaveRewardData("Test");
        // FileShare.None keeps others from opening the save as long as this stream lives. The
        // restart has to happen inside the block, so that the game starts without its save.
        using (new FileStream(Path.Combine(level.Host.Folder, "GameData.qmar"), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            level.Kill();
            level.Advance(10);
        }

        level.IgnoreErrors();
        Assert.Equal(150, LeaderboardManager.Instance.CurrentWeeklyPoints);
        // Taken after the lock is gone, because the files could not be read before.
        var before = Progress();
        level.Tap(The<DailyBonusButtonController>()!);
        level.Tap("CLAIM");
        Scenes.Reload();
        level.Advance(2);
        // The temporary gold outlives a change of scene, though it is never to reach the files.
        Assert.Equal((120, true), (Gold, Save.IsTemporaryRecovery));
        Assert.True(level.AdvanceUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.PLAYING)));
        level.Win();
        // Quitting gives the game a chance to write its state before the files are compared. The
        // other case compares them while the game still runs and then kills it.
        if (!isKilled)
            level.Game.Runtime.Quit();

        Assert.Equal(before, Progress());
        level.Kill();
        Assert.Equal((false, 45), (Save.IsTemporaryRecovery, GlobalVariables.GameData.Player.CheckPointRealStage));
        level.Tap(The<DailyBonusButtonController>()!);
        level.Tap("CLAIM");
        // Again 100 + 20. 120 coins show that the bonus was neither marked as claimed nor paid on
        // top of the temporary gold.
        Assert.Equal(120, Gold);

        // Maps each file of the save and the preferences to its bytes in hex, so a new, missing or
        // changed file makes two results differ. Contains also catches names that go on after the
        // extension.
        Dictionary<string, string> Progress() => Directory.GetFiles(level.Host.Folder)
            .Where(static file => file.Contains(".qmar", StringComparison.Ordinal) || file.Contains("preferences", StringComparison.Ordinal))
            .ToDictionary(static file => file, static file => Convert.ToHexString(File.ReadAllBytes(file)));
    }

    /// <summary>They don't tell which claims were shown.</summary>
    [Fact]
    public void A_payment_interrupted_under_an_earlier_version_is_reported_once()
    {
        using var level = new PlayedLevel(player);
        var (paid, reported) = (0, 0);
        EventPayout.Install(Scenes.Current!, "Test", _ => paid++ == 0, _ => reported++);
        var claim = ClaimOf(1);
        // Marked as paid, so recovery must not add its coin: the gold stays at 100.
        claim.Applied = true;
        GlobalVariables.GameData.EventClaims = [claim];
        for (var start = 0; start < 2; start++)
        {
            Assert.True(EventPayout.RecoverPending());
            Assert.Equal((100, 1, 0), (Gold, reported, GlobalVariables.GameData.EventClaims.Count));
            // Puts the same claim back, as if its removal had been lost. The second pass must
            // clear it again without a second report.
            GlobalVariables.GameData.EventClaims = [claim];
        }
    }

    /// <summary>
    /// Each call makes a new object, but two with the same step count as the same claim.
    /// </summary>
    static EventClaim ClaimOf(int step) => new()
    {
        Owner = "Test",
        RunId = "1",
        Step = step,
        Items = [new() { Item = ItemName.money, Amount = 1 }],
    };

    /// <summary>Refuses all but the first save with its backup.</summary>
    sealed class NoSecondSave : FastFiles
    {
        /// <summary>
        /// Counts replaced and moved files alike. The first save and its backup make two, and from
        /// then on Create throws.
        /// </summary>
        int saves;

        public override Stream Create(string path) => saves < 2 ? base.Create(path) : throw new IOException("No space left on device");

        public override void Replace(string source, string destination, string? previous)
        {
            saves++;
            base.Replace(source, destination, previous);
        }

        public override void Move(string source, string destination)
        {
            saves++;
            base.Move(source, destination);
        }
    }

    /// <summary>
    /// The least a flow needs: where the claims are kept, when two are the same, what makes one
    /// valid and what it pays.
    /// </summary>
    sealed class Steps : ClaimFlow<EventClaim>
    {
        protected override ClaimLabels Labels => new("TestPrepared", "TestApplied", "TestInterrupted", "Test: ");

        /// <summary>
        /// Hands out the list inside the save itself, and makes it first if the save has none, so
        /// that added claims are saved with it.
        /// </summary>
        protected override List<EventClaim> Records => GlobalVariables.GameData.EventClaims ??= [];

        protected override bool IsSame(EventClaim a, EventClaim b) => a.Id == b.Id;

        protected override void Validate(EventClaim claim) => EventClaim.Validate(claim);

        protected override ClaimPayment PaymentOf(EventClaim claim) => new(claim.Id, claim.Items.ConvertAll(static item => item.ToReward()));
    }
}
