using System.Globalization;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The stored dates by which the login reward knows whether a day's boxes are due.</summary>
static class LoginRewardDates
{
    public const string ActivationDateKey = "LoginReward_ActivationDate";
    public const string LastProcessedDateKey = "LoginReward_LastProcessedDate";
    public const string LastCanvasShownDateKey = "LoginReward_LastCanvasShownDate";
    public const string AlwaysOfferLastProcessedDateKey = "LoginReward_AlwaysOffer_LastProcessedDate";
    public const string AlwaysShopLastProcessedDateKey = "LoginReward_AlwaysShop_LastProcessedDate";

    const string Format = "O";

    static readonly string[] keys = [ActivationDateKey, LastProcessedDateKey, LastCanvasShownDateKey, AlwaysOfferLastProcessedDateKey, AlwaysShopLastProcessedDateKey];

    /// <summary>Forgets the dates that only a clock which was ahead can have stored; the caller flushes the preferences. Returns whether there was one.</summary>
    public static bool ForgetImpossible(DateTime now)
    {
        var isAny = Array.Exists(keys, key => Get(key) is { } date && StoredTime.IsImpossible(date, now));
        foreach (var key in keys)
        {
            if (isAny && Get(key) > now.Date)
                Preferences.Delete(key);
        }

        return isAny;
    }

    /// <summary>Sets the date; the caller flushes the preferences.</summary>
    public static void Set(string key, DateTime date) => Preferences.SetText(key, Dates.Write(date.Date, Format));

    /// <summary>Null if there is none. A damaged one is set aside.</summary>
    public static DateTime? Get(string key)
    {
        var text = Preferences.GetText(key);
        if (text == "")
            return null;

        if (DateTime.TryParseExact(text, Format, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var date)
            || DateTime.TryParse(text, CultureInfo.CurrentCulture, out date))
            return date.Date;

        Log.Warning($"The stored '{key}' is damaged and was moved to '{key}_Damaged'");
        Preferences.SetText($"{key}_Damaged", text);
        Preferences.Delete(key);
        return null;
    }
}
