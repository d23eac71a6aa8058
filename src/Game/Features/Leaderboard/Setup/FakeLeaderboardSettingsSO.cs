namespace Quenmarsh.Leaderboard;

/// <summary>How many rivals there are, where they come from and what they score.</summary>
public sealed class FakeLeaderboardSettingsSO
{
    /// <summary>The player's name in a saved board; the screens show their profile name.</summary>
    public string LocalPlayerName = "You";

    public List<CountryConfig> SupportedCountries = [];

    /// <summary>Names for any country.</summary>
    public string DefaultNamesFile = "";
    public int WeeklyBotCount = 15;
    public int GlobalBotCount = 49;
    public int CountryBotCount = 49;
    public ScoreRange GlobalScoreBaseRange = new(1500, 5000);
    public ScoreRange CountryScoreBaseRange = new(500, 2000);
    public ScoreRange GlobalDailyIncreaseRange = new(50, 150);
}

public sealed class CountryConfig
{
    public string CountryCode = "";

    /// <summary>A text file in <c>assets/data/leaderboard/names</c>, without its extension.</summary>
    public string NamesFile = "";
}

public sealed class ScoreRange(float min, float max)
{
    public float Min = min;
    public float Max = max;

    public ScoreRange() : this(0, 0) { }

    public long Draw(RandomSource random) => (long)float.Lerp(Min, Max, random.Value());
}
