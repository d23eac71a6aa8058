namespace LavaQuest;

/// <summary>Where the steps lie on the page, seen from the one on which the players stand, and where the players stand on it.</summary>
static class QuestPath
{
    /// <summary>The last step with the prize is never shown farther away than this.</summary>
    public const int Farthest = 5;

    public const int MostOthers = 25;

    /// <summary>Up to this many players, each has a figure.</summary>
    public const int CountedPlayers = 17;

    /// <summary>The step that lies behind the players is this far away.</summary>
    public const int Nearest = -1;

    /// <summary>The own player is a little larger, in front of the others.</summary>
    public static readonly QuestSpot Mine = new(0, 42, 1.09f);

    const float OthersScale = 0.65f;


    /// <summary>From one step behind the players to the farthest ahead. The first entry is out of sight.</summary>
    static readonly QuestSpot[] steps =
    [
        new(1360, 1730, 0.9f), new(896, 1560, 0.8f), new(470, 1440, 1.42f), new(290, 1128, 0.84f),
        new(786, 1030, 0.74f), new(350, 918, 0.58f), new(846, 868, 0.5f), new(560, 792, 0.52f),
    ];

    static readonly (float Y, int Count, float Width)[] rows = [(-44, 6, 282), (-24, 7, 366), (-3, 8, 413), (21, 7, 380)];

    /// <summary>Where those who miss a step land, relative to it.</summary>
    static readonly QuestSpot[] misses =
    [
        new(356, 66, 1f), new(-236, 206, 0.8f), new(250, 196, 1f), new(492, 128, 0.8f), new(60, 236, 1f),
        new(700, 190, 1f), new(400, 236, 1f), new(826, 96, 1f), new(590, 60, 1f), new(-120, 186, 0.8f),
    ];

    /// <summary>Around the middle of the step, the closest first.</summary>
    static readonly QuestSpot[] crowd = [.. CreateCrowd().OrderBy(static spot => MathF.Abs(spot.X) + 2 * MathF.Abs(spot.Y - 10))];

    /// <param name="distance">From the players' step; between two steps while the view moves on.</param>
    public static QuestSpot StepAt(float distance)
    {
        var place = Math.Clamp(distance - Nearest + 1, 0, steps.Length - 1);
        var (from, to) = (steps[(int)place], steps[Math.Min((int)place + 1, steps.Length - 1)]);
        return QuestSpot.Between(from, to, place - MathF.Floor(place));
    }

    /// <summary>How many figures stand for the players left, without the own one.</summary>
    public static int FiguresFor(int players) => players <= CountedPlayers
        ? players - 1
        : CountedPlayers - 1 + (players - CountedPlayers) * (MostOthers - CountedPlayers + 1) / (LavaQuestRun.PlayerCount - CountedPlayers);

    /// <summary>From the back to the front.</summary>
    public static List<QuestSpot> SpotsFor(int figures) => [.. crowd.Take(figures).OrderBy(static spot => spot.Y)];

    public static QuestSpot Miss(int number) => misses[number % misses.Length];

    static IEnumerable<QuestSpot> CreateCrowd()
    {
        foreach (var (y, count, width) in rows)
        {
            for (var i = 0; i < count; i++)
            {
                // The own player stands in the middle of the front row.
                if (y < 20 || i is not (2 or 3 or 4))
                    yield return new(width * (i / (count - 1f) - 0.5f), y + 4 * (i % 2), OthersScale);
            }
        }
    }
}

/// <summary>A place and the size of what stands there. y points down.</summary>
readonly record struct QuestSpot(float X, float Y, float Scale)
{
    public static QuestSpot Between(QuestSpot a, QuestSpot b, float share) =>
        new(float.Lerp(a.X, b.X, share), float.Lerp(a.Y, b.Y, share), float.Lerp(a.Scale, b.Scale, share));

    /// <summary>A spot on this one, in the coordinates around it.</summary>
    public QuestSpot On(QuestSpot inner) => new(X + Scale * inner.X, Y + Scale * inner.Y, Scale * inner.Scale);
}
