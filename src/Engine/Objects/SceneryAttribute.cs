namespace Engine;

/// <summary>
/// For a component whose <c>EachFrame</c> only moves decoration, such as clouds. While nobody plays, the window shows such motion in
/// fewer pictures a second, as it does with endless tweens and endless particle effects.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SceneryAttribute : Attribute;
