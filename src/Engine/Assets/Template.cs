namespace Engine;

/// <summary>An object that can be built any number of times, known by a name so that data can ask for it.</summary>
public sealed class Template(string name, Type component)
{
    public string Name { get; } = name;

    public SceneObject Create(SceneObject? parent = null) =>
        SceneObject.Create(Path.GetFileName(Name), parent, created => created.Add(component));
}

/// <summary>
/// Gives the object that a component builds a name, beside its class:
/// <c>[assembly: Template("backgrounds/castle", typeof(CastleBackground))]</c>
/// </summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
public sealed class TemplateAttribute(string name, Type component) : Attribute
{
    public string Name { get; } = name;

    public Type Component { get; } = component;
}
