using System.Globalization;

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

    /// <summary>The latest of the dates; null if there is none.</summary>
    public static DateTime? Latest => keys.Max(Get);

    /// <summary>Forgets the dates after today; the caller flushes the preferences.</summary>
    public static void ForgetLater(DateTime today)
    {
        foreach (var key in keys.Where(key => Get(key) > today))
            Preferences.Delete(key);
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
