namespace Engine.Tests;

/// <summary>Measures what the test's own thread allocates.</summary>
static class Memory
{
    /// <summary>The minimum of three runs, which leaves out one-off allocations by the JIT compiler.</summary>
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
