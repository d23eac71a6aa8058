using System.Text.RegularExpressions;

namespace Player;

/// <summary>
/// Keeps the levels that each account has reached on each device and in the cloud, and says what a sign-in must bring. It knows nothing of
/// how the game chooses.
/// </summary>
sealed partial class ProgressLedger(Action<string> fail)
{
    static readonly string[] paidSections = ["purchase-deliveries", "season-pass", "drill", "profile-unlocks", "collection", "rolling-offer", "campaign"];

    /// <summary>The users that have an account. The progress of all others is a guest's, and goes to whoever signs in.</summary>
    readonly HashSet<string> linked = [];

    readonly HashSet<string> deleted = [];

    /// <summary>The device that has written each user's copy in the cloud.</summary>
    readonly Dictionary<string, string> writers = [];

    /// <summary>What an account that has given way to another one has left on a device.</summary>
    readonly Dictionary<(string Device, string User), Progress> left = [];

    /// <summary>The revision of each user's cloud copy that a device has written or installed last.</summary>
    readonly Dictionary<(string Device, string User), long> known = [];

    Dictionary<string, Progress> cloud = [];

    public int SignIns { get; private set; }

    /// <summary>Sign-ins that have brought the progress of another device.</summary>
    public int Restores { get; private set; }

    /// <summary>Sign-ins that have failed or were put off.</summary>
    public int Refusals { get; private set; }

    public int Unchanged { get; private set; }

    /// <param name="device">The only one that has run since the last call.</param>
    public void ReadCloud(string device, Dictionary<string, Progress> now)
    {
        foreach (var (user, _) in now.Where(saved => cloud.GetValueOrDefault(saved.Key)?.Revision != saved.Value.Revision))
            (writers[user], known[(device, user)]) = (device, now[user].Revision);

        foreach (var (user, progress) in cloud)
        {
            if (!deleted.Contains(user) && (!now.TryGetValue(user, out var current) || current.Level < progress.Level))
                fail($"the cloud had level {progress.Level} and has {current?.Level.ToString() ?? "nothing"}");
        }

        if (now.Keys.Any(deleted.Contains))
            fail("a deleted account has progress in the cloud again");

        cloud = now;
    }

    public void Link(IEnumerable<string> users) => linked.UnionWith(users);

    public void LoseCloud()
    {
        cloud = [];
        known.Clear();
    }

    public void Delete(string user) => deleted.Add(user);

    /// <summary>Compares the progress before and after an order that changes no account.</summary>
    public void CheckPlayed(string device, string ownerBefore, Progress before, DeviceReport report)
    {
        // A kill can undo the last half minute.
        if (report.Owner == ownerBefore && report.Level < before.Level - 1)
            fail($"{device} fell from level {before.Level} to {report.Level}");

        if (report.Owner == ownerBefore || ownerBefore is "")
            return;

        if (!deleted.Contains(ownerBefore))
            fail($"{device} has lost its account at level {before.Level}, and is at {report.Level}");

        // What other accounts have left on the device stays.
        left.Remove((device, ownerBefore));
    }

    /// <param name="user">Of the account that was chosen; null for a new one.</param>
    /// <param name="isDisturbed">The cloud has failed, or the program was killed.</param>
    public void CheckSignIn(string device, string ownerBefore, string? user, DeviceReport report, bool isDisturbed)
    {
        SignIns++;
        var before = new Progress(report.LevelBefore, report.GoldBefore, Belongings: report.BelongingsBefore);
        var now = new Progress(report.Level, report.Gold);
        if (!report.IsSignedIn)
        {
            Refusals++;
            if (!isDisturbed)
                fail($"{device} could not sign in at level {before.Level}");

            if (now.Level < before.Level || (now.Gold != before.Gold && !isDisturbed))
                fail($"{device} had {before} before a failed sign-in and has {now}");

            return;
        }

        user ??= report.Owner;
        var isGuest = ownerBefore is "" || !linked.Contains(ownerBefore);
        var guest = isGuest && ownerBefore != user ? before : null;
        var own = ownerBefore == user ? before : left.GetValueOrDefault((device, user));
        var saved = cloud.GetValueOrDefault(user);
        var level = new[] { guest, own, saved }.Max(static candidate => candidate?.Level) ?? 1;
        var isWrittenElsewhere = saved is not null && saved.Revision != known.GetValueOrDefault((device, user));
        if (report.Owner != user)
            fail($"{device} has signed in to another account than the chosen one");

        if (now.Level != level)
            fail($"{device} has level {now.Level} after signing in, not {level}: device {before.Level}, cloud {saved?.Level}, archive {own?.Level}");

        var isAdopted = guest?.Level == level;
        if (!isAdopted && own?.Belongings is not null && report.BelongingsAfter is { } after)
        {
            var missing = string.Join(", ", after.FindFaults(own.Belongings, saved?.Belongings, report.UtcTicks));
            if (missing != "")
                fail($"{device} has lost {missing} by signing in");
        }

        var isOwn = isAdopted || (own?.Level == level && !(isWrittenElsewhere && saved!.Level == level));
        if ((isAdopted ? guest : isOwn ? own : saved) is { } chosen)
            CheckGold(device, chosen, isOwn ? saved : own, now);

        if (isOwn && (isAdopted || ownerBefore == user))
            CheckUnchanged(device, report);
        else
            Restores++;

        if (!isGuest && ownerBefore != user)
            left[(device, ownerBefore)] = before;

        if (saved is not null)
            known[(device, user)] = saved.Revision;

        linked.Add(user);
    }

    /// <summary>The gold of the progress that goes on is there, unless it has paid for boosters that stay, and never more than both had.</summary>
    void CheckGold(string device, Progress chosen, Progress? other, Progress now)
    {
        var spent = other?.Belongings?.BoosterGold ?? 0;
        var least = chosen.Gold - spent;
        var most = chosen.Gold + (other?.Gold ?? 0) + spent + (other?.Belongings?.Purchases.Values.Sum() ?? 0);
        if (now.Gold < least || now.Gold > most)
            fail($"{device} has {now.Gold} gold after signing in, not between {least} and {most}: {chosen.Gold} at the level that goes on, {other?.Gold} in the other progress");
    }

    /// <summary>Only what was bought on another device may be added.</summary>
    public void CheckUnchanged(string device, DeviceReport report)
    {
        Unchanged++;
        var hasOthersPurchases = writers.GetValueOrDefault(report.Owner, device) != device;
        var changed = report.Before.Where(section => section.Value is not "" && !(hasOthersPurchases && paidSections.Contains(section.Key)) && !IsSame(section.Value, report.After.GetValueOrDefault(section.Key) ?? "")).ToList();
        if (changed.Count > 0)
            fail($"{device} has other {string.Join(", ", changed.Select(section => $"{section.Key}: {Difference(section.Value, report.After.GetValueOrDefault(section.Key) ?? "")}"))}");
    }

    /// <summary>
    /// Of running events only the names of their values are known. Between two captures the home page may add some, open the rolling offer and
    /// the gold rush, show how a race has ended, offer to break the full piggy bank, and show the first of the offers, which the campaign then names
    /// among its sections. The end of an upload changes the note about gold spent on boosters, and an event that has ended is kept once more. Hours
    /// of hearts from the other device are added; the stories check how many.
    /// </summary>
    static bool IsSame(string before, string after) => before.StartsWith('{')
        ? ShownMeanwhile().Replace(before, "") == ShownMeanwhile().Replace(after, "")
        : !before.Split(' ').Except(after.Split(' ')).Any();

    [GeneratedRegex("""\"(RollingOffer(UnlockPanelShown|LastShown\w+)|\w+RacesCount|HasShownCycleOffer|ActiveOfferId|OfferSequenceCounter|OwnerId":"offers","State)":[^,}]+|,"IsPiggyBankOfferDue":true|\{"Key":"(CloudSave_BoosterGold|HeartEndless_EndlessEndUtc|KeptRuns_).*?"DateCulture":[^}]*""")]
    private static partial Regex ShownMeanwhile();

    /// <summary>The texts from the first difference on.</summary>
    static string Difference(string before, string after)
    {
        const int Length = 90;
        const int Lead = 40;
        var start = Math.Max(0, before.AsSpan().CommonPrefixLength(after) - Lead);
        return $"'{Part(before)}' became '{Part(after)}'";

        string Part(string text) => start < text.Length ? text.Substring(start, Math.Min(Length, text.Length - start)) : "";
    }
}
