using System.Collections;
using System.Collections.Concurrent;
using System.Numerics;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>
/// The types that JSON can hold in the published game. Native code can't make new generic types and knows only the members that
/// <c>Publish.Roots.xml</c> keeps; every build refuses the other types, so that the tests meet them before a player does.
/// </summary>
public static class JsonShapes
{
    [KeepOnRestart]
    static readonly ConcurrentDictionary<Type, bool> accepted = new();

    /// <summary>Checks the type and all that it can hold, also in fields that are empty now.</summary>
    /// <exception cref="NotSupportedException">Not a <see cref="JsonException"/>, which callers take for damaged data.</exception>
    internal static void Require(Type type)
    {
        var seen = new HashSet<Type>();
        Require(type, type.Name, seen);
        foreach (var part in seen)
            accepted[part] = true;
    }

    /// <summary>False for the objects of libraries, such as tuples and colours, which native code writes as <c>{}</c>.</summary>
    public static bool KeepsMembers(Type type) =>
        type.Namespace?.Split('.')[0] is not (nameof(System) or nameof(SkiaSharp))
        || type == typeof(object) || type == typeof(Vector2) || type == typeof(Vector3);

    static void Require(Type type, string place, HashSet<Type> seen)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (IsPlain(type) || accepted.ContainsKey(type) || !seen.Add(type))
            return;

        if (ElementsOf(type) is { } elements)
        {
            foreach (var element in elements)
                Require(element, place, seen);
        }
        else if (KeepsMembers(type) && IsRecord(type))
        {
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public).Where(IsWritten))
                Require(field.FieldType, $"{type.Name}.{field.Name}", seen);
        }
        else
        {
            throw new NotSupportedException($"{place}: the published game can't keep a {type} in JSON. Use a List, a Dictionary or a class.");
        }
    }

    static bool IsPlain(Type type) =>
        Type.GetTypeCode(type) != TypeCode.Object || type.IsAssignableTo(typeof(JToken))
        || type == typeof(byte[]) || type == typeof(TimeSpan) || type == typeof(DateTimeOffset) || type == typeof(Guid);

    /// <summary>Null unless it is a supported collection. An array is read through a list of its elements, whose code must exist.</summary>
    static Type[]? ElementsOf(Type type)
    {
        if (type.IsSZArray && type.GetElementType() is { } element && (!element.IsValueType || element == typeof(int) || element == typeof(float)))
            return [element];

        var open = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
        return open == typeof(List<>) || open == typeof(Dictionary<,>) ? type.GenericTypeArguments : null;
    }

    static bool IsRecord(Type type) => !type.IsAssignableTo(typeof(IEnumerable)) || type.IsDefined(typeof(JsonObjectAttribute));

    static bool IsWritten(FieldInfo field) => !field.IsDefined(typeof(NonSerializedAttribute)) && !field.IsDefined(typeof(JsonIgnoreAttribute));
}
