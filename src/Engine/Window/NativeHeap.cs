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

    public static void Configure()
    {
        if (!OperatingSystem.IsLinux())
            return;

        try
        {
            if (!SetOption(MapThresholdOption, MapThresholdBytes) || !SetOption(ArenaCountOption, ArenaCount))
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
}
