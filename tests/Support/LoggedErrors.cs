namespace Game.Tests;

/// <summary>The errors that the game writes into its log while this is in use.</summary>
public sealed class LoggedErrors : List<string>, IDisposable
{
    public LoggedErrors() => Log.Written += Note;

    public void Dispose() => Log.Written -= Note;

    void Note(LogLine line)
    {
        if (line.Level == LogLevel.Error)
            Add(line.Text);
    }
}
