/*
 * Plays a range of seeds in parallel on a pool of workers and keeps one story for each kind of
 * fault. When all are played, the kept stories are shortened on the same pool and printed. With
 * traces on, Run takes another path: it plays the stories one by one in this process, without
 * workers.
 */
using System.Collections.Concurrent;

namespace Player;

/// <summary>Plays many random stories at the same time, and prints the shortest one for each kind of fault.</summary>
sealed class StoriesPlay : IDisposable
{
    const int ReportedStories = 50;

    readonly ConcurrentBag<StoryWorker> workers;
    readonly ParallelOptions parallel;

    StoriesPlay(int processes)
    {
        parallel = new() { MaxDegreeOfParallelism = processes };
        workers = [.. Enumerable.Range(0, processes).Select(static _ => new StoryWorker())];
    }

    /// <returns>True if no story has a fault.</returns>
    public static bool Run(WeeksOptions options)
    {
        if (options.Traces)
            return options.Seeds.Sum(PrintStory) == 0;

        using var play = new StoriesPlay(options.Parallel);
        var failed = new ConcurrentDictionary<string, (Story Story, StoryFault Fault)>();
        var (played, count) = (0, 0);
        Parallel.ForEach(Enumerable.Range(options.Seed, options.Stories), play.parallel, seed =>
        {
            var story = Story.Random(seed);
            var faults = play.Play(story);
            // Counts stories, so one with several faults adds 1.
            Interlocked.Add(ref count, faults.Count > 0 ? 1 : 0);
            foreach (var fault in faults)
            {
                // The first story of a kind is printed at once; later ones replace it only if they
                // have fewer steps. The update function can run more than once under contention,
                // so it must stay free of side effects.
                if (failed.TryAdd(fault.Kind, (story, fault)))
                    Console.WriteLine($"Seed {seed}: {fault}");
                else
                    failed.AddOrUpdate(fault.Kind, (story, fault), (_, known) => story.Steps.Length < known.Story.Steps.Length ? (story, fault) : known);
            }

            // Uses the number that the increment returns. Reading the shared field again could
            // skip or repeat a multiple of 50.
            if (Interlocked.Increment(ref played) is var number && number % ReportedStories == 0)
                Console.WriteLine($"{number} stories played");
        });
        // The keys are a snapshot, and each kind is replaced by one thread only, so the dictionary
        // can change during the loop.
        Parallel.ForEach(failed.Keys, play.parallel, kind => failed[kind] = play.Shorten(failed[kind].Story, failed[kind].Fault));
        foreach (var (story, fault) in failed.Values.OrderBy(static failure => failure.Story.Steps.Length))
            Console.WriteLine($"FAULT {fault}\n    {story}");

        Console.WriteLine($"{options.Stories} stories, {count} with a fault");
        return count == 0;
    }

    /// <summary>Plays one story with all that happens in it. Returns the number of its faults.</summary>
    static int PrintStory(int seed)
    {
        Console.WriteLine($"Seed {seed}");
        return Print(Story.Random(seed));
    }

    /// <inheritdoc cref="PrintStory"/>
    public static int Print(Story story)
    {
        Console.WriteLine(story);
        var faults = StoryPlay.Play(story, traces: true);
        faults.ForEach(static fault => Console.WriteLine($"FAULT {fault}"));
        return faults.Count;
    }

    public void Dispose()
    {
        foreach (var worker in workers)
            worker.Dispose();
    }

    List<StoryFault> Play(Story story)
    {
        // The bag runs empty after a worker has been given up, and then a new one is started.
        var worker = workers.TryTake(out var free) ? free : new();
        if (worker.Play(story) is { } faults)
        {
            workers.Add(worker);
            return faults;
        }

        // No result means that the game broke off. This worker doesn't go back to the bag, and the
        // break counts as a fault that can be shortened like others.
        worker.Dispose();
        return [new() { Kind = "the game breaks off", Detail = "see above" }];
    }

    /// <summary>Leaves out steps as long as the same thing goes wrong.</summary>
    (Story Story, StoryFault Fault) Shorten(Story story, StoryFault fault)
    {
        // Takes the first shorter story that shows the same kind of fault and starts over from it.
        // The search ends when no shorter one does, so the result need not be the shortest
        // possible.
        foreach (var shorter in story.Shorter())
        {
            if (Play(shorter).Find(other => other.Kind == fault.Kind) is { } same)
                return Shorten(shorter, same);
        }

        return (story, fault);
    }
}
