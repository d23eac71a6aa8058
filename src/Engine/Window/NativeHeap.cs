using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Makes the C library on Linux return the memory of freed pictures to the system.</summary>
static partial class NativeHeap
{
    const int MapThresholdOption = -3;
    const int ArenaCountOption = -8;

    /// <summary>Larger blocks get a mapping of their own. By default this limit grows, and freed pictures stay in the heap.</summary>
    const int MapThresholdBytes = 64 << 10;
    const int ArenaCount = 2;

    /// <summary>Call before threads are started.</summary>
    public static void LimitArenas() => Configure(static () => SetOption(ArenaCountOption, ArenaCount));

    /// <summary>Call after the start, which is faster while freed blocks are reused.</summary>
    public static void ReturnFreedBlocks() => Configure(static () =>
    {
        _ = Trim(0);
        return SetOption(MapThresholdOption, MapThresholdBytes);
    });

    static void Configure(Func<bool> change)
    {
        if (!OperatingSystem.IsLinux())
            return;

        try
        {
            if (!change())
                Log.Info("The native heap keeps its default settings");
        }
        catch (EntryPointNotFoundException)
        {
            // Other C libraries have no such options, and return large blocks by themselves.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool SetOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint keptBytes);
}
