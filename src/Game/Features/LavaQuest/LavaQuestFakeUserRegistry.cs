using Quenmarsh.Core.Base.Extensions;
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace LavaQuest;

/// <summary>The simulated players of the quest.</summary>
public static class LavaQuestFakeUserRegistry
{
    static FakeUserPoolSO Pool => Runtime.Current.Part<Holder>().Pool;

    /// <summary>Distinct users in random order.</summary>
    public static List<FakeUserData> GetRandomUsers(int count) => [.. Pool.userData.ShuffleAsNew().Take(count)];

    sealed class Holder
    {
        public FakeUserPoolSO Pool => field ??= Create();

        static FakeUserPoolSO Create()
        {
            var pool = new FakeUserPoolSO { poolSize = LavaQuestRun.PlayerCount };
            pool.CreatePool(FakeUserPoolSO.NameMode.Mixed);
            return pool;
        }
    }
}

/// <summary>How a player looks on the quest: the avatar's animal, and a shirt in its colour.</summary>
/// <param name="Animal">An icon file.</param>
public readonly record struct QuestPlayer(string Animal, SKColor Shirt)
{
    /// <summary>The player is the only one in orange.</summary>
    public static QuestPlayer Mine => new(ProfileUserDataVariableService.Animal, Palette.Orange);

    public static List<QuestPlayer> DrawOthers(int count) => LavaQuestFakeUserRegistry.GetRandomUsers(count).ConvertAll(static user =>
        new QuestPlayer(UserProfileAssetHolder.Current.GetAnimal(user.avatarIndex, includeHidden: true), ShirtOf(user.avatarIndex)));

    public QuestPlayerArt ToArt(int pose = 0) => new(Animal, Shirt, pose);

    static SKColor ShirtOf(int avatar) =>
        UserProfileAssetHolder.Current.avatarAssets.GetSpriteByIndex(avatar, includeHidden: true) is { } sprite
        && SKColor.Parse(sprite.color) is var color && color != Palette.Orange ? color : Palette.Blue;
}
