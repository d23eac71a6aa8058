using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The system's dialog for folders.</summary>
unsafe partial class NativeWindow
{
    public Task<string?> ChooseFolderAsync(string start)
    {
        var answer = new TaskCompletionSource<string?>(TaskCreationOptions.RunContinuationsAsynchronously);
        var handle = GCHandle.Alloc(answer);
        SDL_ShowOpenFolderDialog(&Chosen, GCHandle.ToIntPtr(handle), window, start, false);
        return answer.Task;
    }

    /// <summary>SDL may call this on any thread. The list ends with null; without a list the dialog has failed.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Chosen(nint state, byte** folders, int filter)
    {
        var handle = GCHandle.FromIntPtr(state);
        var answer = (TaskCompletionSource<string?>)handle.Target!;
        handle.Free();
        if (folders is null)
            answer.TrySetException(new IOException($"The dialog for folders can't be shown: {SDL_GetError()}"));
        else
            answer.TrySetResult(Marshal.PtrToStringUTF8((nint)folders[0]));
    }
}
