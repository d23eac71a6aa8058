namespace Engine;

/// <summary>A named object that can be instantiated any number of times, so that data files can refer to it.</summary>
public sealed class Template(string name, Type component)
{
    public string Name { get; } = name;

    public SceneObject Create(SceneObject? parent = null) =>
        SceneObject.Create(Path.GetFileName(Name), parent, created => created.Add(component));
}

/// <summary>
/// Registers a component as a template, next to its class:
/// <c>[assembly: Template("backgrounds/castle", typeof(CastleBackground))]</c>
/// </summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
public sealed class TemplateAttribute(string name, Type component) : Attribute
{
    public string Name { get; } = name;

    public Type Component { get; } = component;
}
