using System.Reflection;

namespace Engine;

/// <summary>Cached reflection data of a component class: its execution order and which frame callbacks it overrides.</summary>
sealed class ComponentKind
{
    [KeepOnRestart]
    static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, ComponentKind> kinds = new();

    public readonly int Order;
    public readonly SingleAttribute? Single;
    public readonly bool HasFrame;
    public readonly bool HasLateFrame;
    public readonly bool HasStep;
    public readonly bool IsScenery;

    /// <summary>The class, its bases below <see cref="Component"/> and its interfaces: all under which it can be looked up.</summary>
    public readonly Type[] FoundAs;

    ComponentKind(Type type)
    {
        Order = type.GetCustomAttribute<OrderAttribute>(inherit: true)?.Order ?? 0;
        Single = type.GetCustomAttribute<SingleAttribute>(inherit: true);
        HasFrame = Overrides(type, "EachFrame");
        HasLateFrame = Overrides(type, "LateInFrame");
        HasStep = Overrides(type, "EachStep");
        IsScenery = type.IsDefined(typeof(SceneryAttribute), inherit: true);

        var found = new List<Type>();
        for (var current = type; current != typeof(Component) && current is not null; current = current.BaseType)
            found.Add(current);

        found.AddRange(type.GetInterfaces());
        FoundAs = [.. found];
    }

    public static ComponentKind Of(Type type) => kinds.GetOrAdd(type, static type => new ComponentKind(type));

    static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
}
