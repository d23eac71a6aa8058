namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Paid claims whose rewards nobody has shown or reported yet. They tell a payment that broke off from an old receipt, which looks unfinished
/// when a wrong clock or a restore brings its run back.
/// </summary>
static class UnseenClaims
{
    public static bool HasAny => GlobalVariables.GameData?.UnseenClaims is { Count: > 0 };

    /// <summary>Saved together with the payment.</summary>
    static List<string> Stored => GlobalVariables.GameData.UnseenClaims ??= [];

    /// <summary>For these it is certain. The others may have been shown after the last save before the program ended.</summary>
    static HashSet<string> PaidSinceStart => Runtime.Current.Part<NewIds>().Ids;

    public static void Add(string id)
    {
        PaidSinceStart.Add(id);
        if (!Stored.Contains(id))
            Stored.Add(id);
    }

    public static bool Contains(string id) => HasAny && Stored.Contains(id);

    public static bool IsPaidSinceStart(string id) => PaidSinceStart.Contains(id) && Stored.Contains(id);

    /// <summary>True once for each claim. The caller shows and reports it.</summary>
    public static bool Take(string id)
    {
        PaidSinceStart.Remove(id);
        return HasAny && Stored.Remove(id);
    }

    sealed class NewIds
    {
        public HashSet<string> Ids { get; } = [];
    }
}
