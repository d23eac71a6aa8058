using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Challenge;

/// <summary>Builds challenge levels for tests. A slot is written bottom to top: "4x1 3x2" is four 1s under three 2s; # is a lock, @ its key, ! a bomb.</summary>
static class SmallChallenge
{
    public const int Id = 7;

    /// <summary>Won by "1>2 0>1 0>2", which clears both values with its last two moves.</summary>
    public static readonly string[] TwoValues = ["5x1 5x2", "5x2 5x1", ""];

    public static ChallengeLevelStates State => Challenges.State;

    public static int MovesLeft => ChallengeModeMoveController.Instance!.MoveLeft;

    /// <summary>The open slots that hold coins or are empty, in the notation of the levels; a cleared slot is "-".</summary>
    public static string Board => string.Join(" | ", Challenges.Slots.SlotSystems.Where(static slot => slot.SlotType != SlotType.SlotInactive).Select(Describe));

    public static ChallengeLevelTablePropertiesScriptable Create(string[] slots, int moves = 0, float seconds = 0, int target = 0) => new()
    {
        UniqueID = Id,
        LevelHardness = LevelHardnessEnum.Easy,
        LevelHardnessForVisual = LevelHardnessEnum.Easy,
        MoneyRewardAmount = 40,
        SlotCount = 10,
        MovementCounter = moves > 0,
        MoveLeft = moves,
        TimeCounter = seconds > 0,
        TimeLeft = seconds,
        ClearTable = target == 0,
        TargetFeatureActive = target > 0,
        MergeFeatureActive = target > 0,
        TargetList = target > 0 ? [new Target(target, false, 1)] : [],
        SlotInitialValues = [.. Enumerable.Range(0, 10).Select(index => CreateSlot(slots.ElementAtOrDefault(index)))],
    };

    /// <summary>Starts at home and opens the level.</summary>
    public static PlayedLevel Play(ChallengeLevelTablePropertiesScriptable challenge, PreparedSave? save = null)
    {
        Assert.Empty(ChallengeLevelRules.Validate(challenge));
        var level = new PlayedLevel(save ?? new PreparedSave(14, Gold: 1000));
        ChallengeLevelsContainer.Instance!.SetLevels([challenge]);
        level.OpenChallenge(Id);
        return level;
    }

    /// <summary>Collects the challenge events from now on.</summary>
    public static List<EventTypesChallengeMode> Record(params EventTypesChallengeMode[] types)
    {
        var raised = new List<EventTypesChallengeMode>();
        foreach (var type in types)
            GameEventManagerChallengeMode.Instance!.Subscribe(type, _ => raised.Add(type));

        return raised;
    }

    /// <summary>Starts a move without waiting for it to land.</summary>
    public static void StartMove(this PlayedLevel level, int from, int to)
    {
        level.TapChallengeSlot(from);
        level.TapChallengeSlot(to);
    }

    static SlotScriptable CreateSlot(string? groups) => new()
    {
        slotType = groups is null ? SlotType.SlotInactive : SlotType.SlotOpened,
        PlacedCoinsOnSlot = groups?.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(CreateGroup).ToList(),
    };

    static PlacedCoinsOnSlot CreateGroup(string group)
    {
        var numbers = Array.ConvertAll(group.TrimStart('#', '@', '!').Split('x'), static number => int.Parse(number, CultureInfo.InvariantCulture));
        var kind = group[0] switch
        {
            '#' => VudoUsageType.LockedVudo,
            '@' => VudoUsageType.KeyVudo,
            '!' => VudoUsageType.BombedVudo,
            _ => VudoUsageType.InGameVudo,
        };
        return new() { count = numbers[0], vudoIndex = numbers[1] - 1, vudoUsageType = kind, guiid = "a" };
    }

    static string Describe(SlotSystem slot) => slot.SlotType == SlotType.SlotCompleted
        ? "-"
        : string.Join(' ', slot.SlotOpened.GetAllVudoBundleInfos().Select(static group => $"{SignOf(group)}{group.count}x{group.vudoIndex + 1}"));

    static string SignOf(PlacedCoinsOnSlot group) =>
        group.vudoUsageType switch { VudoUsageType.LockedVudo => "#", VudoUsageType.KeyVudo => "@", VudoUsageType.BombedVudo => "!", _ => "" };
}
