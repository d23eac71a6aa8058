/*
 * Flies reward items from a spawn position to a counter. A spawn method gets its items from Pull,
 * which uses the pools, or from Create, which makes new ones; both hand them to Attach for parent,
 * sibling order and position. The spawn method then starts the moves, with a random point from
 * Spread as the first stop. Apart from that, game state events switch the home page's flight on
 * and off, and EachFrame hides it once a page is open.
 */
using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Flies granted rewards to their counters. Callers grant first; only <see cref="SpawnMoneyVirtualOnHomepage(Vector2, int, SceneObject?, float, float)"/>
/// changes a balance. Positions are screen positions, and a missing parent means the controller's own canvas, above all popups.
/// </summary>
public sealed partial class MoneyVirtualController : Component
{
    const float SpreadDistance = 90;
    /// <summary>
    /// Multiplied by an item's index, so that items leave one after another. ItemDelay and
    /// ShortItemDelay are instead given unchanged to a whole batch.
    /// </summary>
    const float DelayBetweenCoins = 0.1f;
    const float ItemDelay = 0.15f;
    const float ShortItemDelay = 0.1f;

    public static MoneyVirtualController? Instance => The<MoneyVirtualController>();

    public static Vector2 ScreenCenter => Screen.Size / 2;

    /// <summary>The gold counter that is in view.</summary>
    public SceneObject MoneyTransformPoint => ResourcePanelUI.Instance?.MoneyTargetPoint ?? fallbackPoint;

    public SceneObject HeartTransformPoint => ResourcePanelUI.Instance?.HeartTargetPoint ?? fallbackPoint;

    /// <summary>Set by a screen that shows a coupon counter.</summary>
    public SceneObject? SkipItCouponTransformPoint { get; set; }

    /// <summary>Set by a screen that shows a timer counter.</summary>
    public SceneObject? TimerTransformPointOnHomepage { get; set; }

    /// <summary>A popup that has closed may stay in the queue for a moment.</summary>
    static bool IsPageOpen => UIShowController.Instance?.GetCurrentShowingUI() is Component { Object.IsActive: true };

    public SceneObject GetMoneyTransformPointOnHomepage() => MoneyTransformPoint;

    public SceneObject GetMoneyTransformPointNewVudo() => MoneyTransformPoint;

    public void SpawnSkipItCouponVirtualAndSetForCanvas(IPlaced spawnPoint, int count, SceneObject? parent = null, float duration = 1) =>
        SpawnSkipItCouponVirtualAndSetForCanvas(spawnPoint.MiddleOnScreen(), count, parent, duration);

    public void SpawnSkipItCouponVirtualAndSetForCanvas(Vector2 spawnPoint, int count, SceneObject? parent = null, float duration = 1)
    {
        // Coupons have no pool, so they are made new for each call. Without a coupon counter they
        // land at the fallback point.
        foreach (var coupon in Create<SkipItCouponVirtual>(Icon.Ticket, count, spawnPoint, parent))
            coupon.MoveTo(Spread(spawnPoint), SkipItCouponTransformPoint ?? fallbackPoint, ItemDelay, duration);
    }

    public void SpawnTimerVirtualAndSetForCanvas(IPlaced? spawnPoint, int count, SceneObject? parent = null, float duration = 1)
    {
        if (spawnPoint is null)
            return;

        // Checked before Create, so that no timers are made that have nowhere to fly. Unlike
        // coupons, timers don't use the fallback point.
        if (TimerTransformPointOnHomepage is null)
        {
            Log.Error("Timer transform point is not assigned in MoneyVirtualController!");
            return;
        }

        var position = spawnPoint.MiddleOnScreen();
        foreach (var timer in Create<TimerVirtual>(Icon.Stopwatch, count, position, parent))
            timer.MoveTo(Spread(position), TimerTransformPointOnHomepage, ShortItemDelay, duration);
    }

    /// <summary>Flies stars to the level's progress bar.</summary>
    public void SpawnBadgeVirtualAndSetForCanvas(Vector2 spawnPoint, int count, SceneObject? parent = null, float duration = 1)
    {
        // The delay is 0 for the whole batch; the stars still separate, because BadgeVirtual draws
        // random times for its two axes.
        foreach (var badge in Pull<BadgeVirtual>(PoolingItemTypes.UI_BADGE, count, spawnPoint, parent))
            badge.MoveTo(Spread(spawnPoint), GamePlayUIController.Instance?.CheckPointBarUIController, 0, duration);
    }

    public void SpawnHatAndSetForCanvas(Vector2 spawnPoint, int count, IPlaced? target, SceneObject? parent = null, float duration = 1)
    {
        // Both times scale with the duration: for 2 s, a hat gets a delay of 0.5 to 1 s and a
        // flight of 1 to 2 s.
        foreach (var hat in Pull<HatVirtual>(PoolingItemTypes.UI_HAT, count, spawnPoint, parent))
            hat.MoveTo(Spread(spawnPoint), target, Chance.Range(0.25f * duration, 0.5f * duration), Chance.Range(0.5f * duration, duration));
    }

    protected override void WhenActive()
    {
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        // Granted gold may still be waiting in the home pipeline when the shop opens, so the
        // counter has to jump to the full balance. A count that is already running is left alone.
        this.Listen(EventTypes.SHOP_FULLSCREEN_OPENED, ShowWholeBalance);
    }

    protected override void EachFrame()
    {
        // The alpha is tested first, which saves the page lookup once the flight is hidden.
        if (homeFlight.Alpha > 0 && IsPageOpen)
            HideHomeFlight();
    }

    /// <summary>
    /// The axes are drawn separately, so the points fill a rectangle: with the default 90, an item
    /// from (500, 300) heads for x 410 to 590 and y 210 to 390.
    /// </summary>
    static Vector2 Spread(Vector2 position, float x = SpreadDistance, float y = SpreadDistance) =>
        position + new Vector2(Chance.Range(-x, x), Chance.Range(-y, y));

    void OnGameStateChanged(GameStateChangedEParams change)
    {
        // Other states leave the parent as it is, so a flight hidden by PLAYING stays hidden until
        // MAIN_MENU.
        if (change.GameState is GameStates.PLAYING or GameStates.MAIN_MENU)
            homepageSpawnParent.SetActive(change.GameState == GameStates.MAIN_MENU);
    }

    List<T> Pull<T>(PoolingItemTypes kind, int count, Vector2 position, SceneObject? parent) where T : ConsumableVirtualBase
    {
        // A count below 1 or a missing pool manager gives an empty list, so the callers' loops do
        // nothing and need no check of their own.
        List<T> items = count > 0 && PoolingManager.Instance is { } pools ? [.. pools.Pull(kind, count).Select(static item => item.Get<T>()!)] : [];
        items.ForEach(item => Attach(item, position, parent));
        return items;
    }

    List<T> Create<T>(Sign? sign, int count, Vector2 position, SceneObject? parent) where T : ConsumableVirtualBase, new()
    {
        // Enumerable.Range throws on a negative count, so -2 is raised to 0 and gives an empty
        // list.
        List<T> items = [.. Enumerable.Range(0, Math.Max(0, count)).Select(_ => AddItem<T>(sign, LargeItemSize))];
        items.ForEach(item => Attach(item, position, parent));
        return items;
    }

    void Attach(ConsumableVirtualBase item, Vector2 position, SceneObject? parent)
    {
        item.Object.SetParent(parent.Exists() ? parent : Object, keepPlace: false);
        item.Object.SetAsLastSibling();
        // Set after the parent, since the change of parent doesn't keep the item's place.
        item.Object.Transform.Position = new Vector3(position, 0);
    }
}
