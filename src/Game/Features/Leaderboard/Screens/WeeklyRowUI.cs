using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>One row of a board: rank, portrait, name, country, prize and score. The player's own is golden.</summary>
public sealed partial class WeeklyRowUI : Component
{
    const float ScorePulse = 0.15f;
    const float ScorePulseSeconds = 0.2f;

    List<ItemReward> rewards = [];

    /// <summary>Null until the row is first set.</summary>
    public LeaderboardEntry? Entry { get; private set; }

    /// <param name="rankTextOverride">Shown instead of the rank, such as "100+".</param>
    public void Set(LeaderboardEntry entry, RankRewardConfig? rewardConfig, string? rankTextOverride, Phrase scoreTitle)
    {
        if (Entry?.PlayerId != entry.PlayerId)
        {
            chest?.Object.Get<RewardTooltip>()?.CloseImmediate();
        }
        else if (Entry.Score < entry.Score)
        {
            Tweens.KillOf(scoreText, complete: true);
            scoreText.Punch(ScorePulse, ScorePulseSeconds);
        }

        if (Entry?.IsLocalPlayer != entry.IsLocalPlayer)
            ShowColors(entry.IsLocalPlayer);

        (Entry, rewards) = (entry, rewardConfig?.ToItems() ?? []);
        var identity = LeaderboardIdentities.Of(entry);
        avatar.Show(identity, includeHidden: !entry.IsLocalPlayer);
        nameView.Show(entry.DisplayName, identity, includeHidden: !entry.IsLocalPlayer);
        subtitleText.Text = CountryNameHelper.GetName(entry.CountryCode);
        (scoreTitleText.Text, scoreText.Text) = (scoreTitle, Kit.Amount(entry.Score));
        ShowRank(entry.Rank, rankTextOverride);
        ShowReward(entry.Rank);
    }

    void OnChestClicked() => RewardTooltip.Toggle(chest!, rewards);
}
