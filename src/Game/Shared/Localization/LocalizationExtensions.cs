/*
 * Picks a text key for a rank by the ordinal rules of the current language and fills in the
 * number. Ranks below 1 come back as plain digits, and a key without a text falls back to
 * ToOrdinal.
 */
using Scripts.Utility;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Ordinal numbers in the player's language.</summary>
public static class LocalizationExtensions
{
    const string FirstKey = "Common_Order1Format";
    const string DefaultKey = "Common_OrderDefaultFormat";

    public static Phrase ToLocalizedOrdinal(this int rank)
    {
        if (rank < 1)
            return $"{rank}";

        var key = ResolveOrdinalKey(rank);
        return Texts.Has(key) ? Texts.Get(key, rank) : (Phrase)rank.ToOrdinal();
    }

    public static string ResolveOrdinalKey(int rank)
    {
        if (LocalizationManager.Instance?.IsCurrentLanguage("fr") == true)
            return rank == 1 ? FirstKey : DefaultKey;

        // The last two digits are tested first, so 112 takes the default key while 102 takes the
        // second one.
        return rank % 100 is 11 or 12 or 13 ? DefaultKey : (rank % 10) switch
        {
            1 => FirstKey,
            2 => "Common_Order2Format",
            3 => "Common_Order3Format",
            _ => DefaultKey,
        };
    }
}
