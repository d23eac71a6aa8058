using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>On Windows a published game is a window program, which has no console: its messages go to the one that it was started from.</summary>
static partial class ParentConsole
{
    const int ParentProcess = -1;

    /// <summary>Must come before the first output. Without a console, as after a double click, nothing happens.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows())
            AttachConsole(ParentProcess);
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);
}
