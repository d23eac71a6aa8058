/*
 * Starts a game through Stage with a SaveLoadController in its scene, lets the test add more, then
 * sets the level data and configuration before it completes the startup preparation.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

/// <summary>A running game of a new player, with whatever a test puts into its scene.</summary>
public sealed class PlayingPlayer : IDisposable
{
    readonly HeadlessGame game;

    public PlayingPlayer(Action<Scene>? scene = null)
    {
        game = Stage.Play(built =>
        {
            built.Add<SaveLoadController>();
            scene?.Invoke(built);
        });
        GlobalVariables.CurrentLevelData = Level;
        GlobalVariables.RemoteConfigRecord = Config;
        SaveLoadController.Instance!.CompleteStartupPreparation();
    }

    public GameData Save => GlobalVariables.GameData;

    public PlayerData Player => Save.Player;

    public LevelValuesVirtual Level { get; } = new();

    /// <summary>
    /// Handed to the game in the constructor, so a test adjusts this object instead of assigning
    /// another.
    /// </summary>
    public RemoteConfigData Config { get; } = new();

    public void Dispose() => game.Dispose();
}
