namespace Player;

/// <summary>The way from a won level to the next board of a player who wants to go on playing.</summary>
sealed class LevelBreak
{
    public int Day;
    public int Level;
    public double Seconds;
    public int Taps;

    /// <summary>What stood between the two boards, in order.</summary>
    public List<PageVisit> Pages = [];

    /// <summary>The offers and introductions among the pages. The gold rush also pays on its page what an ended run owes.</summary>
    public int Offers => Pages.Where(static page => page.Turn != "DrillOfferExpiredClaimRecovery").Select(static page => page.Name).Where(OfferPages.Contains).Distinct().Count();

    public override string ToString() =>
        $"day {Day}, level {Level}: {Taps} taps, {Seconds:0} s: {string.Join(", ", Pages.Select(static page => $"{page.Name} {page.Turn} {page.Taps}/{page.Seconds:0.0}"))}";
}

/// <summary>One page on that way, or the time until the next one.</summary>
sealed class PageVisit
{
    public string Name = "";

    /// <summary>What the home page was showing then.</summary>
    public string Turn = "";
    public int Taps;
    public double Seconds;
}
