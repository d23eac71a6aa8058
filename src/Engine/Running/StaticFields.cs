using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A new start in the same process must be like a new process, but C# runs a class's initialisers only once.
/// So the first value of every changeable static field is kept and put back.
/// </summary>
public static class StaticFields
{
    const BindingFlags AllStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    const BindingFlags AllOwn = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    [KeepOnRestart]
    static readonly Dictionary<Assembly, List<(FieldInfo Field, object? First)>> remembered = [];

    /// <summary>Keeps the present values of an assembly as its first ones, unless they are known.</summary>
    public static void Remember(Assembly assembly)
    {
        if (!remembered.ContainsKey(assembly))
            remembered[assembly] = [.. Changeable(assembly).Select(field => (field, field.GetValue(null)))];
    }

    /// <summary>Puts every changeable static field of the known assemblies back to its first value.</summary>
    public static void RestoreDefaults()
    {
        foreach (var (field, first) in remembered.Values.SelectMany(fields => fields))
            field.SetValue(null, first);
    }

    /// <summary>
    /// Fields that can't begin anew: a changeable one must begin with a number, a text or nothing, collections are made in a
    /// start hook, and generic classes hold none.
    /// </summary>
    /// <param name="isPutBack">False for an assembly whose fields nobody puts back: it may have no changeable ones.</param>
    public static IEnumerable<string> Offenders(Assembly assembly, bool isPutBack)
    {
        Remember(assembly);
        var firsts = remembered[assembly].ToDictionary(known => known.Field, known => known.First);
        foreach (var field in WrittenTypes(assembly).SelectMany(type => type.GetFields(AllStatic)).Where(IsOfEachRun))
        {
            var type = field.DeclaringType!;
            if (FaultOf(field, type, firsts, isPutBack) is { } fault)
                yield return $"{type.FullName}.{field.Name}: {fault}";
        }
    }

    static string? FaultOf(FieldInfo field, Type type, Dictionary<FieldInfo, object?> firsts, bool isPutBack)
    {
        if (type.ContainsGenericParameters)
            return field.IsInitOnly && !IsChangeable(field.FieldType) ? null : "a generic class holds no static state";

        if (field.IsInitOnly)
            return IsChangeable(field.GetValue(null)?.GetType()) ? "can be changed inside; make it in a start hook" : null;

        if (firsts[field] is not (null or string or ValueType))
            return "begins with an object; make it in a start hook";

        return isPutBack ? null : "nobody puts it back; name its assembly in the game's definition";
    }

    static IEnumerable<FieldInfo> Changeable(Assembly assembly) =>
        from type in WrittenTypes(assembly)
        where !type.ContainsGenericParameters
        from field in type.GetFields(AllStatic)
        where !field.IsInitOnly && IsOfEachRun(field)
        select field;

    static IEnumerable<Type> WrittenTypes(Assembly assembly) =>
        assembly.GetTypes().Where(type => !type.Name.Contains('<') && !type.IsDefined(typeof(CompilerGeneratedAttribute)));

    static bool IsOfEachRun(FieldInfo field) =>
        !field.IsLiteral && !field.Name.StartsWith("<>", StringComparison.Ordinal)
        && !field.IsDefined(typeof(KeepOnRestartAttribute)) && !field.IsDefined(typeof(ThreadStaticAttribute));

    /// <summary>Tables written as arrays count as constant; nobody writes to those.</summary>
    static bool IsChangeable(Type? type)
    {
        if (type is null || type.IsValueType || type.IsArray || type.IsAssignableTo(typeof(Delegate)))
            return false;

        if (type.IsAssignableTo(typeof(IEnumerable)) && type != typeof(string))
            return type.Namespace is not ("System.Collections.Frozen" or "System.Collections.Immutable");

        return IsOurs(type) && (type.GetFields(AllOwn).Any(field => !field.IsInitOnly && !IsParameter(field)) || IsChangeable(type.BaseType));
    }

    /// <summary>A parameter of the class itself; nobody changes those either.</summary>
    static bool IsParameter(FieldInfo field) => field.Name.StartsWith('<') && field.Name.EndsWith(">P", StringComparison.Ordinal);

    static bool IsOurs(Type type) =>
        type.Assembly == typeof(StaticFields).Assembly || type.Assembly.GetReferencedAssemblies().Any(name => name.Name == typeof(StaticFields).Assembly.GetName().Name);
}

/// <summary>
/// Marks a static field that stays as it is when the game starts again in the same process: a store of things that are the same
/// in every run.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KeepOnRestartAttribute : Attribute;
