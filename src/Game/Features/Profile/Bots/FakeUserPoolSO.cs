/*
 * Builds and repairs a list of simulated users, each a name with catalogue row indices and the
 * matching pictures. CreatePool replaces the whole list, and RefreshAvatars keeps the names but
 * draws new looks; both go through CreateFakeUserData, which takes one random identity from the
 * selection service. EnsureIdentityIndices works the other way and searches the catalogue for the
 * row of each authored picture.
 */
using Quenmarsh.Core.Base.Extensions;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A pool of simulated users, authored in a data file or generated.</summary>
public sealed class FakeUserPoolSO
{
    public int poolSize = 100;

    /// <summary>Null takes the shipped configuration.</summary>
    public BotProfilePremiumRollConfig? fakeUserPremiumRollConfig;

    public List<FakeUserData> userData = [];

    public enum NameMode { RealName, Nickname, Mixed }

    static UserProfileAssetHolder Holder => ProfileUserAssetSelectionService.GetHolder();

    /// <summary>
    /// Looks are drawn with hidden rows included, so the lookup must include them too, or a hidden
    /// row would show the list's default picture. An index of -1 does give that default.
    /// </summary>
    public static ProfileSprite? GetSprite(UserProfileAssetData? list, int index) => list?.GetSpriteByIndex(index, includeHidden: true);

    /// <summary>
    /// ProfileSprite is a record, so == compares its fields: a separate but equal picture still
    /// matches, and the first of several equal rows wins.
    /// </summary>
    public static int ResolveIndex(UserProfileAssetData? list, ProfileSprite? sprite) =>
        list is null || sprite is null ? -1 : Array.FindIndex(list.ProfileAssets, row => row?.sprite == sprite);

    /// <summary>Finds the catalogue rows of users that were authored with pictures only.</summary>
    public void EnsureIdentityIndices()
    {
        foreach (var user in userData.Where(user => user is { hasIdentityIndices: false }))
        {
            user.avatarIndex = ResolveIndex(Holder.avatarAssets, user.avatarSprite);
            user.frameIndex = ResolveIndex(Holder.frameAssets, user.frameSprite);
            user.badgeIndex = ResolveIndex(Holder.badgeAssets, user.badgeSprite);
            // A badge is optional, so only avatar and frame decide. A user missing either stays
            // unmarked and is searched again on the next call.
            user.hasIdentityIndices = user.avatarIndex >= 0 && user.frameIndex >= 0;
        }
    }

    public FakeUserData CreateFakeUserData(string chosenName)
    {
        var identity = ProfileUserAssetSelectionService.GetRandomIdentitySelectionByRollConfig(fakeUserPremiumRollConfig, includeHidden: true);
        return new()
        {
            name = chosenName,
            avatarIndex = identity.avatarIndex,
            frameIndex = identity.frameIndex,
            badgeIndex = identity.badgeIndex,
            hasIdentityIndices = true,
            avatarSprite = GetSprite(Holder.avatarAssets, identity.avatarIndex),
            frameSprite = GetSprite(Holder.frameAssets, identity.frameIndex),
            badgeSprite = GetSprite(Holder.badgeAssets, identity.badgeIndex),
        };
    }

    /// <summary>Replaces the users by <see cref="poolSize"/> new ones with distinct names.</summary>
    public void CreatePool(NameMode mode)
    {
        string[] names = mode switch
        {
            NameMode.RealName => RandomNames.Names,
            NameMode.Nickname => RandomNames.NickNames,
            _ => [.. RandomNames.Names, .. RandomNames.NickNames],
        };
        // Shuffling before Take makes the selection vary, and Distinct comes before it so that a
        // name in both lists uses up one place only. With 80 distinct names and a poolSize of 100,
        // the pool has 80 users.
        userData = [.. names.ShuffleAsNew().Distinct().Take(poolSize).Select(CreateFakeUserData)];
    }

    public void RefreshAvatars() => userData = userData.ConvertAll(user => CreateFakeUserData(user.name));
}

public sealed class FakeUserData
{
    public string name = "";
    public int avatarIndex = -1;
    public int frameIndex = -1;
    public int badgeIndex = -1;
    public bool hasIdentityIndices;
    public ProfileSprite? avatarSprite;
    public ProfileSprite? frameSprite;
    public ProfileSprite? badgeSprite;
}
