using System.Globalization;

namespace Engine;

/// <summary>Finds the culture of a language code. An unknown code gets the English one.</summary>
static class Cultures
{
    public static CultureInfo Of(string language)
    {
        try
        {
            return CultureInfo.GetCultureInfo(language.Length == 0 ? "en" : language);
        }
        catch (CultureNotFoundException)
        {
            return CultureInfo.GetCultureInfo("en");
        }
    }
}
