/*
 * Puts two device processes through a random schedule over one cloud folder, once for each seed,
 * and checks that no progress goes missing. Play alternates days on which the devices run one
 * after the other with days on which they run at once, and Report adds up the faults. Orders reach
 * a device through Do or, for a sign-in, through SignIn; both pass the outcome and the state of
 * the cloud folder to the ledger, which complains through Fail. The choices made here come from
 * one seeded Random, so adding or moving a draw changes the rest of the schedule for a seed.
 */
using System.Globalization;

namespace Player;

/// <summary>Two devices that share a cloud folder, played for several days.</summary>
sealed class DevicesPlay : IDisposable
{
    /// <summary>From this many days on, everything that can happen must have happened. Two days are enough for the first few.</summary>
    const int LongRunDays = 7;

    /// <summary>
    /// Exclusive, as the upper bound of Random.Next: first levels go from 2 to 39.
    /// </summary>
    const int HighestFirstLevel = 40;
    const double TurnSeconds = 25;
    const double FaultChance = 0.4;
    const double KillChance = 0.2;
    const double PassChance = 0.5;
    const double LongestKillDelay = 8;
    /// <summary>
    /// Also exclusive: the failing call is drawn from 0 to 7, and 0 stands for all calls.
    /// </summary>
    const int MostCalls = 8;
    const string Account = "Anna";
    const string OtherAccount = "Ben";

    static readonly DateTime firstDay = new(2026, 12, 26, 0, 0, 0, DateTimeKind.Utc);
    static readonly CloudBehavior[] behaviors = [CloudBehavior.Refuses, CloudBehavior.Vanished, CloudBehavior.LosesAnswers, CloudBehavior.Slow, CloudBehavior.Late];

    static readonly string[] zones = ["Etc/UTC", "America/New_York", "Asia/Tokyo", "Europe/Berlin", "Australia/Sydney"];

    readonly WeeksOptions options;
    readonly int seed;
    readonly Random random;
    readonly DirectoryInfo root = Directory.CreateTempSubdirectory("vellacor-devices");
    readonly CloudFolder cloud;
    readonly ProgressLedger ledger;
    readonly DeviceProcess[] devices;
    /// <summary>
    /// A set of texts, so a fault that is reported again in the same words counts once.
    /// </summary>
    readonly HashSet<string> faults = [];
    int losses;
    int deletions;

    DevicesPlay(int seed, WeeksOptions options)
    {
        (this.seed, this.options, random) = (seed, options, new Random(seed));
        cloud = new(Path.Combine(root.FullName, "cloud"));
        ledger = new(Fail);
        // Seed 3 gives the devices the seeds 6 and 7 and the zones at 3 and 0 (5 modulo 5). The
        // two zones differ for every seed, as the indices are 2 apart in a list of five.
        devices = [.. new[] { "first", "second" }.Select((name, index) => new DeviceProcess(
            name, 2 * seed + index, random.Next(2, HighestFirstLevel), Path.Combine(root.FullName, name), cloud.Path, firstDay.AddHours(7), zones[(seed + 2 * index) % zones.Length], options))];
    }

    /// <returns>True if there was no fault.</returns>
    public static bool Run(WeeksOptions options)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        var count = 0;
        foreach (var seed in options.Seeds)
        {
            // Disposed at the end of each round, so the processes and folders of one seed are gone
            // before the next begins.
            using var play = new DevicesPlay(seed, options);
            count += play.Play();
        }

        return count == 0;
    }

    public void Dispose()
    {
        // The processes have to end first, as their folders lie below the root that is deleted
        // next.
        Array.ForEach(devices, static device => device.Dispose());
        root.Delete(recursive: true);
    }

    int Play()
    {
        // Both are closed before the first day, so the start time in the next order decides when
        // they open.
        Array.ForEach(devices, device => Do(device, new() { Action = DeviceOrder.Close }));
        for (var day = 0; day < options.Days; day++)
        {
            // Between 8 and 12 o'clock UTC. Days count from 0, so the first one is played one
            // device after the other.
            var morning = firstDay.AddDays(day).AddHours(8 + 4 * random.NextDouble());
            if (day % 2 == 1)
            {
                PlayAtOnce(morning, isFirst: day == 1);
            }
            else
            {
                // The morning moves on with each device: from 9:30 the first one starts at 11:30
                // and the second at 13:30. The deletion below counts from the last of these.
                foreach (var device in Roll(0.5) ? devices : devices.Reverse())
                    PlayAlone(device, morning = morning.AddHours(2), isFirst: day == 0);
            }

            // Whole-number division: of 7 days, the folder is lost after day 3 and the account
            // deleted after day 5. The ledger must hear of the loss too, or it would report each
            // missing copy as a fault.
            if (day == options.Days / 2)
            {
                cloud.Lose();
                ledger.LoseCloud();
                losses++;
            }

            if (day == options.Days * 3 / 4 && day > 0)
                DeleteAccount(morning.AddHours(3));
        }

        return Report();
    }

    int Report()
    {
        int Sum(Func<DeviceReport, int> count) => devices.Sum(device => count(device.Report));
        const int CountsOfShortRun = 7;
        (string Name, int Count)[] counts =
        [
            ("sign-ins", ledger.SignIns), ("restores", ledger.Restores), ("refusals", ledger.Refusals), ("changes of nothing", ledger.Unchanged),
            ("conflicts", Sum(static report => report.Conflicts)), ("uploads", Sum(static report => report.Uploads)), ("kills", Sum(static report => report.Kills)),
            ("purchases", Sum(static report => report.Purchases)), ("lost folders", losses), ("deletions", deletions),
        ];
        // The order of the table matters. A run of one day requires nothing, one of two to six
        // days the first seven counts, up to the kills, and a longer one all ten.
        foreach (var (name, _) in counts.Take(options.Days >= LongRunDays ? counts.Length : options.Days > 1 ? CountsOfShortRun : 0).Where(static count => count.Count == 0))
            Fail($"no {name} in {options.Days} days");

        // Read only after the loop above, which can add faults itself. The devices count theirs
        // from the start of the run, so their last reports hold the totals.
        var found = faults.Count + Sum(static report => report.Faults);
        Console.WriteLine($"Seed {seed}: levels {string.Join(" and ", devices.Select(static device => device.Report.Level))}; "
            + $"{string.Join(", ", counts.Select(static count => $"{count.Count} {count.Name}"))}, {Sum(static report => report.Passes)} passes, {Sum(static report => report.CheckedChanges)} changes checked, {found} faults");
        return found;
    }

    void Fail(string fault)
    {
        // The ledger gets this method before the devices exist, hence the check for null. The time
        // is that of the device whose clock is ahead.
        if (faults.Add(fault))
            Console.WriteLine($"FAULT of seed {seed} at {devices?.Max(static device => device.Utc):MM-dd HH:mm:ss}: {fault}");
    }

    bool Roll(double chance) => random.NextDouble() < chance;

    /// <param name="isFirst">The player signs in for the first time, which the cloud refuses once.</param>
    void PlayAlone(DeviceProcess device, DateTime start, bool isFirst)
    {
        var end = start.AddMinutes(options.Minutes);
        if (isFirst)
        {
            Do(device, new() { Action = DeviceOrder.GoHome, FromTicks = start.Ticks });
            // No single call is named, so the refusal meets all of them. The second try follows
            // with a normal cloud.
            SignIn(device, new() { Action = DeviceOrder.SignIn, Account = Account, Behavior = CloudBehavior.Refuses });
            SignIn(device, new() { Action = DeviceOrder.SignIn, Account = Account });
        }
        else
        {
            ChangeAccount(device, start);
            if (Roll(PassChance))
                Do(device, new() { Action = DeviceOrder.BuyPasses, FromTicks = start.Ticks });
        }

        // Only the start of a turn is compared with the end, so the last one may run past it.
        while (device.Utc < end)
            Turn(device, start);

        // The first day always has a kill, so a short run need not wait for chance to bring one.
        // The order to close follows in either case.
        Do(device, new() { Action = isFirst || Roll(KillChance) ? DeviceOrder.Kill : DeviceOrder.Close });
        Do(device, new() { Action = DeviceOrder.Close });
    }

    /// <summary>The device whose clock is behind goes on, so both play in the same minutes.</summary>
    /// <param name="isFirst">Both have played since they last met, so one of them finds a conflict when it looks at the account.</param>
    void PlayAtOnce(DateTime start, bool isFirst)
    {
        var end = start.AddMinutes(options.Minutes);
        Array.ForEach(devices, device => ChangeAccount(device, start, isFirst));
        // Once the device that is behind has reached the end, the other has too. With clocks at
        // 9:00:25 and 9:00:00 the second one gets the turn.
        while (devices.MinBy(static device => device.Utc) is { } device && device.Utc < end)
            Turn(device, start);

        Array.ForEach(devices, device => Do(device, new() { Action = DeviceOrder.Close }));
    }

    void Turn(DeviceProcess device, DateTime start)
    {
        const double AccountChance = 0.04;
        const double AttentiveChance = 0.5;
        const double FaultyTurnChance = 0.04;
        // A change of account takes the place of the whole turn. It comes in one turn of 25, but
        // in every second one on average while the game asks for a new sign-in.
        if (Roll(device.Report.NeedsAttention ? AttentiveChance : AccountChance))
        {
            ChangeAccount(device, start);
            return;
        }

        // Counts from the later of the two times, so a device that is still closed gets its full
        // 25 seconds: a clock at 7:00 and a start at 10:00 give 10:00:25, a clock at 10:03:10
        // gives 10:03:35.
        var until = device.Utc < start ? start : device.Utc;
        Do(device, new() { FromTicks = start.Ticks, UntilTicks = until.AddSeconds(TurnSeconds).Ticks, Behavior = Roll(FaultyTurnChance) ? Pick(behaviors) : CloudBehavior.Normal });
    }

    T Pick<T>(T[] items) => items[random.Next(items.Length)];

    /// <param name="isCertain">Signs out and in again undisturbed, in place of what chance decides.</param>
    void ChangeAccount(DeviceProcess device, DateTime start, bool isCertain = false)
    {
        const double SignOutChance = 0.5;
        const double OtherAccountChance = 0.25;

        // The device may play on before it comes to the home page.
        if (!Do(device, new() { Action = DeviceOrder.GoHome, FromTicks = start.Ticks }).IsDone)
            return;

        // For a device that is signed in and needs no attention, chance leaves it alone in half of
        // the cases, only signs it out in a quarter, and goes on to a sign-in in the last quarter.
        // Any other device goes straight to the sign-in.
        if (device.Report.IsSignedIn && !device.Report.NeedsAttention)
        {
            if (!isCertain && !Roll(SignOutChance))
                return;

            SignOut(device, start);
            if (!isCertain && Roll(0.5))
                return;
        }

        if (isCertain)
        {
            SignIn(device, new() { Action = DeviceOrder.SignIn, FromTicks = start.Ticks, Account = Account });
            return;
        }

        // Drawn once for both fields below, so that a failing call is named only along with a
        // misbehaving cloud. The kill is drawn apart from it, which leaves 0.6 * 0.8 = 48 % of
        // these sign-ins undisturbed.
        var isDisturbed = Roll(FaultChance);
        SignIn(device, new()
        {
            Action = DeviceOrder.SignIn,
            FromTicks = start.Ticks,
            Account = Roll(OtherAccountChance) ? OtherAccount : Account,
            Behavior = isDisturbed ? Pick(behaviors) : CloudBehavior.Normal,
            FailingCall = isDisturbed ? random.Next(MostCalls) : 0,
            KillAfter = Roll(KillChance) ? (float)(LongestKillDelay * random.NextDouble()) : -1,
        });
    }

    void SignOut(DeviceProcess device, DateTime start)
    {
        // As this goes through Do, the ledger also expects the progress to keep its owner when the
        // player signs out.
        if (!Do(device, new() { Action = DeviceOrder.SignOut, FromTicks = start.Ticks }).IsDone)
            return;

        if (device.Report.IsSignedIn)
            Fail($"{device.Name} could not sign out");

        ledger.CheckUnchanged(device.Name, device.Report);
    }

    void SignIn(DeviceProcess device, DeviceOrder order)
    {
        // Accounts and owner are read before the order, which can change both. An account without
        // a user, or with an empty one, is passed on as null, for a new one.
        var accounts = cloud.ReadAccounts();
        ledger.Link(accounts.Values);
        var (owner, user) = (device.Report.Owner, accounts.GetValueOrDefault(order.Account));
        // Calls the device directly, as the check in Do would take the change of owner for a lost
        // account. The ledger must judge the sign-in by the cloud as it was before, so it reads
        // the new state only afterwards, even if the order was not carried out.
        if (device.Do(order).IsDone)
            ledger.CheckSignIn(device.Name, owner, user is "" ? null : user, device.Report, order.Behavior != CloudBehavior.Normal || order.KillAfter >= 0);

        ledger.ReadCloud(device.Name, cloud.ReadProgress());
    }

    void DeleteAccount(DateTime start)
    {
        // Within two minutes of a new game.
        const int HighestNewLevel = 4;
        var device = Array.Find(devices, static device => device.Report.IsSignedIn) ?? devices[0];
        if (!device.Report.IsSignedIn)
            ChangeAccount(device, start, isCertain: true);

        // Newer progress of the other device may still arrive first.
        Do(device, new() { FromTicks = start.Ticks, UntilTicks = start.AddMinutes(1).Ticks });
        Do(device, new() { Action = DeviceOrder.GoHome });
        var owner = device.Report.Owner;
        // Must come before the order: the checks in Do accept a changed owner and a vanished cloud
        // copy only for users that the ledger knows as deleted.
        ledger.Delete(owner);
        if (Do(device, new() { Action = DeviceOrder.Delete }).IsDone)
            deletions++;

        if (device.Report.Owner == owner || device.Report.Level != 1)
            Fail($"{device.Name} has deleted its account and is at level {device.Report.Level}");

        Do(device, new() { Action = DeviceOrder.Close });
        var other = devices.First(other => other != device);
        // Taken before the other device plays on. Only one that was signed in to the deleted
        // account has to leave it, either for another account or for a new game of at most level
        // 4.
        var knewIt = other.Report is { IsSignedIn: true } && other.Report.Owner == owner;
        Do(other, new() { FromTicks = start.Ticks, UntilTicks = start.AddMinutes(2).Ticks });
        // The first page of a new game also leads to another account.
        if (knewIt && (other.Report.Owner == owner || (!other.Report.IsSignedIn && other.Report.Level > HighestNewLevel)))
            Fail($"{other.Name} plays on with a deleted account at level {other.Report.Level}");

        Do(other, new() { Action = DeviceOrder.Close });
    }

    DeviceReport Do(DeviceProcess device, DeviceOrder order)
    {
        // Both are taken first, as the order replaces the report that they come from. Reading the
        // cloud after each single order lets the ledger tell which device has written a new
        // revision.
        var (owner, before) = (device.Report.Owner, device.Progress);
        var report = device.Do(order);
        ledger.CheckPlayed(device.Name, owner, before, report);
        ledger.ReadCloud(device.Name, cloud.ReadProgress());
        return report;
    }
}
