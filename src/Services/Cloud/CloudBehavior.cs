namespace Services;

/// <summary>How the local cloud service behaves, for tests and the developer panel.</summary>
public enum CloudBehavior
{
    Normal,

    /// <summary>Each answer takes some seconds.</summary>
    Slow,

    /// <summary>The work is done at once, but the answer comes after every time limit.</summary>
    Late,

    /// <summary>The work is done, but the connection breaks before the answer.</summary>
    LosesAnswers,

    Refuses,

    /// <summary>As if the folder couldn't be opened.</summary>
    Vanished,
}

/// <summary>The current behaviour.</summary>
public sealed class CloudFaults
{
    public static CloudFaults Current => Runtime.Current.Part<CloudFaults>();

    public CloudBehavior Behavior { get; set; }

    /// <summary>The only call that behaves so, counted from 1; 0 for all.</summary>
    public int OnlyCall { get; set; }

    /// <summary>Since the start of the run.</summary>
    public int Calls { get; private set; }

    internal CloudBehavior Next()
    {
        Calls++;
        return OnlyCall == 0 || OnlyCall == Calls ? Behavior : CloudBehavior.Normal;
    }
}
