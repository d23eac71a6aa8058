using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Plays a fresh installation for 40 minutes on each of several days.</summary>
sealed class WeeksPlay
{
    const double SecondsPerDay = 40 * 60;
    const int EarliestHour = 7;
    const int LatestHour = 23;
    const double BuyingDayChance = 0.4;
    const double MinimisedOvernightChance = 0.25;

    /// <summary>Per step. Kills are far more likely away from the board, where the claims are.</summary>
    const double KillChanceOnBoard = 1 / 3000.0;

    const double KillChanceElsewhere = 1 / 300.0;

    const float MaxKillDelaySeconds = 2;

    static readonly DateTime firstDay = new(2026, 12, 26, 0, 0, 0, DateTimeKind.Utc);

    readonly WeeksOptions options;
    readonly WatchedGame game;
    readonly Visitor visitor;
    readonly Ledger ledger;
    readonly HomeCapture capture;
    readonly WeeksRecord record = new();
    int day;
    int level = 1;

    WeeksPlay(WatchedGame game, WeeksOptions options)
    {
        (this.game, this.options) = (game, options);
        visitor = new Visitor(game, options);
        ledger = new Ledger(game);
        capture = new HomeCapture(game);
        ledger.GoldChanged += (amount, source) => record.Gold.Add((level, source, amount));
        game.Tapping += _ => NoteFeatures();
    }

    int StuckCount => game.Board.StuckCount + visitor.Board.Rescues;

    public static WeeksRecord Play(int seed, WeeksOptions options)
    {
        using var game = new WatchedGame(seed, firstDay.AddHours(10), options);
        return new WeeksPlay(game, options).Play();
    }

    WeeksRecord Play()
    {
        for (day = 1; day <= options.Days; day++)
        {
            if (day > 1)
                SleepUntil(firstDay.AddDays(day - 1).AddMinutes(game.Random.Next(60 * EarliestHour, 60 * LatestHour)));

            PlayDay();
        }

        foreach (var feature in FeatureList.All.Where(IsMissed))
            game.Fail($"never met: {feature.Name}");

        record.Faults = game.FaultCount;
        Console.WriteLine($"Seed {game.Seed}: levels {string.Join(' ', record.Levels)}; {visitor.Purchases} purchases, "
            + $"{ledger.CheckedChanges} changes checked, {capture.Count} captures, {record.DaysOutOfHearts} days out of hearts, {record.Faults} faults");
        return record;
    }

    bool IsMissed(Feature feature) => feature.ByDay <= options.Days && (options.Buys || !feature.NeedsPurchase) && !record.Met.ContainsKey(feature.Name);

    void SleepUntil(DateTime morning)
    {
        var night = morning - game.Game.Host.Utc;
        if (game.Roll(MinimisedOvernightChance))
        {
            game.Trace($"minimised for {night:g}");
            game.Game.Minimise(night.TotalSeconds);
        }
        else
        {
            game.Close(night);
        }

        visitor.ForgetScreens();
    }

    void PlayDay()
    {
        var (end, firstLevel, heartWaits) = (game.PlayedSeconds + SecondsPerDay, level, visitor.HeartWaits);
        visitor.BeginDay();
        visitor.Choice.WantsToBuy = options.Buys && day > 1 && (visitor.Purchases == 0 || game.Roll(BuyingDayChance));
        while (game.PlayedSeconds < end || !visitor.IsPlaying && game.PlayedSeconds < end + SecondsPerDay)
            Step();

        record.Levels.Add(level);
        record.DaysOutOfHearts += visitor.HeartWaits > heartWaits ? 1 : 0;
        if (level == firstLevel)
            game.Fail($"no level won on day {day}, at level {level}: {PlayedGame.Board}");
    }

    void NoteFeatures()
    {
        foreach (var feature in FeatureList.All.Where(feature => !record.Met.ContainsKey(feature.Name) && WatchedGame.IsLoaded && feature.IsShown()))
            record.Met[feature.Name] = (day, level);
    }

    void Step()
    {
        var (start, stuckCount) = (game.PlayedSeconds, StuckCount);
        if (visitor.IsPlaying && WatchedGame.IsLoaded && game.Board.IsIdle)
            ledger.Settle();

        visitor.Step();
        record.SecondsByLevel[level] = record.SecondsByLevel.GetValueOrDefault(level) + game.PlayedSeconds - start;
        if (StuckCount > stuckCount)
            record.StuckLevels.Add(level);

        if (!WatchedGame.IsLoaded)
            return;

        level = PlayedGame.Level;
        NoteFeatures();
        record.NoteMissions();
        capture.Step(isHome: GameStateManager.IsAtHome);

        if (visitor.IsLost || game.RollMishap(visitor.IsPlaying || ChallengePlay.WaitsForMove ? KillChanceOnBoard : KillChanceElsewhere))
        {
            game.Game.Advance(game.Roll(0.5) ? 0 : MaxKillDelaySeconds * game.Random.NextSingle());
            game.Kill();
            visitor.ForgetScreens();
        }
    }
}
