/*
 * Prepares what the flights need before any item can fly. BuildLook makes the parent of the home
 * page's gold and the fallback landing point, while RegisterPools hands the pool manager one
 * factory per kind of item. Most factories go through AddItem, which creates the item below the
 * controller; Attach moves it to its real parent later.
 */
using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

partial class MoneyVirtualController
{
    const float GoldSize = 64;
    const float ItemSize = 84;
    const float LargeItemSize = 116;
    const int LargeBatch = 12;
    const int SmallBatch = 4;

    /// <summary>Holds the home page's gold flight, which must not show over a level.</summary>
    SceneObject homepageSpawnParent;

    /// <summary>
    /// Its alpha hides the home flight without deactivating the items. PlayHomeFlight sets it back
    /// to 1.
    /// </summary>
    Group homeFlight;

    /// <summary>Where items land when no counter is in view.</summary>
    SceneObject fallbackPoint;

    /// <summary>
    /// The type made for a kind must be the type that Pull is called with for that kind, because
    /// Pull takes the component from the item without a null check.
    /// </summary>
    public void RegisterPools(PoolingManager pools) => pools
        .With(PoolingItemTypes.UI_VUDO, LargeBatch, () => AddItem<MoneyVirtual>(Icon.Coin, GoldSize))
        .With(PoolingItemTypes.UI_HEART, SmallBatch, () => AddItem<HeartVirtual>(Icon.Heart, ItemSize))
        .With(PoolingItemTypes.UI_BADGE, LargeBatch, () => AddItem<BadgeVirtual>(Icon.Star, GoldSize))
        .With(PoolingItemTypes.UI_HAT, SmallBatch, () => AddItem<HatVirtual>(Icon.TopHat, ItemSize))
        .With(PoolingItemTypes.UI_SHIELD, SmallBatch, () => AddItem<ShieldVirtual>(Icon.Shield, ItemSize))
        .With(PoolingItemTypes.UI_MERGECOMBO_ITEM, SmallBatch, () => AddItem<MergeComboVirtual>(new Sign(static (length, _) => new BoltArt(length)), ItemSize))
        .With(PoolingItemTypes.VUDO_TEXT, 1, () => AddItem<MoneyTextVirtual>(null, LargeItemSize))
        .With(PoolingItemTypes.VUDO_PARTICLE, SmallBatch, () => Object.AddChild(nameof(VudoParticle)).Add<VudoParticle>());

    protected override void BuildLook()
    {
        homepageSpawnParent = Object.AddChild("Home page flights");
        homeFlight = homepageSpawnParent.Add<Group>();
        fallbackPoint = Object.AddChild("Fallback landing point").CentredAt(Screen.Width / 2, 70);
    }

    T AddItem<T>(Sign? sign, float size) where T : ConsumableVirtualBase, new() =>
        Object.AddChild(typeof(T).Name).Add<T>(item => (item.Sign, item.Size) = (sign, size));
}
