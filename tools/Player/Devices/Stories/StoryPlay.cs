/*
 * Runs the steps of a story on devices that share one cloud folder, and keeps ledgers beside the
 * game to compare it with. For each step, Do opens the device, runs the action and notes the last
 * backup. SignIn captures the belongings before and after, works out whose progress goes on, and
 * lets Check add to the shared list of faults. The first fault ends the steps; without one, Finish
 * signs in on all devices, claims what is due and checks again. One device is open at a time, and
 * TakeDevice must run before anything that uses Device or Ledger.
 */
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Plays a story, and says what was lost or paid twice.</summary>
sealed partial class StoryPlay : IDisposable
{
    const string Account = "Anna";
    const string OtherAccount = "Ben";

    static readonly DateTime start = new(2026, 12, 8, 11, 0, 0, DateTimeKind.Utc);

    /// <summary>Data folders of players at some level, each made once in this process.</summary>
    static readonly Dictionary<(int Device, int Level, bool HasPacks), string> prepared = [];

    readonly DirectoryInfo root = Directory.CreateTempSubdirectory("vellacor-story");
    readonly CloudFolder cloud;
    readonly StoryDevice[] devices;
    readonly List<StoryFault> faults;
    readonly bool traces;

    /// <summary>The player whose progress is on each device: a guest, or the account's owner.</summary>
    readonly StoryLedger?[] ledgers;

    /// <summary>What the account had on a device when somebody else signed in there.</summary>
    readonly Belongings?[] archives;

    /// <summary>When each device has made its last backup.</summary>
    readonly DateTime?[] backups;

    /// <summary>The cloud's files after each change.</summary>
    readonly List<Dictionary<string, byte[]>> copies = [];

    /// <summary>
    /// Stands for the other player on any lent device. Ledgers are told apart by reference, so this
    /// one object is enough.
    /// </summary>
    readonly StoryLedger other = new(hammerPrice: 0);
    readonly CardLedger cards = new();
    /// <summary>
    /// Null until the first sign-in succeeds. The ledger of that device then becomes the account's,
    /// and devices that sign in later share it.
    /// </summary>
    StoryLedger? account;
    /// <summary>
    /// The time at which the last device was closed. The next one opens shortly after it, so time
    /// doesn't run back between devices.
    /// </summary>
    DateTime utc = start;
    int current = -1;

    /// <summary>The first ones tell the progress that each device began with.</summary>
    int marks;

    /// <summary>Errors belong in the log now.</summary>
    bool hasBadDisk;

    StoryPlay(Story story, List<StoryFault> faults, bool traces)
    {
        this.faults = faults;
        this.traces = traces;
        cloud = new(Path.Combine(root.FullName, "cloud"));
        // Each level in the story makes one device, and its index there is the device's number.
        devices = [.. story.Levels.Select((level, device) => new StoryDevice(CopyPrepared(device, level, story.HasPacks), cloud.Path, story.HasPacks))];
        (ledgers, archives, backups, marks) = (new StoryLedger?[devices.Length], new Belongings?[devices.Length], new DateTime?[devices.Length], devices.Length);
        Array.ForEach(devices, device => device.PackOpened += OnPackOpened);
        // Log outlives this object, so Dispose has to take the handler off again.
        Log.Written += OnLogged;
    }

    StoryDevice Device => devices[current];

    StoryLedger Ledger => ledgers[current]!;

    public static List<StoryFault> Play(Story story, bool traces = false)
    {
        List<StoryFault> faults = [];
        try
        {
            using var play = new StoryPlay(story, faults, traces);
            // The condition is tested before each step, so the step that brings a fault is the
            // last one played.
            foreach (var step in story.Steps.TakeWhile(_ => faults.Count == 0))
                play.Do(step);

            if (faults.Count == 0)
                play.Finish(isSignedIn: story.Steps.LastOrDefault().Action is StoryAction.SignsIn or StoryAction.IsKilledSigningIn or StoryAction.HasFullDisk);
        }
        catch (Exception error)
        {
            // An exception counts as a fault of the story. Its detail holds two lines of the
            // stack, or twenty when tracing.
            var trace = error.StackTrace?.Split('\n').Take(traces ? 20 : 2).Aggregate("", static (text, line) => text + line.Trim());
            faults.Add(new() { Kind = "the game stops", Detail = $"{error.GetType().Name}: {error.Message} {trace}" });
        }

        return faults;
    }

    public void Dispose()
    {
        // No device has been opened while this is -1.
        if (current >= 0)
            Device.Close();

        Log.Written -= OnLogged;
        root.Delete(recursive: true);
    }

    string CopyPrepared(int device, int level, bool hasPacks)
    {
        if (!prepared.TryGetValue((device, level, hasPacks), out var source))
        {
            source = Directory.CreateTempSubdirectory("vellacor-story-start").FullName;
            // Later stories in this process copy the same folder, so it stays until the process
            // ends.
            AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(source, recursive: true);
            // Each further device began an hour earlier: device 0 at 10:00 and device 1 at 9:00,
            // for a story that starts at 11:00.
            StoryDevice.Prepare(source, level, start.AddHours(-device - 1), hasPacks);
            prepared[(device, level, hasPacks)] = source;
        }

        var copy = Path.Combine(root.FullName, $"{device}");
        // The story plays on a copy, which keeps the prepared folder fit for the next one.
        CopyFolder(source, copy);
        return copy;
    }

    static void CopyFolder(string source, string target)
    {
        Directory.CreateDirectory(target);
        foreach (var file in Directory.GetFiles(source))
            File.Copy(file, Path.Combine(target, Path.GetFileName(file)), overwrite: true);

        foreach (var folder in Directory.GetDirectories(source))
            CopyFolder(folder, Path.Combine(target, Path.GetFileName(folder)));
    }

    void Do(StoryStep step)
    {
        // The device comes first, as the action and NoteBackup both work on the current one.
        TakeDevice(step.Device);
        MethodOf(step.Action)();
        NoteBackup();
        Trace($"{step}: {Stock.Current}");
    }

    /// <param name="change">What happens while the game is closed.</param>
    void Reopen(TimeSpan wait, Action? change = null)
    {
        Device.Close();
        change?.Invoke();
        // The wait is added to the device's own time, so zero is a plain restart.
        Device.Open(Device.Utc + wait);
    }

    void NoteBackup()
    {
        // Without a new time, the last known backup of this device stays.
        backups[current] = StoryDevice.BackupUtc ?? backups[current];
        if (StoryDevice.BackupUtc is null)
            return;

        var copy = cloud.Copy();
        // A copy is kept when some file differs from the last copy. A file that wasn't there
        // counts as empty, so a new one with content is a change. SetCloudBack relies on
        // neighbouring copies being different.
        if (copies.Count == 0 || copy.Any(file => !copies[^1].GetValueOrDefault(file.Key, []).AsSpan().SequenceEqual(file.Value)))
            copies.Add(copy);
    }

    void TakeDevice(int device)
    {
        if (device == current)
            return;

        if (current >= 0)
        {
            // The old device must be closed before its time is read and the next one opens.
            Device.Close();
            utc = Device.Utc;
        }

        current = device;
        Device.Open(utc.AddSeconds(10));
        // What follows happens on the first visit to a device, and gives its guest a ledger.
        if (ledgers[device] is not null)
            return;

        ledgers[device] = new(HammerBoosterController.Instance!.CostOf(1)!.Value);
        Device.Play(1 << device, levels: 0, gold: 0);
        // The whole stock is entered, not a difference, as the ledger is still empty. The bit 1 <<
        // device marks this starting progress, and SignIn looks for it later.
        ledgers[device]!.Play(1 << device, Stock.Current);
    }

    void Buy(Func<string?> buy)
    {
        var (before, packs) = (Stock.Current, StoryDevice.GainedPacks);
        // Without a transaction nothing was bought, and the ledger stays as it is. Packs are
        // entered as those gained since the snapshot.
        if (buy() is { } transaction)
            Ledger.Buy(transaction, Stock.Current - before, [.. StoryDevice.GainedPacks.Except(packs)], Device.Utc);
    }

    void Claim(Action<Action<string>> claim)
    {
        var (before, packs) = (Stock.Current, StoryDevice.GainedPacks);
        // The callback runs after each claimed step and moves the snapshot on, so a step is
        // credited with its own gain alone. If gold goes from 100 to 150 and then to 180, the
        // steps get 50 and 30.
        claim(step =>
        {
            var (now, gained) = (Stock.Current, StoryDevice.GainedPacks);
            Ledger.Claim(step, now - before, [.. gained.Except(packs)], Device.Utc);
            (before, packs) = (now, gained);
        });
    }

    void Play(int levels, int gold)
    {
        var before = Stock.Current;
        // Each play gets a bit of its own, above those of the devices. With two devices, which
        // hold 1 and 2, the first play gets 4.
        var mark = 1 << marks++;
        Device.Play(mark, levels, gold);
        Ledger.Play(mark, Stock.Current - before);
    }

    /// <param name="tryFirst">Attempts that don't succeed, or not always. What holds after a sign-in must hold after these, too.</param>
    void SignIn(Action<string>? tryFirst = null)
    {
        // The backup time must be noted before signing out, as Check needs the last one made
        // before this sign-in.
        NoteBackup();
        SignOut();
        Device.Settle();
        var before = Device.Capture();
        // Read before any attempt, because signing in can change the cloud's progress. It is null
        // if the account has none there yet.
        var saved = cloud.ReadAccounts().TryGetValue(Account, out var user) ? cloud.ReadProgress().GetValueOrDefault(user)?.Belongings : null;
        tryFirst?.Invoke(Account);
        var result = Device.SignIn(Account);
        if (!StoryDevice.IsSignedIn)
        {
            Fail("signing in isn't possible", result);
            return;
        }

        // A pack that waits for a tap puts the backup off.
        if (!Device.Settle() && !Device.WaitForBackup())
            Fail("the backup is refused", $"{CloudBackupRuntime.State}, {GameStateManager.Instance!.GetCurrentGameState()}, shown: {MainPageEventPipelineManager.Instance?.CurrentAsyncAction?.ActionID}, waiting: save {SaveLoadController.Instance!.HasScheduledSave}, account {CloudAccountService.Current!.IsBusy}, reward {GiftBox.Common.GiveRewardPopup.IsShowing}, pack {Quenmarsh.RollingOffer.RollingOfferManager.BlocksCloudCapture}");

        Device.Settle();
        var now = Device.Capture();
        var isGuest = Ledger != account && Ledger != other;
        // A guest's progress has gone on if the device's first mark is still there. On device 1
        // that is bit 2: play marks of 6 contain it, and 5 don't.
        var goesOn = Ledger == account || (isGuest && (now.PlayMarks & (1 << current)) != 0);
        // The first sign-in turns the guest's ledger into the account's. A later guest is merged
        // into it, and what the guest had is passed along if that progress gave way.
        if (account is null)
            account = Ledger;
        else if (isGuest)
            account.TakeOver(Ledger, goesOn ? null : before);

        // What this device must still show: its state from just before, or for a lent device what
        // the account left there. A guest whose progress gave way has no such state and is checked
        // as a guest below.
        var own = goesOn ? before : Ledger == other ? archives[current] : null;
        ledgers[current] = account;
        // Claims that ended during the sign-in are entered before Check, or their gains would be
        // missing from the ledger.
        foreach (var (step, gain) in StoryDevice.ReadEndedClaims())
            account.ReceiveEnded(step, gain, Device.Utc);

        Trace($"signed in on {(char)('A' + current)}: {now}; season {now.Season}, cards {string.Join(' ', now.Cards)}, opened {string.Join(' ', now.OpenedPacks)}");
        Check(now, own, saved, isGuest && !goesOn ? before : null);
        // Set after Check, which still needs the time of the backup before.
        backups[current] = Device.Utc;
    }

    /// <summary>
    /// Compares what is there now with up to three earlier states. At least one of them must be
    /// given, as the highest level is taken from them and Max throws on an empty list.
    /// </summary>
    void Check(Belongings now, Belongings? own, Belongings? saved, Belongings? guest)
    {
        Belongings[] known = [.. new[] { own, saved, guest }.OfType<Belongings>()];
        faults.AddRange(account!.FindFaults(now, own, saved, guest, backups[current], Device.Utc));
        faults.AddRange(cards.FindFaults(now, account.HasBoughtPack));
        if (now.Level != known.Max(static one => one.Level))
            Fail("the highest level doesn't go on", $"{now.Level}, not {known.Max(static one => one.Level)}");

        // Events that have ended may lose their steps. A running one that is missing now counts as
        // being at 0.
        foreach (var (run, step) in new[] { own, saved }.OfType<Belongings>().SelectMany(one => one.Steps.Where(step => one.Ends[step.Key] > Device.Utc.Ticks)))
        {
            if (now.Steps.GetValueOrDefault(run) < step)
                Fail("steps of an event are gone", $"{run} is at {now.Steps.GetValueOrDefault(run)}, not {step}");
        }

        foreach (var paid in known.SelectMany(static one => one.Paid).Where(paid => paid.Value > Device.Utc.Ticks && !now.Paid.ContainsKey(paid.Key)))
            Fail("something bought for a time is gone", paid.Key);

        // Each season has an album of its own.
        foreach (var one in new[] { own, saved }.OfType<Belongings>().Where(one => one.Season == now.Season && (one.Cards.Except(now.Cards).Any() || now.Stars < one.Stars)))
            Fail("cards are gone", $"{now.Cards.Count} cards and {now.Stars} stars, not {one.Cards.Count} and {one.Stars}");

        // The name and the waiting packs belong to the device, so they are compared with its own
        // state alone.
        if (own is null)
            return;

        if (now.Name != own.Name)
            Fail("the name has changed", $"{now.Name}, not {own.Name}");

        // Those of the cloud copy wait on the device that has made it.
        if (own.WaitingPacks.Except(now.WaitingPacks).Except(now.OpenedPacks).ToList() is { Count: > 0 } packs)
            Fail("waiting packs are gone", string.Join(' ', packs));
    }

    void SignOut()
    {
        // This also ends LosesAnswers, so the sign-ins that follow meet a cloud that behaves
        // normally.
        CloudFaults.Current.Behavior = CloudBehavior.Normal;
        Device.SignOut();
        if (StoryDevice.IsSignedIn)
            Fail("signing out isn't possible", "see the warnings");
    }

    /// <summary>
    /// Signs in on the device that was used last, and then on the others. There, all that is due is claimed, and another sign-in changes nothing.
    /// Then the others hear of it.
    /// </summary>
    void Finish(bool isSignedIn)
    {
        if (!isSignedIn)
            SignIn();

        SignInOnOthers();
        if (faults.Count > 0)
            return;

        Claim(Device.ClaimAll);
        Device.Settle();

        // An ended gold rush makes way for the next one when the game starts.
        Reopen(TimeSpan.Zero);
        var claimed = Device.Capture();
        // The state is compared with itself, so the checks that matter here are those of the
        // ledger and the cards.
        Check(claimed, claimed, null, null);
        if (faults.Count > 0)
            return;

        SignIn();
        var now = Device.Capture();
        // Belongings are compared by their text, so whatever that text shows must be the same
        // after both sign-ins.
        if ($"{now}" != $"{claimed}")
            Fail("a second sign-in changes something", $"{claimed} became {now}");

        SignInOnOthers();
    }

    void SignInOnOthers()
    {
        // Goes round the ring and stops before the device it began on. With three devices and 1 in
        // use, it signs in on 2 and then on 0, and stays there. With one device it does nothing.
        for (var last = current; (current + 1) % devices.Length != last && faults.Count == 0; SignIn())
            TakeDevice((current + 1) % devices.Length);
    }

    void Fail(string kind, string detail) => faults.Add(new() { Kind = kind, Detail = detail });

    void Trace(string text)
    {
        if (traces)
            Console.WriteLine($"    {text}");
    }

    void OnPackOpened(PackDraw draw)
    {
        cards.Add(draw);
        Trace($"{draw.Pack} opens: {string.Join(' ', draw.Cards)}");
    }

    void OnLogged(LogLine line)
    {
        // Errors caused on purpose by a bad disk fall through to the branch below and are traced
        // like warnings.
        if (line.Level == LogLevel.Error && !hasBadDisk)
            Fail("an error is logged", line.Text);
        else if (line.Level >= LogLevel.Warning)
            Trace($"warning: {line.Text}");
    }
}
