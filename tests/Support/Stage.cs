using Quenmarsh.Vellacor;

namespace Game.Tests;

/// <summary>Starts headless games for tests.</summary>
public static class Stage
{
    /// <summary>A scene with nothing in it but what the test adds.</summary>
    public static HeadlessGame Play(Action<Scene>? build = null, HeadlessHost? host = null) =>
        new(new GameDefinition("Test", [new SceneRecipe("Only", build ?? (static _ => { }))]), host);

    /// <summary>The level scene, without the splash screen.</summary>
    public static HeadlessGame PlayLevel(HeadlessHost? host = null) => PlayLevel(new PreparedSave(), host);

    /// <inheritdoc cref="PlayLevel(HeadlessHost?)"/>
    public static HeadlessGame PlayLevel(PreparedSave save, HeadlessHost? host = null) =>
        save.Start(VellacorGame.Definition with { Scenes = [new SceneRecipe("Level", LevelScene.Build)] }, host);

    /// <summary>The whole game from its first scene on.</summary>
    public static HeadlessGame PlayGame(PreparedSave? save = null, HeadlessHost? host = null) =>
        (save ?? new PreparedSave()).Start(VellacorGame.Definition, host);
}
