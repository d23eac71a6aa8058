using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The features' built-in tables in <c>assets/data</c>. Each file is parsed once; callers get their own copy.</summary>
public static class BuiltInSetups
{
    [KeepOnRestart]
    static readonly ConcurrentDictionary<string, object> parsed = new();

    [KeepOnRestart]
    static readonly ConcurrentDictionary<Type, FieldInfo[]> fields = new();

    public static T Read<T>(string name) where T : class =>
        Clone((T)parsed.GetOrAdd(name, static name => DataFolder.Assets.Read<T>(name, static _ => [])));

    /// <summary>Deep copy of a record of public fields, lists and arrays; much faster than a JSON round trip.</summary>
    public static T Clone<T>(T record) where T : class => (T)CloneValue(record)!;

    static object? CloneValue(object? value)
    {
        if (value is null or string or ValueType)
            return value;

        if (value is Array source)
        {
            var array = (Array)source.Clone();
            for (var i = 0; i < array.Length; i++)
                array.SetValue(CloneValue(source.GetValue(i)), i);
            return array;
        }

        if (value is IList entries)
        {
            var list = (IList)Activator.CreateInstance(value.GetType())!;
            foreach (var entry in entries)
                list.Add(CloneValue(entry));
            return list;
        }

        var copy = RuntimeHelpers.GetUninitializedObject(value.GetType());
        foreach (var field in fields.GetOrAdd(value.GetType(), static type => type.GetFields(BindingFlags.Instance | BindingFlags.Public)))
            field.SetValue(copy, CloneValue(field.GetValue(value)));
        return copy;
    }
}
