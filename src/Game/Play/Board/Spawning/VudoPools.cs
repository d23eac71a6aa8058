/*
 * Supplies the coin objects that SpawnManager places. WithVudos registers pools with Create as
 * their factory, and Take either pulls from a pool or calls Create itself, so both ways give a
 * SceneObject that carries a VudoBase component.
 */
using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Creates coins of each kind and registers their pools.</summary>
public static class VudoPools
{
    const int PlainCoins = 25;
    const int SpecialCoins = 5;

    public static PoolingManager WithVudos(this PoolingManager pools) => pools
        .With(PoolingItemTypes.IN_GAME_VUDO, PlainCoins, Create<VudoIngame>)
        .With(PoolingItemTypes.OFFER_VUDO, SpecialCoins, Create<VudoOfferTransparent>)
        .With(PoolingItemTypes.HIDDEN_VUDO, SpecialCoins, Create<VudoHidden>)
        .With(PoolingItemTypes.RAINBOW_VUDO, SpecialCoins, Create<VudoRainbow>)
        .With(PoolingItemTypes.ICED_VUDO, SpecialCoins, Create<VudoIced>)
        .With(PoolingItemTypes.STICKED_VUDO, SpecialCoins, Create<VudoSticked>);

    /// <summary>A coin out of its pool, or a new one if its kind has none.</summary>
    public static VudoBase Take(VudoUsageType type)
    {
        // Bombs, locks and keys are built new on each call. Other kinds need both a pool id from
        // PoolOf and a live PoolingManager; without either the call throws, and nothing is built
        // instead.
        var made = type switch
        {
            VudoUsageType.BombedVudo => Create<VudoBombed>(),
            VudoUsageType.LockedVudo => Create<VudoLocked>(),
            VudoUsageType.KeyVudo => Create<VudoKey>(),
            _ when VudoBase.PoolOf(type) is { } pool && PoolingManager.Instance is { } pools => pools.Pull(pool, 1)[0],
            _ => throw new InvalidOperationException($"No coin of the kind {type} can be made"),
        };
        return made.Get<VudoBase>()!;
    }

    static SceneObject Create<T>() where T : VudoBase, new()
    {
        var coin = new SceneObject("Coin");
        coin.Add<T>();
        return coin;
    }
}
