using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A new start in the same process must be like a new process, but C# runs a class's initialisers only once.
/// So the first value of every changeable static field is kept and put back.
/// </summary>
public static class StaticFields
{
    static readonly Dictionary<Assembly, List<(FieldInfo Field, object? First)>> remembered = [];

    /// <summary>Puts every changeable static field of the assembly back to its first value.</summary>
    public static void Restore(Assembly assembly)
    {
        if (remembered.TryGetValue(assembly, out var fields))
        {
            foreach (var (field, first) in fields)
                field.SetValue(null, first);

            return;
        }

        remembered[assembly] = [.. Changeable(assembly).Select(field => (field, field.GetValue(null)))];
    }

    /// <summary>
    /// Fields that can't begin anew: a changeable one must begin with a number, a text or nothing, collections are made in a
    /// start hook, and generic classes hold none.
    /// </summary>
    public static IEnumerable<string> Offenders(Assembly assembly)
    {
        foreach (var type in WrittenTypes(assembly))
        {
            foreach (var field in type.GetFields(AllStatic).Where(field => !field.IsLiteral && !IsGenerated(field)))
            {
                var name = $"{type.FullName}.{field.Name}";
                if (type.ContainsGenericParameters)
                {
                    if (!field.IsInitOnly || IsChangeableCollection(field.FieldType))
                        yield return $"{name}: a generic class holds no static state";
                }
                else if (field.IsInitOnly)
                {
                    if (IsChangeableCollection(field.FieldType))
                        yield return $"{name}: a changeable collection; make it in a start hook";
                }
                else if (field.GetValue(null) is { } first && first is not (string or ValueType))
                {
                    yield return $"{name}: begins with an object; make it in a start hook";
                }
            }
        }
    }

    const BindingFlags AllStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static IEnumerable<FieldInfo> Changeable(Assembly assembly) =>
        from type in WrittenTypes(assembly)
        where !type.ContainsGenericParameters
        from field in type.GetFields(AllStatic)
        where !field.IsLiteral && !field.IsInitOnly && !IsGenerated(field)
        select field;

    static IEnumerable<Type> WrittenTypes(Assembly assembly) =>
        assembly.GetTypes().Where(type => !type.Name.Contains('<') && type.GetCustomAttribute<CompilerGeneratedAttribute>() is null);

    static bool IsGenerated(FieldInfo field) =>
        field.Name.StartsWith("<>", StringComparison.Ordinal) || field.GetCustomAttribute<ThreadStaticAttribute>() is not null;

    static bool IsChangeableCollection(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() is var open
        && (open == typeof(List<>) || open == typeof(Dictionary<,>) || open == typeof(HashSet<>)
            || open == typeof(Queue<>) || open == typeof(Stack<>));
}
