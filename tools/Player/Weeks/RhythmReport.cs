/*
 * Sums up the records of all games in two checks and prints a table or list for each, then a
 * verdict. The first counts the visits before events offered themselves, the second the jumps seen
 * in each lava quest. Both must hold for true, and both do when nothing was recorded.
 */
namespace Player;

/// <summary>Prints how soon events introduce themselves, and how many jumps of the lava quest are seen.</summary>
static class RhythmReport
{
    /// <summary>
    /// Introduction.IsLate uses these two limits as well, so a change moves both the verdict and
    /// the late events listed.
    /// </summary>
    public const int MostVisits = 4;
    public const int MostVisitsOnMonday = 6;

    const int WonLevels = 6;
    const int FewestJumps = 3;

    /// <returns>True if the limits hold.</returns>
    public static bool Write(List<WeeksRecord> games)
    {
        var introductions = games.SelectMany(static game => game.Introductions).ToList();
        Console.WriteLine($"\n{"visits home until an event offers itself",-44}{string.Concat(Enumerable.Range(1, MostVisitsOnMonday).Select(static visits => $"{visits,5}"))}  later");
        foreach (var row in introductions.GroupBy(static item => (item.Event, item.IsMonday)).OrderBy(static row => row.Key))
        {
            // The extra last column takes all above the Monday limit: 9 visits count as 7, under
            // "later".
            var counts = Enumerable.Range(1, MostVisitsOnMonday + 1).Select(visits => row.Count(item => Math.Min(item.Visits, MostVisitsOnMonday + 1) == visits));
            Console.WriteLine($"{row.Key.Event + (row.Key.IsMonday ? ", Monday" : ""),-44}{string.Concat(counts.Select(static count => $"{count,5}"))}");
        }

        foreach (var item in introductions.Where(static item => item.IsLate))
            Console.WriteLine($"  {item.Event} waited from {item.Begun}, and offered itself on visit {item.Visits}");

        var late = introductions.Count(static item => item.IsLate);
        Console.WriteLine($"{(late == 0 ? "ok" : "MISSED")}: {introductions.Count - late} of {introductions.Count} events offer themselves within {MostVisits} visits home, {MostVisitsOnMonday} on a Monday");

        var quests = games.SelectMany(static game => game.QuestJumps).ToList();
        // Shorter quests are printed but not judged.
        var full = quests.FindAll(static quest => quest.Length >= WonLevels);
        // Jumps that were cut off lower the demand in proportion, without division. With 2 seen
        // and 1 cut, 12 < 15 is too few; with 2 seen and 2 cut, 12 < 12 fails, so the quest
        // passes.
        var few = full.Count(static quest =>
            WonLevels * quest.Count(static jump => jump == RhythmWatch.Seen) < FewestJumps * (WonLevels - quest.Count(static jump => jump == RhythmWatch.Cut)));
        Console.WriteLine($"lava quest, {RhythmWatch.Seen} for each jump that was seen, {RhythmWatch.Cut} if the program ended before it: {string.Join(' ', quests)}");
        Console.WriteLine($"{(few == 0 ? "ok" : "MISSED")}: at least {FewestJumps} of {WonLevels} jumps are seen in {full.Count - few} of {full.Count} quests");
        return late == 0 && few == 0;
    }
}
