namespace Engine;

/// <summary>Something that takes a while to make, and is made once, when first wanted.</summary>
sealed class BackgroundJob<T>(Func<T> make)
    where T : class
{
    readonly Lazy<T> made = new(make);
    int asked;

    /// <summary>None until it is made.</summary>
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
