namespace Engine;

/// <summary>A value that is expensive to compute and is computed once, on first request.</summary>
sealed class BackgroundJob<T>(Func<T> make)
    where T : class
{
    readonly Lazy<T> made = new(make);
    int asked;

    /// <summary>Null until the value is computed.</summary>
    public T? Ready => made.IsValueCreated ? made.Value : null;

    public void Prepare(SynthesisMode how)
    {
        if (how == SynthesisMode.AtOnce)
            _ = made.Value;
        else if (how == SynthesisMode.OnWorkers && Interlocked.Exchange(ref asked, 1) == 0)
            Task.Run(Make);
    }

    void Make()
    {
        try
        {
            _ = made.Value;
        }
        catch (Exception error)
        {
            Log.Error("A sound couldn't be made", error);
        }
    }
}
