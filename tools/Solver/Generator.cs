namespace Solver;

/// <summary>Deals tables until one fits its recipe's hardness, and sets its limits from its best solution.</summary>
public static class Generator
{
    const int FirstUniqueId = 1001;
    const int Themes = 5;
    const int MaxDeals = 20_000;

    /// <summary>The bomb can be cleared at least this many moves before it explodes.</summary>
    const int FuseSlack = 2;

    const float FuseShare = 0.6f;
    const int ReadingSeconds = 15;
    const int SecondsStep = 5;

    static readonly Dictionary<LevelHardnessEnum, Grade> grades = new()
    {
        [LevelHardnessEnum.Easy] = new(MoveSlack: 0.7f, SecondsPerMove: 7, MinGreedyWins: 17, MaxGreedyWins: 20, Gold: 30),
        [LevelHardnessEnum.Normal] = new(0.4f, 6, 9, 17, 40),
        [LevelHardnessEnum.Hard] = new(0.28f, 5.5f, 3, 8, 50),
        [LevelHardnessEnum.VeryHard] = new(0.18f, 5, 0, 0, 60),
        [LevelHardnessEnum.Epic] = new(0.12f, 5, 0, 0, 80),
        [LevelHardnessEnum.Boss] = new(0.07f, 5, 0, 0, 100),
    };

    /// <param name="index">The level's order index; it is also the seed.</param>
    /// <returns>Null if no deal fits.</returns>
    public static Level? Generate(Recipe recipe, int index)
    {
        var dealer = new TableDealer(recipe, new RandomSource((ulong)(FirstUniqueId + index)));
        var grade = grades[recipe.Hardness];
        for (var deal = 0; deal < MaxDeals; deal++)
        {
            if (dealer.Deal() is not { } start || !TryLightFuse(recipe, ref start) || Search.Solve(start) is not { } best)
                continue;

            var level = Build(recipe, index, start, best, grade);
            var wins = GreedyPlayer.Wins(level);
            if (wins >= grade.MinGreedyWins && wins <= grade.MaxGreedyWins && !ChallengeLevelRules.Validate(level).Any())
                return level;
        }

        return null;
    }

    static bool TryLightFuse(Recipe recipe, ref Position start)
    {
        if (!recipe.Specials.Contains(CoinKind.Bomb))
            return true;

        var tight = start with { Fuse = (int)(FuseShare * Estimate.MovesLeft(start)) };
        start = start with { Fuse = tight.Fuse + FuseSlack };
        return Search.Solve(tight) is not null;
    }

    static Level Build(Recipe recipe, int index, Position start, Solution best, Grade grade)
    {
        var (countsMoves, countsTime) = (recipe.Limit != Recipe.LimitKind.Time, recipe.Limit != Recipe.LimitKind.Moves);

        // The solver sees hidden coins and the player doesn't. Target levels have one more move, as all shipped ones do.
        var extraMoves = recipe.Specials.Count(static kind => kind == CoinKind.Hidden) / 2 + (recipe.IsTarget ? 1 : 0);
        return new()
        {
            LevelHardness = recipe.Hardness,
            LevelHardnessForVisual = recipe.Hardness,
            UniqueID = FirstUniqueId + index,
            MoneyRewardAmount = grade.Gold,
            LevelThemeValue = 1 + index % Themes,
            SlotCount = start.Slots.Length,
            MergeFeatureActive = recipe.IsTarget,
            TargetFeatureActive = recipe.IsTarget,
            ClearTable = !recipe.IsTarget,
            TargetList = recipe.IsTarget ? [new() { targetNumberValue = start.Target }] : [],
            MovementCounter = countsMoves,
            MoveLeft = countsMoves ? best.Moves + (int)MathF.Ceiling(grade.MoveSlack * best.Moves) + extraMoves : 0,
            TimeCounter = countsTime,
            TimeLeft = countsTime ? ReadingSeconds + SecondsStep * MathF.Ceiling(grade.SecondsPerMove * best.Moves / SecondsStep) : 0,
            SlotInitialValues = LevelFile.ToSlots(start),
            Solution = best.Steps,
        };
    }

    /// <param name="MoveSlack">Extra moves, as a share of the best solution.</param>
    /// <param name="MinGreedyWins">Out of <see cref="GreedyPlayer.Attempts"/>.</param>
    sealed record Grade(float MoveSlack, float SecondsPerMove, int MinGreedyWins, int MaxGreedyWins, int Gold);
}
