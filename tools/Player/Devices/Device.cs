/*
 * Runs one device as a process: Run starts the game, answers once to show that it is ready, then
 * reads an order from each input line, carries it out in Do and answers with the report. Time
 * passes only as the orders advance the game, and Watch looks at the backup's state and the clocks
 * after each frame meanwhile. For a sign-in or sign-out, what the player has is captured before
 * and after, so that whoever reads the report can compare the two. One report object serves all
 * orders: Do clears the captures, while kills, conflicts, uploads and passes add up until the
 * process ends.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Plays one device by the orders on its standard input, and answers each with a <see cref="DeviceReport"/>.</summary>
sealed class Device
{
    const double KillChance = 1 / 1500.0;

    /// <summary>Features in which rivals and clocks go on. Only what there is of them is compared, not its state.</summary>
    static readonly string[] runningSections = ["hearts", "races", "player-settings", "leaderboard", "merge-combo", "hat-rush", "ancient-adventure", "lava-quest", "offers"];

    readonly WatchedGame game;
    readonly Visitor visitor;
    readonly Ledger ledger;
    readonly AccountPlay accounts;
    readonly DeviceReport report = new();
    CloudSaveState lastState;
    /// <summary>
    /// Set by the order that quits the game. The next order reopens it before doing anything else.
    /// </summary>
    bool isClosed;

    Device(WatchedGame game, WeeksOptions options)
    {
        this.game = game;
        (visitor, ledger) = (new Visitor(game, options), new Ledger(game));
        accounts = new AccountPlay(game, visitor);
        // Captures while the old account's progress is still loaded, as the change replaces it.
        // Delete doesn't raise this event, so after a deletion the captures from before stay
        // empty.
        accounts.Changing += () =>
        {
            (report.LevelBefore, report.GoldBefore) = (PlayedGame.Level, PlayedGame.Money);
            (report.Before, report.BelongingsBefore) = CaptureAll();
        };
        game.Game.FrameEnded += Watch;
    }

    /// <summary>The entry point of the process. See <see cref="DeviceProcess"/> for the arguments.</summary>
    public static void Run(string[] arguments)
    {
        // The order of the arguments is folder, cloud folder, seed, level, start in UTC ticks,
        // time zone, and from the seventh on the options.
        var (folder, cloud, options) = (arguments[0], arguments[1], WeeksOptions.Read(arguments[6..])!);
        var (seed, level, start) = (int.Parse(arguments[2]), int.Parse(arguments[3]), new DateTime(long.Parse(arguments[4]), DateTimeKind.Utc));
        var (save, zone) = (PreparedSave.NewPlayer, TimeZoneInfo.FindSystemTimeZoneById(arguments[5]));
        if (level > 1)
        {
            // Only the first start prepares the level: later the device may hold another player's.
            using var first = new HeadlessGame((save with { Level = level, SkipsTutorial = true }).ApplyTo(VellacorGame.Definition), HostOf(start));
            // Leaves the block, and so is disposed, before the second game opens the same folder.
            // Its 5 seconds fit into the minute by which the second game starts later, so the
            // device's clock doesn't run backwards.
            first.Advance(5);
        }

        using var game = new WatchedGame(HostOf(start.AddMinutes(1)), options, save.Serve("LiveOpsStagedUnlockSetup", """{ "enabled": false }"""));
        var device = new Device(game, options);
        device.Answer(isDone: true);
        while (Console.ReadLine() is { } line)
            device.Answer(device.Do(Json.Read<DeviceOrder>(line)!));

        HeadlessHost HostOf(DateTime utc) => new() { StartSeed = seed, Utc = utc, Zone = zone, DefersJobs = true, Folder = folder, CloudFolder = cloud };
    }

    /// <summary>Everything that the player has, by feature. A reward that is being paid may put it off.</summary>
    (Dictionary<string, string> Sections, Belongings? Belongings) CaptureAll()
    {
        const int LongestPaymentSeconds = 15;
        // Tries at seconds 0 to 15, thus 16 times with a second of play between. Then it records a
        // failure and returns no sections and null. Because a retry advances the game, progress
        // can move on during a capture.
        for (var second = 0; ; second++)
        {
            try
            {
                var snapshot = new CloudBackupCapture(CloudBackupRuntime.Catalog).Capture(new("player", operationEpoch: 0), static _ => true);
                return (ContentOf(snapshot), Belongings.Read(snapshot.Sections!.ToDictionary(static section => section.OwnerId!, static section => section.PayloadJson)));
            }
            catch (Exception error) when (error is InvalidDataException or InvalidOperationException or IOException)
            {
                if (second == LongestPaymentSeconds)
                {
                    game.Fail($"the progress can't be captured: {error.Message}");
                    return ([], null);
                }

                game.Game.Advance(1);
            }
        }
    }

    static Dictionary<string, string> ContentOf(ProgressSnapshot snapshot)
    {
        const string PendingPacks = "PendingCollectionPacks";
        var sections = snapshot.Sections!.ToDictionary(static section => section.OwnerId!, static section =>
        {
            // An empty text keeps the owner in the dictionary, so a section without content still
            // differs from one that is missing.
            if (BackupContent.Content(section) is not { } content)
                return "";

            content.Remove(nameof(CampaignSnapshot.SourceMigrationFingerprint));

            // The gold rush numbers its page from 1 at each start.
            (content.SelectToken("Data.ActiveOfferId")?.Parent as JProperty)?.Remove();
            (content.SelectToken("Data.OfferSequenceCounter")?.Parent as JProperty)?.Remove();

            // A restore sorts them.
            if (content.SelectToken("Data.ClaimedVipRewards") is JArray claimed)
                claimed.Replace(new JArray(claimed.Order()));

            // For a running feature only the keys of values in state 2 remain: with a in state 2,
            // b in state 1 and c in state 2, the text is "a c". Without values it is empty. Other
            // features keep their whole JSON.
            return runningSections.Contains(section.OwnerId)
                ? string.Join(' ', content["Values"]?.Where(static value => $"{value["State"]}" == "2").Select(static value => value["Key"]) ?? [])
                : content.ToString(Formatting.None);
        });

        // Packs that wait for a free home page may open at any moment.
        foreach (var (owner, content) in sections.Where(static section => section.Value.Contains(PendingPacks, StringComparison.Ordinal)).ToList())
            sections[owner] = sections[CollectionSnapshot.OwnerId] = "";

        return sections;
    }

    /// <summary>
    /// Returns whether the action could be carried out. Where the home page is needed first and
    /// never comes, the action itself is skipped.
    /// </summary>
    bool Do(DeviceOrder order)
    {
        game.Trace($"order: {order}");
        (report.Before, report.After, report.BelongingsBefore, report.BelongingsAfter) = ([], [], null, null);
        if (isClosed)
            Open(new(order.FromTicks, DateTimeKind.Utc));

        switch (order.Action)
        {
            case DeviceOrder.Play:
                Play(order);
                return true;
            case DeviceOrder.GoHome:
                return accounts.GoHome();
            case DeviceOrder.SignIn:
                return SignIn(order);
            case DeviceOrder.SignOut:
                return accounts.GoHome() && Change(order, accounts.SignOut);
            case DeviceOrder.Delete:
                return accounts.GoHome() && Change(order, accounts.Delete);
            case DeviceOrder.BuyPasses:
                return accounts.GoHome() && BuyPasses();
            case DeviceOrder.Kill:
                Kill();
                return true;
            // Any action not named above quits the game, too.
            default:
                game.Quit();
                isClosed = true;
                return true;
        }
    }

    void Open(DateTime utc)
    {
        // The time since the game was closed, from the order's start. If the order starts at or
        // before the device's present time, a second is used instead, as time can't go back.
        var night = utc - game.Game.Host.Utc;
        game.Open(night > TimeSpan.Zero ? night : TimeSpan.FromSeconds(1));
        isClosed = false;
        visitor.BeginDay();
        visitor.ForgetScreens();
        visitor.Choice.WantsToBuy = game.Roll(0.5);
    }

    void Play(DeviceOrder order)
    {
        SetFault(order);
        while (game.Game.Host.Utc.Ticks < order.UntilTicks)
        {
            // The ledger is settled before the step, and only with a loaded game and an idle
            // board, so not in the middle of a move.
            if (visitor.IsPlaying && WatchedGame.IsLoaded && game.Board.IsIdle)
                ledger.Settle();

            visitor.Step();
            // A visitor who is lost can't go on by tapping, so a restart takes the place of a way
            // out.
            if (visitor.IsLost || game.RollMishap(KillChance))
                Kill();
        }

        // Otherwise the fault would last into the next order.
        CloudFaults.Current.Behavior = CloudBehavior.Normal;
    }

    static void SetFault(DeviceOrder order)
    {
        // The order counts calls from now on, the cloud from its beginning: after 40 calls, a
        // FailingCall of 3 becomes 43. Zero stays zero.
        var faults = CloudFaults.Current;
        (faults.Behavior, faults.OnlyCall) = (order.Behavior, order.FailingCall == 0 ? 0 : faults.Calls + order.FailingCall);
    }

    bool SignIn(DeviceOrder order) => accounts.GoHome() && Change(order, () => accounts.SignIn(order.Account));

    /// <summary>
    /// True once the player has asked for the change, even if it never ends; WaitForChange records
    /// that as a failure.
    /// </summary>
    bool Change(DeviceOrder order, Func<bool> act)
    {
        if (!act())
            return false;

        // Set only after the act, so that calls made on the way to the button neither meet the
        // fault nor count towards the failing call.
        SetFault(order);
        // A negative number means no kill; zero kills at once.
        if (order.KillAfter >= 0)
        {
            game.Game.Advance(order.KillAfter);
            Kill();
        }

        accounts.WaitForChange();
        CloudFaults.Current.Behavior = CloudBehavior.Normal;
        (report.After, report.BelongingsAfter) = CaptureAll();

        // The home page pays a completed step of the gold rush as soon as no other page is open.
        if (report.BelongingsAfter?.PaidRushSteps > report.BelongingsBefore?.PaidRushSteps)
            Array.ForEach([DrillSnapshot.OwnerId, CampaignSnapshot.OwnerId, "missions"], section => report.Before.Remove(section));

        return true;
    }

    bool BuyPasses()
    {
        // Both passes are chosen before the first is bought, so that a purchase can't alter the
        // choice. With none on offer, the order still succeeds if the player gets home.
        List<IAPProductType> products = [];
        if (SeasonPassController.Instance is { IsActivated: true } && SeasonPassOfferController.TryStartNewCycle())
        {
            SeasonPassOfferController.MarkOffered();
            SeasonPassOfferController.Accept();
        }

        game.Trace($"season: {SeasonPassController.Instance?.IsActivated} {SeasonPassSaveManager.Instance?.Data.CurrentState}, gold rush: {DrillOfferController.Instance?.CanPurchaseCurrentTier}");
        if (SeasonPassSaveManager.Instance is { Data: { IsVip: false, CurrentState: SeasonPassState.Started } })
            products.Add(IAPProductType.season_pass);

        if (DrillOfferController.Instance is { CanPurchaseCurrentTier: true } rush)
            products.Add(rush.GetCurrentTierProductType());

        foreach (var product in products)
        {
            IAPManager.Instance!.Buy(product, IAPLocation.Unknown);
            game.Game.Advance(1);
            // Set again for each product, so that the visitor's step meets the purchase as a
            // willing buyer.
            visitor.Choice.WantsToBuy = true;
            visitor.Step();
            // Counts purchases that were started, whatever became of them.
            report.Passes++;
        }

        return accounts.GoHome();
    }

    void Kill()
    {
        report.Kills++;
        game.Kill();
        // What the visitor remembers of open screens belongs to the game that was just killed.
        visitor.ForgetScreens();
    }

    void Watch()
    {
        // From its first frame on, the new progress can pay rewards that were interrupted.
        if (!WatchedGame.IsLoaded && (CloudRestoreRuntime.IsBusy || CloudDeletionRuntime.IsBusy))
            ledger.Forget();

        // A gap of 0.8 seconds passes, one of 1.5 fails in each frame that it lasts.
        if (WatchedGame.IsLoaded && Math.Abs((CloudEventClock.Now - Engine.Time.LocalNow).TotalSeconds) > 1)
            game.Fail($"the events' clock shows {CloudEventClock.Now}, and the device's {Engine.Time.LocalNow}");

        var state = CloudBackupRuntime.State;
        // Only a change of state is counted: a conflict that lasts 200 frames is one conflict.
        if (state == lastState)
            return;

        // Needs the previous state, so it must come before lastState is overwritten.
        if (lastState == CloudSaveState.Conflict && state == CloudSaveState.Pending)
            ledger.NoteAlbum();

        report.Conflicts += state == CloudSaveState.Conflict ? 1 : 0;
        report.Uploads += state == CloudSaveState.Saved ? 1 : 0;
        lastState = state;
        game.Trace($"backup: {state}");
    }

    void Answer(bool isDone)
    {
        // While the game is closed, account, level and gold keep the values of an earlier answer.
        if (!isClosed)
        {
            // Waits at most 60 seconds, and the answer goes out even if the game hasn't loaded by
            // then.
            game.Game.AdvanceUntil(static () => WatchedGame.IsLoaded, 60);
            (report.Owner, report.IsSignedIn) = (CloudAccountService.LocalOwnerUserId ?? "", CloudAccountSettings.HasLinkedAccount);
            report.NeedsAttention = CloudAccountSettings.NeedsAttention;
            (report.Level, report.Gold) = (PlayedGame.Level, PlayedGame.Money);
        }

        (report.UtcTicks, report.IsDone) = (game.Game.Host.Utc.Ticks, isDone);
        (report.Purchases, report.CheckedChanges, report.Faults) = (visitor.Purchases, ledger.CheckedChanges, game.FaultCount);
        Console.WriteLine(Json.Write(report));
    }
}
