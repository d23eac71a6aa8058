/*
 * Fills a grid with one button for each country the rivals' settings support. A click saves the
 * code before it rebuilds the country board, so that later refreshes and submissions, which read
 * the saved code, stay with the same country.
 */
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Developer buttons that force the player's country until the next start.</summary>
public sealed class LeaderboardDebugUI : Component
{
    static LeaderboardManager Manager => LeaderboardManager.Instance!;

    public static void OnCountryClicked(string countryCode)
    {
        Log.Info($"[DebugUI] Forcing Country Switch to: {countryCode}");
        Manager.Save.LastCountryCode = countryCode;
        Manager.Save.SaveChanges();
        Manager.RefreshCountryBoard(countryCode);
    }

    protected override void WhenCreated()
    {
        var grid = DeveloperKit.ButtonGrid(Object);
        foreach (var code in Manager.Backend.Settings.SupportedCountries.Select(static country => country.CountryCode))
            DeveloperKit.Button(grid, CountryNameHelper.GetName(code), () => OnCountryClicked(code));
    }
}
