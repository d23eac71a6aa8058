using SaveLoop;

// SaveLoop [kills]: saves in child processes and kills them, to see whether a save ever gets lost.
// SaveLoop save FOLDER: the child, which saves until it is killed.
if (args is ["save", var folder])
    return Saver.Run(folder);

var kills = args is [var count] ? int.Parse(count) : 200;
const int Parallel = 4;
var losses = (await Task.WhenAll(Enumerable.Range(0, Parallel).Select(seed => Task.Run(() => Killer.Run(kills / Parallel, seed))))).SelectMany(found => found).ToList();

losses.ForEach(Console.WriteLine);
Console.WriteLine($"{kills} times killed while saving, {losses.Count} times something was lost");
return losses.Count == 0 ? 0 : 1;
