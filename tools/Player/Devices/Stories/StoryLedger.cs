namespace Player;

/// <summary>
/// Everything that one player has bought, claimed, earned and spent on all devices, and what must hold after a sign-in, whatever rule joins the
/// devices. Each round on a board leaves a mark of its own in the save, which tells later whether that round is still there or was undone.
/// </summary>
sealed class StoryLedger(int hammerPrice)
{
    /// <summary>Signing in takes some seconds.</summary>
    const int HeartTolerance = 120;

    readonly List<Receipt> receipts = [];
    readonly List<(int Mark, Stock Change)> rounds = [];

    /// <summary>The marks of undone rounds whose hammers didn't come back.</summary>
    readonly HashSet<int> usedForGood = [];

    /// <summary>The marks of rounds that have used hammers of one device, while another one kept its own.</summary>
    readonly HashSet<int> usedElsewhere = [];

    /// <summary>What guests had bought and spent before the account's progress took the place of theirs.</summary>
    int spentByGuests;

    public void Buy(string transaction, Stock gain, List<string> packs, DateTime utc) => receipts.Add(new(transaction, gain, packs, utc, isPurchase: true));

    /// <summary>What was claimed on both devices counts once, unless this one couldn't know that it was claimed.</summary>
    public void Claim(string step, Stock gain, List<string> packs, DateTime utc)
    {
        if (receipts.FindAll(known => known.Id == step).TrueForAll(static known => known.IsForgotten))
            receipts.Add(new(step, gain, packs, utc, isPurchase: false));
    }

    /// <summary>A sign-in pays what an ended event still owes if the next one goes on.</summary>
    public void ReceiveEnded(string step, Stock gain, DateTime utc)
    {
        if (!receipts.Exists(known => known.Id == step))
            receipts.Add(new(step, gain, [], utc, isPurchase: false));
    }

    public void Play(int mark, Stock change) => rounds.Add((mark, change));

    /// <summary>Adds what a guest has done before signing in.</summary>
    /// <param name="left">What the guest still had, if the account's progress goes on instead; null if the guest's does.</param>
    public void TakeOver(StoryLedger guest, Belongings? left)
    {
        receipts.AddRange(guest.receipts.FindAll(receipt => receipt.IsPurchase || (left is null && !receipts.Exists(known => known.Id == receipt.Id))));
        if (left is null)
        {
            rounds.AddRange(guest.rounds);
            return;
        }

        // Hammers that nobody gave the guest have cost gold.
        var (bought, hammers) = (Sum(guest.receipts.Where(static receipt => receipt.IsPurchase)), left.Boosters[Stock.Names[Stock.Hammers]]);
        var gold = left.Gold + hammerPrice * Math.Max(0, hammers - Sum(guest.receipts)[Stock.Hammers]);
        spentByGuests += Math.Max(0, bought[Stock.Gold] - gold) + hammerPrice * Math.Max(0, bought[Stock.Hammers] - hammers);
    }

    /// <param name="now">What the player has after the sign-in.</param>
    /// <param name="own">The account's progress on this device; null without one.</param>
    /// <param name="saved">Its cloud copy; null without one.</param>
    /// <param name="guest">The progress of a guest that has given way; null without one.</param>
    /// <param name="savedAt">The last backup of this device. What the cloud copies leave out of it was in their gold.</param>
    public IEnumerable<StoryFault> FindFaults(Belongings now, Belongings? own, Belongings? saved, Belongings? guest, DateTime? savedAt, DateTime utc)
    {
        var purchases = new[] { own, saved, guest }.OfType<Belongings>().SelectMany(static one => one.Purchases.Keys).ToHashSet();
        var counted = receipts.FindAll(receipt => receipt.IsPurchase ? purchases.Contains(receipt.Id) : now.Claims.Contains(receipt.Id));
        var unlisted = receipts.FindAll(receipt => !receipt.IsPurchase && own?.Claims.Contains(receipt.Id) != true && saved?.Claims.Contains(receipt.Id) != true);
        var ended = receipts.FindAll(receipt => !receipt.IsPurchase && !now.Steps.Keys.Any(run => receipt.Id.Contains(run, StringComparison.Ordinal)));
        var required = counted
            .FindAll(receipt => receipt.IsPurchase || saved?.Claims.Contains(receipt.Id) != false || receipt.Utc > savedAt)
            .DistinctBy(static receipt => receipt.Id).ToList();
        unlisted.ForEach(static receipt => receipt.IsForgotten = true);

        var played = Sum(rounds.Where(round => (now.PlayMarks & round.Mark) != 0));
        var undone = Stock.Sum(rounds.Where(round => (now.PlayMarks & round.Mark) == 0).Select(static round => round.Change.Gains));
        var least = Sum(required);
        var most = Sum(counted.Union(unlisted).Union(ended)) + played + undone;

        // A copy without purchases leaves the boosters out. Then they stay as the device has them, without the used ones, and whatever the other
        // device has used of its own.
        if (saved is not { Purchases.Count: > 0 })
        {
            usedForGood.UnionWith(MarksOfUse(~now.PlayMarks));
            usedElsewhere.UnionWith(MarksOfUse(now.PlayMarks & ~(own ?? now).PlayMarks));
        }

        var used = CountUsed(usedForGood, ~now.PlayMarks);
        var (value, due) = (ValueOf(now), ValueOf(least + played) - hammerPrice * used - spentByGuests);
        if (value < due)
            yield return new() { Kind = "gold that was bought or claimed is gone", Detail = $"{value} with the hammers, not {due}" };

        var highest = ValueOf(most) + hammerPrice * CountUsed(usedElsewhere, now.PlayMarks);
        if (value > highest)
            yield return new() { Kind = "gold is there twice", Detail = $"{value} with the hammers, not {highest}" };

        for (var item = Stock.Gold + 1; item < Stock.Hammers; item++)
        {
            var count = now.Boosters[Stock.Names[item]];
            if (count < least[item] && spentByGuests == 0)
                yield return new() { Kind = "boosters are gone", Detail = $"{count} {Stock.Names[item]}, not {least[item]}" };

            if (count > most[item])
                yield return new() { Kind = "boosters are there twice", Detail = $"{count} {Stock.Names[item]}, not {most[item]}" };
        }

        if (required.SelectMany(static receipt => receipt.Packs).Except(now.OpenedPacks).Except(now.WaitingPacks).ToList() is { Count: > 0 } packs)
            yield return new() { Kind = "card packs are gone", Detail = string.Join(' ', packs) };

        var left = Math.Max(0, now.HeartsEnd - utc.Ticks) / TimeSpan.TicksPerSecond;
        var bought = required.Sum(receipt => Math.Max(0, receipt.Gain[Stock.Hearts] - (utc - receipt.Utc).TotalSeconds));
        if (left < bought - HeartTolerance)
            yield return new() { Kind = "hearts are gone", Detail = $"{left} s of endless hearts, not {bought:0}" };

        if (left > most[Stock.Hearts] + HeartTolerance)
            yield return new() { Kind = "hearts are there twice", Detail = $"{left} s of endless hearts, not {most[Stock.Hearts]}" };
    }

    public bool HasBoughtPack(string pack) => receipts.Exists(receipt => receipt.IsPurchase && receipt.Packs.Contains(pack));

    /// <summary>The rounds among <paramref name="marks"/> that have used hammers.</summary>
    IEnumerable<int> MarksOfUse(int marks) => rounds.Where(round => (marks & round.Mark) != 0 && round.Change[Stock.Hammers] < 0).Select(static round => round.Mark);

    int CountUsed(HashSet<int> counted, int marks) =>
        rounds.Sum(round => (marks & round.Mark) != 0 && counted.Contains(round.Mark) ? Math.Max(0, -round.Change[Stock.Hammers]) : 0);

    static Stock Sum(IEnumerable<Receipt> receipts) => Stock.Sum(receipts.Select(static receipt => receipt.Gain));

    static Stock Sum(IEnumerable<(int Mark, Stock Change)> rounds) => Stock.Sum(rounds.Select(static round => round.Change));

    int ValueOf(Stock stock) => stock[Stock.Gold] + hammerPrice * stock[Stock.Hammers];

    int ValueOf(Belongings belongings) => belongings.Gold + hammerPrice * belongings.Boosters[Stock.Names[Stock.Hammers]];

    sealed class Receipt(string id, Stock gain, List<string> packs, DateTime utc, bool isPurchase)
    {
        public string Id => id;

        public Stock Gain => gain;

        /// <summary>The delivery ids of its card packs.</summary>
        public List<string> Packs => packs;

        public DateTime Utc => utc;

        public bool IsPurchase => isPurchase;

        /// <summary>A cloud copy has left the claim out, so that it can't be known everywhere.</summary>
        public bool IsForgotten { get; set; }
    }
}
