using System.Collections;
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The features' built-in tables in <c>assets/data</c>. Each file is parsed once; callers get their own copy.</summary>
public static class BuiltInSetups
{
    [KeepOnRestart]
    static readonly ConcurrentDictionary<string, object> parsed = new();

    public static T Read<T>(string name) where T : class =>
        Clone((T)parsed.GetOrAdd(name, static name => DataFolder.Assets.Read<T>(name, static _ => [])));

    /// <summary>Deep copy of a record of public fields, lists and arrays; much faster than a JSON round trip.</summary>
    public static T Clone<T>(T record) where T : class => (T)CloneValue(record)!;

    static object? CloneValue(object? value)
    {
        if (value is null or string or ValueType)
            return value;

        if (value is IList source)
        {
            var list = (IList)(value is Array array ? array.Clone() : Activator.CreateInstance(value.GetType(), value)!);
            for (var i = 0; i < source.Count; i++)
                list[i] = CloneValue(source[i]);
            return list;
        }

        var copy = RuntimeHelpers.GetUninitializedObject(value.GetType());
        foreach (var field in value.GetType().GetFields().Where(static field => !field.IsStatic))
            field.SetValue(copy, CloneValue(field.GetValue(value)));
        return copy;
    }
}
