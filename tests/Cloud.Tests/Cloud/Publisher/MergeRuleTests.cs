/*
 * Checks which container MergeConflictResolver picks when a local and a remote save meet. Each
 * case gives the conflict data of both sides, and null means that the side has no container. The
 * result must be the winning object itself, not an equal copy.
 */
using VrelStudios.Ruvar.RemoteStorage;

namespace Game.Tests.Cloud.Publisher;

public sealed class MergeRuleTests
{
    /// <summary>
    /// A purchase at 5 beats experience 9, experience 2 beats a later save, and equal save times
    /// keep the local container.
    /// </summary>
    public static TheoryData<MergeConflictData?, MergeConflictData?, bool> Cases => new()
    {
        { new() { PlayerXP = 9, SaveTimeUtc = 9 }, new() { LastPurchaseUtc = 5 }, true },
        { new(), new() { LastPurchaseUtc = 0, PlayerXP = 1 }, true },
        { new() { PlayerXP = 2 }, new() { PlayerXP = 1, SaveTimeUtc = 9 }, false },
        { new() { SaveTimeUtc = 1 }, new() { SaveTimeUtc = 2 }, true },
        { new() { SaveTimeUtc = 2 }, new() { SaveTimeUtc = 2 }, false },
        { new() { LastPurchaseUtc = -1 }, new(), true },
        { null, new(), true },
        { new(), null, false },
    };

    [Theory, MemberData(nameof(Cases))]
    public void Later_purchase_then_experience_then_later_save_wins(MergeConflictData? local, MergeConflictData? remote, bool remoteWins)
    {
        var (own, other) = (Container(local), Container(remote));
        Assert.Same(remoteWins ? other : own, MergeConflictResolver.ResolveConflict(own, other));
    }

    static SaveDataContainer? Container(MergeConflictData? data) => data is null ? null : new() { mergeConflictData = data };
}
