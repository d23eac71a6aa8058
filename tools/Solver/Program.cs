/*
 * Reports on the level files or writes the missing ones, depending on the single argument.
 * Generating stops at the first recipe that no deal fits, and files already written stay, so a
 * rerun carries on from there. Reporting gathers problems in one list, which Describe and the
 * audit add to. The exit code is 2 for wrong usage or no recipe file, 1 for a failure, otherwise
 * 0.
 */
using Solver;

const string Folder = "assets/data/challenge";
const string RecipeFile = "tools/Solver/recipes.json";

if (args is not (["report"] or ["generate"]) || !File.Exists(RecipeFile))
{
    Console.Error.WriteLine($"""
        Run from the repository's root:
          report     solves every level in {Folder} and checks the list
          generate   writes the levels of {RecipeFile} that have no file yet; shipped levels are never changed
        """);
    return 2;
}

return args[0] == "report" ? Report() : Generate();

static int Generate()
{
    foreach (var (index, recipe) in Json.Read<List<Recipe>>(File.ReadAllText(RecipeFile))!.Index())
    {
        // The recipe's place in the list names the file, so inserting or reordering recipes shifts
        // which file each one stands for.
        var file = Path.Combine(Folder, $"level-{index + 1:000}.json");
        if (File.Exists(file))
            continue;

        if (Generator.Generate(recipe, index) is not { } level)
        {
            Console.Error.WriteLine($"No deal fits the recipe of {file}.");
            return 1;
        }

        File.WriteAllText(file, LevelFile.ToText(level));
        Console.WriteLine($"Wrote {file}");
    }

    return 0;
}

static int Report()
{
    var levels = Directory.GetFiles(Folder, "*.json").Order(StringComparer.Ordinal).Select(static file => Json.Read<Level>(File.ReadAllText(file))!).ToList();
    var faults = levels.SelectMany(static level => ChallengeLevelRules.Validate(level).Select(error => $"Level {level.UniqueID}: {error}")).ToList();
    // A rule fault in one level skips solving and the audit for all.
    if (faults.Count == 0)
    {
        Console.WriteLine("id    hardness  goal    best  moves  seconds  greedy wins");
        levels.ForEach(level => Describe(level, faults));
        faults.AddRange(LevelAudit.FindFaults(levels));
    }

    faults.ForEach(Console.Error.WriteLine);
    return faults.Count == 0 ? 0 : 1;
}

static void Describe(Level level, List<string> faults)
{
    var best = Search.Solve(LevelFile.ToPosition(level));
    Console.WriteLine($"{level.UniqueID,-5} {level.LevelHardness,-9} {(level.ClearTable ? "clear" : "target"),-6} {best?.Moves,5} "
        + $"{level.MoveLeft,6:#} {level.TimeLeft,8:#} {GreedyPlayer.Wins(level),9}/{GreedyPlayer.Attempts}");
    // Each recorded move holds one '>', so "0>3 2>1 merge" counts as 2; another route of equal
    // length passes.
    if (best is null)
        faults.Add($"Level {level.UniqueID}: no solution was found.");
    else if (level.Solution.Count(static sign => sign == '>') != best.Moves)
        faults.Add($"Level {level.UniqueID}: the recorded solution isn't a shortest one, such as \"{best.Steps}\".");
}
