using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Makes a restart in the same process behave like a new process: the initial value of every mutable static field is recorded and
/// restored.
/// </summary>
public static class StaticFields
{
    const BindingFlags AllStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    const BindingFlags AllOwn = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    [KeepOnRestart]
    static readonly Dictionary<Assembly, List<(FieldInfo Field, object? First)>> initialValues = [];

    /// <summary>Records an assembly's current values as its initial ones, the first time it is called.</summary>
    public static void Remember(Assembly assembly)
    {
        if (!initialValues.ContainsKey(assembly))
            initialValues[assembly] = [.. MutableFields(assembly).Select(field => (field, field.GetValue(null)))];
    }

    /// <summary>Restores every mutable static field of the recorded assemblies.</summary>
    public static void RestoreDefaults()
    {
        foreach (var (field, first) in initialValues.Values.SelectMany(fields => fields))
            field.SetValue(null, first);
    }

    /// <summary>
    /// Lists the fields that can't be reset. A mutable one must start as a number, a string or null; collections belong in a start
    /// hook; generic classes hold no static state.
    /// </summary>
    /// <param name="isReset">False for an assembly that isn't reset and so may have no mutable fields.</param>
    public static IEnumerable<string> Offenders(Assembly assembly, bool isReset)
    {
        Remember(assembly);
        var initial = initialValues[assembly].ToDictionary(known => known.Field, known => known.First);
        foreach (var field in WrittenTypes(assembly).SelectMany(type => type.GetFields(AllStatic)).Where(IsPerRun))
        {
            var type = field.DeclaringType!;
            if (FindProblem(field, type, initial, isReset) is { } fault)
                yield return $"{type.FullName}.{field.Name}: {fault}";
        }
    }

    static string? FindProblem(FieldInfo field, Type type, Dictionary<FieldInfo, object?> initial, bool isReset)
    {
        if (type.ContainsGenericParameters)
            return field.IsInitOnly && !IsMutable(field.FieldType) ? null : "a generic class holds no static state";

        if (field.IsInitOnly)
            return IsMutable(field.GetValue(null)?.GetType()) ? "can be changed inside; make it in a start hook" : null;

        if (initial[field] is not (null or string or ValueType))
            return "begins with an object; make it in a start hook";

        return isReset ? null : "is never reset; name its assembly in the game's definition";
    }

    static IEnumerable<FieldInfo> MutableFields(Assembly assembly) =>
        from type in WrittenTypes(assembly)
        where !type.ContainsGenericParameters
        from field in type.GetFields(AllStatic)
        where !field.IsInitOnly && IsPerRun(field)
        select field;

    static IEnumerable<Type> WrittenTypes(Assembly assembly) =>
        assembly.GetTypes().Where(type => !type.Name.Contains('<') && !type.IsDefined(typeof(CompilerGeneratedAttribute)));

    static bool IsPerRun(FieldInfo field) =>
        !field.IsLiteral && !field.Name.StartsWith("<>", StringComparison.Ordinal)
        && !field.IsDefined(typeof(KeepOnRestartAttribute)) && !field.IsDefined(typeof(ThreadStaticAttribute));

    /// <summary>Arrays count as constant tables.</summary>
    static bool IsMutable(Type? type)
    {
        if (type is null || type.IsValueType || type.IsArray || type.IsAssignableTo(typeof(Delegate)))
            return false;

        if (type.IsAssignableTo(typeof(IEnumerable)) && type != typeof(string))
            return type.Namespace is not ("System.Collections.Frozen" or "System.Collections.Immutable");

        return IsOurs(type) && (type.GetFields(AllOwn).Any(field => !field.IsInitOnly && !IsParameter(field)) || IsMutable(type.BaseType));
    }

    /// <summary>A captured primary constructor parameter, which counts as constant.</summary>
    static bool IsParameter(FieldInfo field) => field.Name.StartsWith('<') && field.Name.EndsWith(">P", StringComparison.Ordinal);

    static bool IsOurs(Type type) =>
        type.Assembly == typeof(StaticFields).Assembly || type.Assembly.GetReferencedAssemblies().Any(name => name.Name == typeof(StaticFields).Assembly.GetName().Name);
}

/// <summary>Marks a static field that is kept when the game restarts in the same process, such as a cache.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KeepOnRestartAttribute : Attribute;
