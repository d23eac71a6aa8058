namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a developer or a test changes about the configuration of a run.</summary>
/// <param name="Variant">The test variant to force; null forces nothing.</param>
/// <param name="Behavior">How the local configuration service answers.</param>
public sealed record DeveloperConfig(CloudRemoteController.ForcedVersion? Variant = null, LocalConfigBehavior? Behavior = null)
{
    /// <summary>Null in the normal game.</summary>
    public static DeveloperConfig? Current { get; private set; }

    /// <summary>A copy of the game definition that runs with these options.</summary>
    public GameDefinition ApplyTo(GameDefinition game) =>
        game with { Scenes = [.. game.Scenes.Select(recipe => recipe with { Build = scene => Build(scene, recipe) })] };

    void Build(Scene scene, SceneRecipe recipe)
    {
        Current = this;
        recipe.Build(scene);
    }
}
