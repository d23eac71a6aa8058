/*
 * Summarises the breaks between levels on the console and checks them against fixed limits. Write
 * prints percentile rows per band of levels, then takes the breaks from FirstLevel on for the page
 * table, the list of long or offer-heavy breaks and the three verdicts that make up its result.
 * IsShort defines a long break for the list, the page table and the second verdict alike.
 */
namespace Player;

/// <summary>Prints how long players wait between two levels, and which pages take most of it.</summary>
static class BreakReport
{
    const int MedianTaps = 4;
    const int MedianSeconds = 15;
    const int MostTaps = 7;
    const int MostSeconds = 30;
    const int MostOffers = 2;

    /// <summary>How often <see cref="MostTaps"/> and <see cref="MostSeconds"/> must hold.</summary>
    const double MostlyShare = 0.95;

    /// <summary>Below this level no event runs.</summary>
    const int FirstLevel = 10;

    /// <summary>
    /// Used for both the heading and the rows, so the columns stay aligned; the last share, 1,
    /// gives the maximum.
    /// </summary>
    static readonly double[] shares = [0.1, 0.25, 0.5, 0.75, 0.9, 0.95, 1];

    /// <returns>True if the limits hold.</returns>
    public static bool Write(List<LevelBreak> breaks)
    {
        Console.WriteLine($"\n{"from a won level to the next board",-36}{string.Concat(shares.Select(static share => $"{share,8:0%}"))}");
        // Bands end at multiples of 20: level 20 gives 19 / 20 = 0, "up to level 20", and level 21
        // gives 1, "up to level 40". The key -1 sorts the early levels first.
        foreach (var group in breaks.GroupBy(static item => item.Level < FirstLevel ? -1 : (item.Level - 1) / 20).OrderBy(static group => group.Key))
            WriteRows(group.Key < 0 ? $"below level {FirstLevel}" : $"up to level {20 * (group.Key + 1)}", [.. group]);

        var measured = breaks.FindAll(static item => item.Level >= FirstLevel);
        // Without this exit, WriteRows would index an empty list and Holds would divide by zero.
        if (measured.Count == 0)
            return true;

        WriteRows($"from level {FirstLevel}", measured);
        WritePages(measured);
        Console.WriteLine("\nthe longest ways");
        foreach (var item in measured.Where(static item => !IsShort(item)).OrderByDescending(static item => item.Seconds))
            Console.WriteLine($"  {item}");

        foreach (var item in measured.Where(static item => item.Offers > MostOffers))
            Console.WriteLine($"  {item.Offers} offers: {item}");

        bool Holds(string limit, double share, Func<LevelBreak, bool> isMet)
        {
            var met = (double)measured.Count(isMet) / measured.Count;
            Console.WriteLine($"{(met >= share ? "ok" : "MISSED")}: {limit} in {met:0.0%} of {measured.Count} cases, wanted {share:0%}");
            return met >= share;
        }

        // The single & evaluates all three calls, so each verdict is printed even after a missed
        // one. Taps and seconds must be within the limit in the same break to count.
        return Holds($"at most {MedianTaps} taps and {MedianSeconds} s", 0.5, static item => item is { Taps: <= MedianTaps, Seconds: <= MedianSeconds })
            & Holds($"at most {MostTaps} taps and {MostSeconds} s", MostlyShare, IsShort)
            & Holds($"at most {MostOffers} offers", 1, static item => item.Offers <= MostOffers);
    }

    static bool IsShort(LevelBreak item) => item is { Taps: <= MostTaps, Seconds: <= MostSeconds };

    static void WriteRows(string name, List<LevelBreak> breaks)
    {
        void WriteRow(string title, Func<LevelBreak, double> amount)
        {
            var sorted = breaks.Select(amount).Order().ToList();
            // Picks the nearest rank without interpolation: for 10 breaks and share 0.25,
            // Ceiling(2.5) - 1 = 2, the third smallest. The list must not be empty.
            Console.WriteLine($"{title,-36}{string.Concat(shares.Select(share => $"{sorted[(int)Math.Ceiling(share * sorted.Count) - 1],8:0}"))}");
        }

        WriteRow($"{name}: taps", static item => item.Taps);
        WriteRow($"    seconds, {breaks.Count} cases", static item => item.Seconds);
    }

    static void WritePages(List<LevelBreak> breaks)
    {
        Console.WriteLine($"\n{"page between two levels",-40}{"per way",10}{"taps",8}{"seconds",10}{"share of time",16}{"in long ways",15}");
        // Time of whole breaks, not the sum over pages, so the shares needn't add up to 100%.
        var total = breaks.Sum(static item => item.Seconds);
        var longest = breaks.FindAll(static item => !IsShort(item));
        foreach (var page in breaks.SelectMany(static item => item.Pages).GroupBy(static page => page.Name).OrderByDescending(static page => page.Sum(static visit => visit.Seconds)))
        {
            var seconds = page.Sum(static visit => visit.Seconds);
            // Six visits in 4 breaks give 1.50 per way, while the last column counts a long break
            // once, however often it shows the page.
            Console.WriteLine($"{page.Key,-40}{(double)page.Count() / breaks.Count,10:0.00}{page.Average(static visit => visit.Taps),8:0.0}"
                + $"{seconds / page.Count(),10:0.0}{seconds / total,16:0.0%}{longest.Count(item => item.Pages.Exists(visit => visit.Name == page.Key)),15}");
        }
    }
}
