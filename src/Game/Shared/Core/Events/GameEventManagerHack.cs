/*
 * Gives cheats their own enumeration and thereby their own bus, because a raise finds its bus by
 * the enumeration's type; main bus listeners aren't called.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The event bus for developer cheats.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerHack : EventBus<GameEventManagerHack.GameHackEventTypes>
{
    public static GameEventManagerHack? Instance => The<GameEventManagerHack>();

    public enum GameHackEventTypes
    {
        GameHackSpawnLastCoins,
        GameHackSpawnRainbowCoins,
        GameHackSpawnStickedCoins,
        GameHackSpawnIcedCoins,
        GameHackSpawnHiddenCoins,
    }
}
