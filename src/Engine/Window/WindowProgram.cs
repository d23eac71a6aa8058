using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The program round the game: its data folder, its log, and what the player hears when something is missing.</summary>
public static unsafe class WindowProgram
{
    /// <summary>Plays until the window is closed. False: that wasn't possible, and the player was told why.</summary>
    public static bool Run(GameDefinition definition, WindowSettings settings)
    {
        var folder = settings.DataFolder ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), settings.Title);
        using var claim = DataClaim.Take(folder);
        if (claim is null)
        {
            DataClaim.AskToShow(folder);
            Console.Error.WriteLine($"{settings.Title} is running already; its window comes to the front.");
            return false;
        }

        using var log = new LogFile(claim.Fault is null ? folder : null);
        Log.Info($"{settings.Title} on {RuntimeInformation.OSDescription}, data in {folder}");
        if (claim.Fault is { } fault)
            Log.Error("The data folder can't be written", fault);

        AppDomain.CurrentDomain.UnhandledException += (_, happened) =>
        {
            Log.Error("The program broke down", (Exception)happened.ExceptionObject);
            log.KeepStory();
        };

        try
        {
            Play(definition, settings, claim, folder);
            return true;
        }
        catch (NoWindowException lack)
        {
            Log.Error(lack.Message);
            Tell(settings.Title, $"{settings.Title} can't start: {lack.Message}");
            return false;
        }
        catch (Exception error)
        {
            Log.Error("The game had to end", error);
            Tell(settings.Title, $"{settings.Title} had to end: {error.Message}\n\nThe whole story stands in {log.KeepStory() ?? "its output"}.");
            return false;
        }
    }

    static void Play(GameDefinition definition, WindowSettings settings, DataClaim claim, string folder)
    {
        using var game = new WindowGame(definition, settings, claim, folder);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Close);
        try
        {
            game.Play();
        }
        finally
        {
            game.End();
        }

        void Close(PosixSignalContext signal)
        {
            signal.Cancel = true;
            game.Close();
        }
    }

    static void Tell(string title, string text)
    {
        Console.Error.WriteLine(text);
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
    }
}
