using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>A few rows of a finished week's board, centred on the player, or on its middle if they aren't on it.</summary>
public sealed class WeeklyRewardFakeRankingUI : Component
{
    const int RowCount = 3;

    readonly List<WeeklyRowUI> rows = [];

    public void PopulateFakeRanking(LeaderboardSnapshot board)
    {
        while (rows.Count < RowCount)
            rows.Add(WeeklyRowUI.Add(this).CentredAt(Screen.Width / 2, WeeklyRowUI.Height / 2 + rows.Count * WeeklyRowUI.Step));

        var entries = board.Entries;
        var pivot = board.LocalEntry?.Rank - 1 ?? entries.Count / 2;
        var first = Math.Clamp(pivot - RowCount / 2, 0, Math.Max(0, entries.Count - RowCount));
        foreach (var (index, row) in rows.Index())
        {
            var entry = entries.ElementAtOrDefault(first + index);
            row.Object.SetActive(entry is not null);
            if (entry is not null)
                row.Set(entry, LeaderboardManager.Instance!.GetRewardConfigForRank(entry.Rank), null, Texts.Get("Leaderboard_Score"));
        }
    }
}
