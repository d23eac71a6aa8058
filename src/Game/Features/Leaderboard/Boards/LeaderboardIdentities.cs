using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Chooses the looks of the rows that are shown.</summary>
public static class LeaderboardIdentities
{
    /// <summary>A rival's look follows from its id, but never has the player's avatar or frame.</summary>
    public static ProfileIdentitySelection Of(LeaderboardEntry entry)
    {
        var player = ProfileUserDataVariableService.Identity;
        if (entry.IsLocalPlayer)
            return player;

        var seed = LeaderboardSnapshotSanitizer.SeedOf(entry);
        var look = ProfileUserAssetSelectionService.GetDeterministicIdentitySelectionByRollConfig(seed);
        var catalogue = UserProfileAssetHolder.Current;
        return look with
        {
            avatarIndex = RivalIndex(look.avatarIndex, player.avatarIndex, catalogue.avatarAssets.ProfileAssets.Length, entry.Rank, $"Avatar|{seed}"),
            frameIndex = RivalIndex(look.frameIndex, player.frameIndex, catalogue.frameAssets.ProfileAssets.Length, entry.Rank, $"Frame|{seed}"),
        };
    }

    /// <param name="seed">Chooses a row if the pick is none.</param>
    public static int RivalIndex(int pick, int playerIndex, int count, int rank, string seed)
    {
        if (count == 0)
            return pick;

        var index = pick >= 0 && pick < count ? pick : LeaderboardSnapshotSanitizer.ComputeStableHash(seed) % count;
        if (index != playerIndex)
            return index;

        var moved = (index + Math.Max(rank, 1)) % count;
        return moved != index ? moved : (index + 1) % count;
    }
}
