using System.Reflection;

namespace Engine;

/// <summary>What the engine needs to run a game.</summary>
/// <param name="Scenes">In the order of their indexes; the first one starts.</param>
/// <param name="Assemblies">The assemblies whose start hooks run and whose static fields are reset at each start.</param>
public sealed record GameDefinition(string Name, IReadOnlyList<SceneRecipe> Scenes, params IReadOnlyList<Assembly> Assemblies)
{
    /// <summary>Jobs that a window runs on idle cores once the first picture is painted. They must not touch the game's state.</summary>
    public IReadOnlyList<Action> WarmUps { get; init; } = [];
}
