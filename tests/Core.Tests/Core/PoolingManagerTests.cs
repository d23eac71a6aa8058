/*
 * Checks how PoolingManager creates, hands out and takes back objects. Play registers a factory
 * that numbers its objects coin1, coin2 and so on, so the counter gives the size of the pool and
 * the names its order.
 */
using Quenmarsh.PoolingSystem;

namespace Game.Tests.Core;

public sealed class PoolingManagerTests
{
    /// <summary>
    /// Static because the static factory cannot capture anything; Play sets it back for each game.
    /// </summary>
    static int created;

    static HeadlessGame Play(int batch)
    {
        created = 0;
        return Stage.Play(scene => scene.Add<PoolingManager>()
            .With(PoolingItemTypes.UI_VUDO, batch, static () =>
            {
                created++;
                return new SceneObject($"coin{created}").Add<Pooled>();
            }));
    }

    /// <summary>
    /// The pool creates the fewest whole batches that exceed the number pulled, and a batch of 0
    /// counts as 1. Pulling 10 from batches of 10 thus needs 20 objects, and pulling 2 with batch 0
    /// needs 3.
    /// </summary>
    [Theory]
    [InlineData(10, 1, 10)]
    [InlineData(10, 10, 20)]
    [InlineData(10, 0, 10)]
    [InlineData(0, 2, 3)]
    public void Pools_grow_by_whole_batches_and_keep_one_back(int batch, int pulled, int expected)
    {
        using var game = Play(batch);
        Assert.Equal(pulled, PoolingManager.Instance!.Pull(PoolingItemTypes.UI_VUDO, pulled).Count);
        Assert.Equal(expected, created);
    }

    [Fact]
    public void Objects_are_pulled_in_push_order_and_destroyed_ones_are_skipped()
    {
        using var game = Play(4);
        var pool = PoolingManager.Instance!;
        var taken = pool.Pull(PoolingItemTypes.UI_VUDO, 3).ToArray();
        Assert.All(taken, coin => Assert.True(coin.IsActive));

        pool.Push(PoolingItemTypes.UI_VUDO, taken[2]);
        pool.Push(PoolingItemTypes.UI_VUDO, taken[2]);
        pool.Push(PoolingItemTypes.UI_VUDO, taken[0]);
        pool.Push(PoolingItemTypes.UI_VUDO, taken[1]);
        Assert.False(taken[2].IsActive);
        // The queue is now coin4, coin3, coin1, coin2; pulling one and pushing it back moves coin4
        // to the end.
        pool.Push(PoolingItemTypes.UI_VUDO, pool.Pull(PoolingItemTypes.UI_VUDO, 1)[0]);
        taken[2].DestroyNow();
        taken[0].Get<Pooled>()!.Remove();
        // The destroyed coin3 is passed over, as is coin1, which lost its pooled component and is
        // destroyed for it. That leaves two, so a new batch supplies coin5.
        Assert.Equal(["coin2", "coin4", "coin5"], pool.Pull(PoolingItemTypes.UI_VUDO, 3).Select(coin => coin.Name));
        Assert.False(taken[0].Exists());
    }

    sealed class Pooled : Component, IPoolingItem
    {
        public void Reset() { }

        public void PushToPool() => Object.SetActive(false);

        public void PullFromPool() => Object.SetActive(true);

        public void OnInstantiate() { }

        public void OnDestroyItem() { }
    }
}
