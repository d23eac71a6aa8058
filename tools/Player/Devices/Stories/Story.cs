using System.Text.RegularExpressions;

namespace Player;

/// <summary>A few steps of one player on two or three devices. Its text can be read back: <c>45, 40: A BuysGold, B SignsIn</c>.</summary>
/// <param name="Levels">The levels that the devices begin with.</param>
/// <param name="HasPacks">The rolling offer has card packs. The text then says <c>45, 40 with packs: A BuysGate</c>.</param>
sealed partial record Story(int[] Levels, StoryStep[] Steps, bool HasPacks)
{
    const int FewestSteps = 3;
    const int MostSteps = 10;
    const double BuyerChance = 0.75;
    const double PacksChance = 0.4;
    const double ThirdDeviceChance = 0.25;

    static readonly int[] levels = [40, 45, 50];

    static readonly StoryAction[] payments = [StoryAction.BuysGold, StoryAction.BuysBundle, StoryAction.BuysPass, StoryAction.BuysRush, StoryAction.BuysGate];

    /// <summary>The more often an action stands here, the more often it happens.</summary>
    static readonly StoryAction[] actions =
    [
        .. payments, StoryAction.Wins, StoryAction.Wins, StoryAction.Claims, StoryAction.Claims, StoryAction.BuysHammers, StoryAction.UsesHammer,
        StoryAction.PaysPlayOn, StoryAction.Collects, StoryAction.SignsIn, StoryAction.SignsIn, StoryAction.SignsIn, StoryAction.SignsIn, StoryAction.SignsOut,
        StoryAction.LendsDevice, StoryAction.IsKilled, StoryAction.IsKilledSigningIn, StoryAction.HasFullDisk, StoryAction.HasDamagedNote, StoryAction.HasDamagedJournal,
        StoryAction.LosesAnswers, StoryAction.SetsCloudBack, StoryAction.Waits, StoryAction.WaitsMonth,
    ];

    /// <summary>Only the second gate sells a pack.</summary>
    static readonly StoryAction[] stepsToPacks = [.. Enumerable.Repeat(StoryAction.BuysGate, 5)];

    /// <summary>Always the same story for one seed.</summary>
    public static Story Random(int seed)
    {
        var random = new Random(seed);
        var (isBuyer, hasPacks) = (random.NextDouble() < BuyerChance, random.NextDouble() < PacksChance);
        var possible = !isBuyer ? [.. actions.Except(payments)] : hasPacks ? [.. actions, .. stepsToPacks] : actions;
        var (device, devices) = (0, random.NextDouble() < ThirdDeviceChance ? 3 : 2);
        return new(
            [.. Enumerable.Range(0, devices).Select(_ => levels[random.Next(levels.Length)])],
            [.. Enumerable.Range(0, random.Next(FewestSteps, MostSteps + 1)).Select(_ => new StoryStep(device = NextDevice(), possible[random.Next(possible.Length)]))],
            hasPacks);

        int NextDevice() => random.Next(3) == 0 ? (device + random.Next(1, devices)) % devices : device;
    }

    /// <summary>Null if the text is none.</summary>
    public static Story? Read(string text)
    {
        if (Form().Match(text) is not { Success: true } match)
            return null;

        var steps = match.Groups["device"].Captures.Zip(match.Groups["action"].Captures, static (device, action) =>
            (Device: device.Value[0] - 'A', IsKnown: Enum.TryParse<StoryAction>(action.Value, out var known), Action: known)).ToArray();
        return Array.TrueForAll(steps, static step => step.IsKnown)
            ? new([.. match.Groups["level"].Captures.Select(static level => int.Parse(level.Value))], [.. steps.Select(static step => new StoryStep(step.Device, step.Action))], match.Groups["packs"].Success)
            : null;
    }

    /// <summary>All stories with one step less, the last one first.</summary>
    public IEnumerable<Story> Shorter() =>
        Enumerable.Range(0, Steps.Length).Reverse().Select(left => this with { Steps = [.. Steps.Where((_, index) => index != left)] });

    public override string ToString() => $"{string.Join(", ", Levels)}{(HasPacks ? " with packs" : "")}: {string.Join(", ", Steps.AsEnumerable())}";

    [GeneratedRegex("""^(?<level>\d+)(, (?<level>\d+)){1,2}(?<packs> with packs)?:( (?<device>[ABC]) (?<action>\w+),?)+$""")]
    private static partial Regex Form();
}

/// <param name="Device">From 0.</param>
readonly record struct StoryStep(int Device, StoryAction Action)
{
    public override string ToString() => $"{(char)('A' + Device)} {Action}";
}
