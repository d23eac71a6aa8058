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

    /// <summary>What a guest had bought and spent before another progress took the place of that guest's.</summary>
    int spentByGuests;

    public void Buy(string transaction, Stock gain, DateTime utc) => receipts.Add(new(transaction, gain, utc, IsPurchase: true));

    /// <summary>A step that was claimed on both devices counts once.</summary>
    public void Claim(string step, Stock gain, DateTime utc)
    {
        if (!receipts.Exists(known => known.Id == step))
            receipts.Add(new(step, gain, utc, IsPurchase: false));
    }

    public void Play(int mark, Stock change) => rounds.Add((mark, change));

    /// <summary>Adds what a guest has done before signing in.</summary>
    /// <param name="left">What the guest still had, if the progress of the account goes on instead; null if the guest's does.</param>
    public void TakeOver(StoryLedger guest, Belongings? left)
    {
        receipts.AddRange(guest.receipts.FindAll(receipt => receipt.IsPurchase || (left is null && !receipts.Exists(known => known.Id == receipt.Id))));

        if (left is null)
            rounds.AddRange(guest.rounds);
        else
            spentByGuests += Math.Max(0, guest.receipts.Where(static receipt => receipt.IsPurchase).Sum(receipt => ValueOf(receipt.Gain)) - ValueOf(left));
    }

    /// <param name="now">What the player has after the sign-in.</param>
    /// <param name="known">All progress that the sign-in could know of.</param>
    public IEnumerable<StoryFault> FindFaults(Belongings now, Belongings[] known, DateTime utc)
    {
        List<Receipt> required = receipts.FindAll(receipt => receipt.IsPurchase ? Array.Exists(known, one => one.Purchases.ContainsKey(receipt.Id)) : now.Claims.Contains(receipt.Id));
        var played = Stock.Sum(rounds.Where(round => (now.PlayMarks & round.Mark) != 0).Select(static round => round.Change));
        var undone = Stock.Sum(rounds.Where(round => (now.PlayMarks & round.Mark) == 0 && ValueOf(round.Change) > 0).Select(static round => round.Change));
        var received = Stock.Sum(required.Select(static receipt => receipt.Gain));
        var due = received + played;
        var value = ValueOf(now);
        if (value < ValueOf(due) - spentByGuests)
            yield return new() { Kind = "gold that was bought or claimed is gone", Detail = $"{value} with the hammers, not {ValueOf(due) - spentByGuests}" };

        if (value > ValueOf(due) + ValueOf(undone))
            yield return new() { Kind = "gold is there twice", Detail = $"{value} with the hammers, not {ValueOf(due) + ValueOf(undone)}" };

        for (var item = 1; item < Stock.Hammers; item++)
        {
            var count = now.Boosters[Stock.Names[item]];
            if (count < received[item] && spentByGuests == 0)
                yield return new() { Kind = "boosters are gone", Detail = $"{count} {Stock.Names[item]}, not {received[item]}" };

            if (count > due[item] + undone[item])
                yield return new() { Kind = "boosters are there twice", Detail = $"{count} {Stock.Names[item]}, not {due[item]}" };
        }

        var left = Math.Max(0, now.HeartsEnd - utc.Ticks) / TimeSpan.TicksPerSecond;
        var bought = required.Sum(receipt => Math.Max(0, receipt.Gain[Stock.Hearts] - (utc - receipt.Utc).TotalSeconds));
        if (left < bought - HeartTolerance)
            yield return new() { Kind = "hearts are gone", Detail = $"{left} s of endless hearts, not {bought:0}" };

        if (left > due[Stock.Hearts] + HeartTolerance)
            yield return new() { Kind = "hearts are there twice", Detail = $"{left} s of endless hearts, not {due[Stock.Hearts]}" };
    }

    int ValueOf(Stock stock) => stock[Stock.Gold] + hammerPrice * stock[Stock.Hammers];

    int ValueOf(Belongings belongings) => belongings.Gold + hammerPrice * belongings.Boosters[Stock.Names[Stock.Hammers]];

    sealed record Receipt(string Id, Stock Gain, DateTime Utc, bool IsPurchase);
}
