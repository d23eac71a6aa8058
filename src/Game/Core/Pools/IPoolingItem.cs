namespace Quenmarsh.PoolingSystem;

/// <summary>What a pooled object does at each step between waiting and being used.</summary>
public interface IPoolingItem
{
    /// <summary>Before it goes back.</summary>
    void Reset();

    void PushToPool();

    void PullFromPool();

    void OnInstantiate();

    void OnDestroyItem();
}
