using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Makes the C library on Linux return the memory of freed pictures to the system.</summary>
static partial class NativeHeap
{
    const int TrimThresholdOption = -1;
    const int GrowthOption = -2;
    const int MapThresholdOption = -3;
    const int ArenaCountOption = -8;

    /// <summary>
    /// Larger blocks get a mapping of their own. By default this limit grows, and freed pictures stay in the heap. It lies above most
    /// blocks that a GL driver needs for a moment while a page's pictures are uploaded, as the first use of a new mapping is slow.
    /// </summary>
    const int MapThresholdBytes = 1 << 20;

    /// <summary>The heap keeps this much free memory, so that it doesn't shrink and grow again with each frame.</summary>
    const int TrimThresholdBytes = 24 << 20;

    /// <summary>A page's first frame may need some megabytes. By default the heap asks the system for them in dozens of small steps.</summary>
    const int GrowthBytes = 4 << 20;
    const int ArenaCount = 2;

    [KeepOnRestart]
    static bool isTuned;

    public static void Configure()
    {
        if (!OperatingSystem.IsLinux())
            return;

        try
        {
            isTuned = SetOption(MapThresholdOption, MapThresholdBytes) && SetOption(TrimThresholdOption, TrimThresholdBytes)
                && SetOption(GrowthOption, GrowthBytes) && SetOption(ArenaCountOption, ArenaCount);
            if (!isTuned)
                Log.Info("The native heap keeps its default settings");
        }
        catch (EntryPointNotFoundException)
        {
            // Other C libraries have no such options, and return large blocks by themselves.
        }
    }

    /// <summary>Returns the free pages inside the heap to the system. Takes some milliseconds.</summary>
    public static void Trim()
    {
        if (isTuned)
            TrimKeeping(0);
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial void TrimKeeping(nuint bytes);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool SetOption(int option, int value);
}
