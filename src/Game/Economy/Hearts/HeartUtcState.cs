using System.Globalization;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The heart timers in UTC, so that they stay correct when progress moves to another time zone.</summary>
public sealed class HeartUtcState
{
    public const string Suffix = "UtcStateV1";

    const int MaxDeliveryIdLength = 2048;

    static readonly string[] owners = ["season-pass", "collection", "missions", "daily-rewards", "races"];

    public int Version = 1;
    public long LastRecordUtcTicks;

    /// <summary>0 if there is no such end.</summary>
    public long EndlessEndUtcTicks;

    /// <summary>One per claim of endless hearts in the save.</summary>
    public List<FrozenHeartTimer> FrozenTimers = [];

    /// <summary>Converts local ticks to UTC with the clock's offset. 0 stays 0.</summary>
    public static long Freeze(long localTicks, DateTimeOffset clock) => Shift(localTicks, -clock.Offset.Ticks, "Heart time is out of range.");

    /// <summary>Converts UTC ticks to local time with the clock's offset. 0 gives the earliest date.</summary>
    public static DateTime Project(long utcTicks, DateTimeOffset clock) =>
        new(Shift(utcTicks, clock.Offset.Ticks, "Heart projection is out of range."), DateTimeKind.Unspecified);

    /// <exception cref="InvalidDataException">The text is malformed or the state is invalid.</exception>
    public static HeartUtcState Read(string json)
    {
        var state = SeasonHeartJson.Read<HeartUtcState>(json);
        state.Validate();
        return state;
    }

    public static string RaceId(RaceRewardRecord reward) => string.Create(
        CultureInfo.InvariantCulture,
        $"{reward.RaceId.Length}:{reward.RaceId}:{reward.TransactionId.Length}:{reward.TransactionId}:{reward.RewardIndex}");

    /// <summary>The save's claims of endless hearts, sorted, without UTC ends.</summary>
    /// <param name="seasonClaims">Replaces the save's own season-pass claims.</param>
    public static List<FrozenHeartTimer> RootTimers(GameData root, List<SeasonPassClaim>? seasonClaims = null)
    {
        List<FrozenHeartTimer> timers = [];
        (seasonClaims ?? root.SeasonPassClaims)?.ForEach(claim => Add("season-pass", claim.DeliveryId, claim.HeartEndTicks));
        root.CollectionClaims?.ForEach(claim => Add("collection", claim.DeliveryId, claim.HeartEndTicks));
        root.MissionChestClaims?.ForEach(claim => Add("missions", claim.DeliveryId, claim.HeartEndTicks));
        root.DailyBonusClaims?.ForEach(claim => Add("daily-rewards", claim.Id, claim.HeartEndTicks));
        root.RaceRewards?.ForEach(reward => Add("races", RaceId(reward), reward.HeartEndTicks));
        return [.. timers.OrderBy(static timer => timer.OwnerId, StringComparer.Ordinal).ThenBy(static timer => timer.DeliveryId, StringComparer.Ordinal)];

        void Add(string owner, string id, long localEnd)
        {
            if (!ClaimRules.IsTime(localEnd))
                throw new InvalidDataException("Invalid root heart timer.");

            if (localEnd > 0)
                timers.Add(new FrozenHeartTimer { OwnerId = owner, DeliveryId = id, LocalEndTicks = localEnd });
        }
    }

    /// <summary>The save's claims with their UTC ends. A claim that was frozen before keeps its end.</summary>
    public static List<FrozenHeartTimer> CaptureTimers(GameData root, HeartUtcState? previous, DateTimeOffset clock)
    {
        var timers = RootTimers(root);
        foreach (var timer in timers)
        {
            timer.UtcEndTicks = previous is not null && previous.TryGetEnd(timer.OwnerId, timer.DeliveryId, timer.LocalEndTicks, out var frozen)
                ? frozen
                : Freeze(timer.LocalEndTicks, clock);
        }

        if (previous?.FrozenTimers.Exists(old => !timers.Exists(timer => timer.Is(old.OwnerId, old.DeliveryId))) == true)
            throw new InvalidDataException("Heart timer evidence has no matching root record.");

        return timers;
    }

    public void Validate()
    {
        if (Version != 1 || !IsInstant(LastRecordUtcTicks) || !ClaimRules.IsTime(EndlessEndUtcTicks) || FrozenTimers is null)
            throw new InvalidDataException("Invalid heart UTC state.");

        HashSet<(string, string)> seen = [];
        if (!FrozenTimers.TrueForAll(timer => IsValid(timer) && seen.Add((timer.OwnerId, timer.DeliveryId))))
            throw new InvalidDataException("Invalid or duplicate frozen heart target.");
    }

    public string Serialize()
    {
        Validate();
        return SeasonHeartJson.Serialize(this);
    }

    public bool TryGetEnd(string owner, string id, long localTicks, out long utcEndTicks)
    {
        var timer = FrozenTimers.Find(timer => timer.Is(owner, id));
        utcEndTicks = timer?.UtcEndTicks ?? 0;
        if (timer is not null && timer.LocalEndTicks != localTicks)
            throw new InvalidDataException("Frozen heart target changed.");

        return timer is not null;
    }

    /// <summary>Checks that the frozen timers match the claims of a save that is about to be restored.</summary>
    public void RequireRoot(GameData staged, List<SeasonPassClaim>? seasonClaims = null)
    {
        var timers = RootTimers(staged, seasonClaims);
        if (timers.Count != FrozenTimers.Count || !timers.TrueForAll(timer => TryGetEnd(timer.OwnerId, timer.DeliveryId, timer.LocalEndTicks, out _)))
            throw new InvalidDataException("Root grants and heart UTC targets disagree.");
    }

    static bool IsInstant(long ticks) => ticks > 0 && ClaimRules.IsTime(ticks);

    static bool IsValid(FrozenHeartTimer? timer) =>
        timer is not null
        && owners.Contains(timer.OwnerId)
        && !string.IsNullOrWhiteSpace(timer.DeliveryId)
        && timer.DeliveryId.Length <= MaxDeliveryIdLength
        && !timer.DeliveryId.Any(char.IsControl)
        && IsInstant(timer.LocalEndTicks)
        && IsInstant(timer.UtcEndTicks);

    static long Shift(long ticks, long offset, string rangeError) =>
        ticks == 0 ? 0
        : IsInstant(ticks) && IsInstant(ticks + offset) ? ticks + offset
        : throw new InvalidDataException(rangeError);
}

/// <summary>The end of one claim of endless hearts, in local time and in UTC.</summary>
public sealed class FrozenHeartTimer
{
    public string OwnerId = "";
    public string DeliveryId = "";
    public long LocalEndTicks;
    public long UtcEndTicks;

    internal bool Is(string owner, string id) => OwnerId == owner && DeliveryId == id;
}
