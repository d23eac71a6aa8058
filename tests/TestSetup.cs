using System.Runtime.CompilerServices;
using Quenmarsh.Vellacor;

// One game per process: the tests of an assembly run in turn.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Game.Tests;

static class TestSetup
{
    /// <summary>Where saves cost nothing, if the machine has such a place.</summary>
    const string FolderInMemory = "/dev/shm";

    /// <summary>Every game begins with the static fields as they are now, before the first test.</summary>
    [ModuleInitializer]
    internal static void Begin()
    {
        if (Directory.Exists(FolderInMemory))
            Environment.SetEnvironmentVariable("TMPDIR", FolderInMemory);

        StaticFields.Remember(typeof(VellacorGame).Assembly);
    }
}
