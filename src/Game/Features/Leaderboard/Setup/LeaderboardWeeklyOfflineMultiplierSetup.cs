/*
 * Pairs a rank with the multiplier range of its rivals, and can force the three values into usable
 * bounds.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The daily pace of the weekly rivals in the bracket that contains a rank.</summary>
public sealed class LeaderboardWeeklyOfflineMultiplierSetup(int rank, float minMultiplier, float maxMultiplier)
{
    public int rank = rank;
    public float min_multiplier = minMultiplier;
    public float max_multiplier = maxMultiplier;

    public LeaderboardWeeklyOfflineMultiplierSetup() : this(0, 0, 0) { }

    public void Normalize()
    {
        const float Limit = LeaderboardSetup.MaximumWeeklyOfflineMultiplier;
        rank = Math.Max(1, rank);
        // The minimum is settled first because it is the lower bound for the maximum: 3 and 2
        // become 3 and 3. NaN or infinity becomes 0 here, and the minimum below.
        min_multiplier = float.IsFinite(min_multiplier) ? Math.Clamp(min_multiplier, 0, Limit) : 0;
        max_multiplier = float.IsFinite(max_multiplier) ? Math.Clamp(max_multiplier, min_multiplier, Limit) : min_multiplier;
    }
}
