/*
 * Sends pooled hearts from a screen position to a counter. The public methods get their hearts
 * from PullHearts, which places them at the start, then give them a scattered first stop, a delay
 * and a duration for HeartVirtual to fly. No heart count changes here.
 */
using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Heart flights.</summary>
partial class MoneyVirtualController
{
    public void SpawnHeartVirtualAndSetForCanvas(IPlaced spawnPoint, int count, SceneObject? parent = null, float duration = 1) =>
        SpawnHeartVirtualAndSetForCanvas(spawnPoint, count, parent, HeartTransformPoint, duration);

    public void SpawnHeartVirtualAndSetForCanvas(IPlaced spawnPoint, int count, SceneObject? parent, IPlaced? target, float duration = 1)
    {
        var position = spawnPoint.MiddleOnScreen();
        // The whole batch gets the same delay, so only the random first stops tell the hearts
        // apart.
        foreach (var heart in PullHearts(count, position, parent))
            heart.MoveTo(Spread(position), target, ItemDelay, duration);
    }

    public void SpawnHeartVirtualOnHomepage(Vector2 spawnPosition, int count, SceneObject? parent, IPlaced? target, float duration = 1)
    {
        // Heart i gets a delay of 0.1 × i s, so the fourth one has 0.3 s.
        foreach (var (index, heart) in PullHearts(count, spawnPosition, parent).Index())
            heart.MoveToSmooth(Spread(spawnPosition), target, index * DelayBetweenCoins, duration);
    }

    public void SpawnDailyRewardHeartVirtualOnHomepage(Vector2 spawnPosition, int count, SceneObject? parent, IPlaced? target, float duration = 1)
    {
        foreach (var (index, heart) in PullHearts(count, spawnPosition, parent).Index())
            heart.MoveToDailyRewardHomepage(Spread(spawnPosition), target, index * DelayBetweenCoins, duration);
    }

    public void SpawnHeartVirtualPremiumIAP(IPlaced spawnPoint, int count, SceneObject? parent, IPlaced? target, float duration = 0.9f)
    {
        var position = spawnPoint.MiddleOnScreen();
        // The step is drawn anew for each heart: heart 2 gets 0.1 to 0.2 s and heart 3 gets 0.15
        // to 0.3 s, so their order can swap.
        foreach (var (index, heart) in PullHearts(count, position, parent).Index())
            heart.MoveToPremium(position + new Vector2(Chance.Range(-80f, 80f), Chance.Range(-40f, 80f)), target, Chance.Range(0.05f, 0.1f) * index, duration);
    }

    List<HeartVirtual> PullHearts(int count, Vector2 position, SceneObject? parent) => Pull<HeartVirtual>(PoolingItemTypes.UI_HEART, count, position, parent);
}
