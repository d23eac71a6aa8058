namespace Engine.Tests;

/// <summary>Measures what the test's own thread allocates.</summary>
static class Memory
{
    /// <summary>
    /// The least of three runs: whoever allocates does so each time, while the runtime, which compiles code anew as it sees fit,
    /// does so once.
    /// </summary>
    public static long AllocatedBy(Action work)
    {
        var least = long.MaxValue;
        for (var run = 0; run < 3; run++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
    }
}
