namespace Quenmarsh.PoolingSystem;

/// <summary>
/// One object pool per item type. Pools start empty, grow in batches and never shrink. An object is either inactive in its pool or
/// owned by the code that pulled it.
/// </summary>
public sealed class PoolingManager : Component
{
    readonly Dictionary<PoolingItemTypes, PoolingItemInfo> infos = [];
    readonly Dictionary<PoolingItemTypes, List<SceneObject>> pools = [];
    readonly List<SceneObject> result = [];

    public static PoolingManager? Instance => The<PoolingManager>();

    /// <summary>Registers the factory and batch size of an item type.</summary>
    public PoolingManager With(PoolingItemTypes itemType, int howManyCreatedPerRequest, Func<SceneObject> create)
    {
        infos[itemType] = new PoolingItemInfo(create, Math.Max(1, howManyCreatedPerRequest));
        return this;
    }

    /// <summary>Takes the oldest objects from the pool and activates them. The returned list is reused by the next call.</summary>
    public IReadOnlyList<SceneObject> Pull(PoolingItemTypes itemType, int count)
    {
        result.Clear();
        var pool = GrowBeyond(count, itemType);
        while (result.Count < count)
        {
            var pulled = pool[0];
            pool.RemoveAt(0);
            if (UsableItem(pulled) is { } item)
            {
                item.PullFromPool();
                result.Add(pulled);
            }
            else
            {
                GrowBeyond(count - result.Count, itemType);
            }
        }

        return result;
    }

    public void Push(PoolingItemTypes itemType, SceneObject returned)
    {
        var item = returned.Get<IPoolingItem>()
            ?? throw new ArgumentException($"{returned.Path} has no IPoolingItem component", nameof(returned));
        item.Reset();
        item.PushToPool();
        var pool = PoolOf(itemType);
        if (!pool.Contains(returned))
            pool.Add(returned);
    }

    public void CreateNewPoolingItems(PoolingItemTypes itemType)
    {
        if (!infos.TryGetValue(itemType, out var info))
            throw new InvalidOperationException($"No pool is registered for {itemType}");

        var pool = PoolOf(itemType);
        for (var i = 0; i < info.HowManyCreatedPerRequest; i++)
        {
            var created = info.Create();
            var item = created.Get<IPoolingItem>()
                ?? throw new InvalidOperationException($"{itemType} was created without an IPoolingItem component");
            item.OnInstantiate();
            item.PullFromPool();
            pool.Add(created);
            created.SetActive(false);
        }
    }

    public void DestroyItem(SceneObject destroyed)
    {
        destroyed.Get<IPoolingItem>()?.OnDestroyItem();
        destroyed.Destroy();
    }

    /// <summary>Null if the object was destroyed or lost its pooling component while in the pool.</summary>
    IPoolingItem? UsableItem(SceneObject pulled)
    {
        if (!pulled.Exists())
        {
            Log.Warning("PoolingItem is null");
            return null;
        }

        if (pulled.Get<IPoolingItem>() is { } item)
            return item;

        Log.Warning("PoolingItemInterface is null");
        DestroyItem(pulled);
        return null;
    }

    /// <summary>Grows the pool beyond the count, so that one object always remains.</summary>
    List<SceneObject> GrowBeyond(int count, PoolingItemTypes itemType)
    {
        var pool = PoolOf(itemType);
        while (pool.Count <= count)
            CreateNewPoolingItems(itemType);

        return pool;
    }

    List<SceneObject> PoolOf(PoolingItemTypes itemType)
    {
        if (!pools.TryGetValue(itemType, out var pool))
            pools[itemType] = pool = [];

        return pool;
    }

    sealed record PoolingItemInfo(Func<SceneObject> Create, int HowManyCreatedPerRequest);
}
