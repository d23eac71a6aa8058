namespace Quenmarsh.PoolingSystem;

/// <summary>The lifecycle callbacks of a pooled object.</summary>
public interface IPoolingItem
{
    /// <summary>Called before the object returns to its pool.</summary>
    void Reset();

    void PushToPool();

    void PullFromPool();

    void OnInstantiate();

    void OnDestroyItem();
}
