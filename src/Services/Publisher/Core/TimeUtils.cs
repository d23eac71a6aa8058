namespace VrelStudios;

/// <summary>Time conversions of the publisher's packages.</summary>
public static class TimeUtils
{
    const int MaxBackoffExponent = 6;

    public static long ToUnixTime(DateTime dateTime) => Convert.ToInt64((dateTime - DateTime.UnixEpoch).TotalSeconds);

    /// <summary>Waits 2, 4, 8 … 64 seconds after the first, second, third … failed attempt.</summary>
    internal static Task Backoff(int attempts) =>
        Task.Delay(TimeSpan.FromSeconds(1 << Math.Min(attempts, MaxBackoffExponent)), Time.Provider);
}
