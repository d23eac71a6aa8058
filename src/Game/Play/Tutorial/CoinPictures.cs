/*
 * Lets text show coins inline: Begin, run as a start hook, installs a lookup that turns a name
 * made by Tag back into its number and draws that coin, and returns null for another prefix or an
 * unparsable number.
 */
using System.Globalization;

[assembly: StartHook(typeof(Quenmarsh.Vellacor.Endless.CoinPictures), nameof(Quenmarsh.Vellacor.Endless.CoinPictures.Begin))]

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Provides coin pictures for text tags such as <c>&lt;sprite name="Vudo4"&gt;</c>.</summary>
static class CoinPictures
{
    const string Prefix = "Vudo";
    const float Radius = 30;

    public static string Tag(int value) => $"<sprite name=\"{Prefix}{value}\">";

    public static void Begin() => TextSettings.Current.FindPicture = static name =>
        name.StartsWith(Prefix, StringComparison.Ordinal) && int.TryParse(name.AsSpan(Prefix.Length), CultureInfo.InvariantCulture, out var value)
            ? new CoinArt(value, Radius)
            : null;
}
