namespace Quenmarsh.PoolingSystem;

/// <summary>
/// One pool for each kind of object that comes and goes all the time. Pools start empty, grow by whole batches and never shrink;
/// an object is either waiting here, hidden, or belongs to whoever pulled it.
/// </summary>
public sealed class PoolingManager : Component
{
    readonly Dictionary<PoolingItemTypes, PoolingItemInfo> infos = [];
    readonly Dictionary<PoolingItemTypes, List<SceneObject>> pools = [];
    readonly List<SceneObject> result = [];

    public static PoolingManager? Instance => The<PoolingManager>();

    /// <summary>Says how objects of one kind are made. The scene does this for every kind it uses.</summary>
    public PoolingManager With(PoolingItemTypes itemType, int howManyCreatedPerRequest, Func<SceneObject> create)
    {
        infos[itemType] = new PoolingItemInfo(create, Math.Max(1, howManyCreatedPerRequest));
        return this;
    }

    /// <summary>
    /// Takes the objects that have waited longest, shown and ready. The list is the same one each time: read it before pulling again.
    /// </summary>
    public IReadOnlyList<SceneObject> Pull(PoolingItemTypes itemType, int count)
    {
        result.Clear();
        var pool = GrownBeyond(count, itemType);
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
                GrownBeyond(count - result.Count, itemType);
            }
        }

        return result;
    }

    public void Push(PoolingItemTypes itemType, SceneObject returned)
    {
        var item = returned.Get<IPoolingItem>()
            ?? throw new ArgumentException($"{returned.Path} has no part that can be pooled", nameof(returned));
        item.Reset();
        item.PushToPool();
        var pool = PoolOf(itemType);
        if (!pool.Contains(returned))
            pool.Add(returned);
    }

    public void CreateNewPoolingItems(PoolingItemTypes itemType)
    {
        if (!infos.TryGetValue(itemType, out var info))
            throw new InvalidOperationException($"Nothing says how to make {itemType}");

        var pool = PoolOf(itemType);
        for (var i = 0; i < info.HowManyCreatedPerRequest; i++)
        {
            var created = info.Create();
            var item = created.Get<IPoolingItem>()
                ?? throw new InvalidOperationException($"{itemType} is made without a part that can be pooled");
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

    /// <summary>None for what was destroyed, or lost its poolable part, while it waited.</summary>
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

    /// <summary>The pool with more objects than asked for: one always stays behind.</summary>
    List<SceneObject> GrownBeyond(int count, PoolingItemTypes itemType)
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
