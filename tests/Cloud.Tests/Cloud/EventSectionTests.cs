/*
 * Takes a real snapshot of a played and claimed race plus one daily claim, then damages one event
 * owner at a time and expects Restore to refuse it. The constructor prepares the snapshot for each
 * case; Faults supplies the owner, the exact error and the change.
 */
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using static Game.Tests.Cloud.CapturedProgress;

namespace Game.Tests.Cloud;

/// <summary>Events that were changed in a snapshot with all hashes recomputed.</summary>
public sealed class EventSectionTests : IDisposable
{
    readonly PlayedLevel level = new(RacePlay.Friday);
    readonly ProgressSnapshot snapshot;

    public EventSectionTests()
    {
        // Play comes before Claim, which leaves the race claim that several faults alter.
        RacePlay.Space.Play(level);
        RacePlay.Space.Claim(level);
        // BonusIndex 2 is repeated in the Id, so the fault that sets it to 3 contradicts the
        // identity.
        GlobalVariables.GameData.DailyBonusClaims =
            [new() { Id = $"daily:{TimeSpan.TicksPerDay}:2", DayTicks = TimeSpan.TicksPerDay, BonusIndex = 2, Amount = 5, MissionEventId = "", GoldTargets = [], Applied = true }];
        snapshot = Capture();
        // Restoring the undamaged snapshot first shows that a later refusal comes from the damage
        // alone.
        Restore(snapshot);
    }

    /// <summary>
    /// 841 minutes is one more than 14 hours and invalid by itself; 120 is a possible offset that
    /// merely differs from the other owners.
    /// </summary>
    public static TheoryData<string, string, Action<JObject>> Faults => new()
    {
        { "daily-rewards", "Daily claim identity changed.", static owner => owner["DailyClaims"]![0]!["BonusIndex"] = 3 },
        { "daily-rewards", "Event date evidence differs from its source.", static owner => owner["Dates"]!.Last!.Remove() },
        { "daily-rewards", "Root field belongs to another event owner.", static owner => owner["Daily"] = null },
        { "daily-rewards", "Negative daily counter.", static owner => owner["Daily"]!["SpinTotalCount"] = -1 },
        { "daily-rewards", "Invalid event owner data.", static owner => owner["SourceUtcOffsetMinutes"] = 841 },
        { "races", "Event catalog keys differ.", static owner => owner["Values"]!.First!.Remove() },
        { "races", "Invalid race root receipt.", static owner => owner["RaceClaims"]![0]!["RewardType"] = "GOLD" },
        { "races", "Missing or duplicate event identities.", static owner => owner["RaceClaims"]![0]!.AddAfterSelf(owner["RaceClaims"]![0]!.DeepClone()) },
        { "races", "Event owner binding mismatch.", static owner => owner["OwnerId"] = "calendar" },
        { "races", "Mixed event clocks.", static owner => owner["SourceUtcOffsetMinutes"] = 120 },
    };

    public void Dispose() => level.Dispose();

    [Theory, MemberData(nameof(Faults))]
    public void A_damaged_event_is_refused(string owner, string error, Action<JObject> damage)
    {
        var changed = DamagedSnapshot.Change(snapshot, owner, damage);
        Assert.Equal(error, Assert.Throws<InvalidDataException>(() => Restore(changed)).Message);
    }
}
