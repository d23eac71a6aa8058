using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>How many of the hundred players are left after a step.</summary>
public static class LavaQuestPlayerDrop
{
    const float FinalDrop = 82;
    const float DropCurve = 0.6f;
    const float Spread = 0.1f;

    /// <summary>With at least this many possible counts of winners, the two at each end are half as likely.</summary>
    const int CountsWithRareEnds = 5;

    /// <param name="current">Nobody returns, so the answer is never above it.</param>
    public static int CountAfter(int step, int stepCount, int current) => Math.Min(current, Math.Max(
        step >= stepCount ? DrawWinners() : DrawPlayers(step, stepCount),
        LavaQuestRemote.Live.MinPlayerWon));

    static int DrawPlayers(int step, int stepCount)
    {
        var table = LavaQuestSettingsRegistry.GetSettings().Tables.VariantDropConfigs.Find(config => config.StepCount == stepCount)?.DropTable;
        if (table?.Find(entry => entry.StepIndex == step) is { } entry)
            return Chance.Range(entry.MinUserCount, entry.MaxUserCount);

        var expected = LavaQuestRun.PlayerCount - FinalDrop * Math.Clamp(MathF.Pow(step / (float)stepCount, DropCurve), 0, 1);
        return Chance.Range((int)MathF.Round(expected * (1 - Spread)), (int)MathF.Round(expected * (1 + Spread)));
    }

    static int DrawWinners()
    {
        var (least, most) = (LavaQuestRemote.Live.MinPlayerWon, LavaQuestRemote.Live.MaxPlayerWon);
        var count = Math.Max(1, most - least + 1);
        var hasRareEnds = count >= CountsWithRareEnds;
        var left = Chance.Value * (hasRareEnds ? count - 2 : count);
        for (var place = 0; place < count - 1; place++)
        {
            left -= hasRareEnds && (place < 2 || place >= count - 2) ? 0.5f : 1;
            if (left <= 0)
                return least + place;
        }

        return least + count - 1;
    }
}
