using System.Reflection;

namespace Engine;

/// <summary>What the layer must know of a game to run it.</summary>
/// <param name="Scenes">In the order of their indexes; the first one starts.</param>
/// <param name="Assemblies">Whose start hooks run and whose static fields begin anew with each start.</param>
public sealed record GameDefinition(string Name, IReadOnlyList<SceneRecipe> Scenes, params IReadOnlyList<Assembly> Assemblies);
