/*
 * Works out by reflection how a class, list, one-dimensional array or dictionary is stored, and
 * throws for types it can't handle. The constructor picks the kind: a record gets its fields, a
 * collection the description of its elements and, for a map, its keys. StoredField then reads and
 * sets one field of a given object.
 */
using System.Reflection;

namespace Engine;

/// <summary>How one type of record or collection is stored.</summary>
sealed class StoredType
{
    const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    readonly ConstructorInvoker? createList;

    public StoredType(Type type)
    {
        Type = type;
        var open = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
        if (type.IsSZArray)
            (Kind, Element) = (StoredKind.Array, new StoredValue(type.GetElementType()!));
        else if (open == typeof(List<>))
            (Kind, Element, createList) = (StoredKind.List, new StoredValue(type.GenericTypeArguments[0]), ConstructorInvoker.Create(type.GetConstructor([typeof(int)])!));
        else if (open == typeof(Dictionary<,>))
            (Kind, Key, Element) = (StoredKind.Map, new StoredValue(type.GenericTypeArguments[0]), new StoredValue(type.GenericTypeArguments[1]));
        else if (type.IsClass && open is null && !type.IsAssignableTo(typeof(Delegate)) && type.Assembly != typeof(object).Assembly)
            Fields = FieldsOf(type);
        else
            throw new ArgumentException($"{type} can't be stored in a record.");
    }

    public Type Type { get; }

    public string Name => Type.FullName!;

    public StoredKind Kind { get; }

    public StoredField[] Fields { get; } = [];

    /// <param name="place">Where the field probably is.</param>
    public StoredField? Field(string name, int place) =>
        place < Fields.Length && Fields[place].Name == name ? Fields[place] : Array.Find(Fields, field => field.Name == name);

    /// <summary>
    /// Set for maps only. Elsewhere it is a default value, whose Type is null.
    /// </summary>
    public StoredValue Key { get; }

    public StoredValue Element { get; }

    /// <summary>An empty list with room for that many elements. Only for lists.</summary>
    public object CreateList(int capacity) => createList!.Invoke(capacity);

    /// <summary>The types that a value of this type holds.</summary>
    public IEnumerable<Type> PartTypes => Kind switch
    {
        StoredKind.Record => Fields.Select(part => part.Value.Type),
        StoredKind.Map => [Key.Type, Element.Type],
        _ => [Element.Type],
    };

    static StoredField[] FieldsOf(Type type)
    {
        var fields = new List<StoredField>();
        // Reflection on a derived class leaves out the private fields of its bases, so each level
        // is asked for its own. Inserting at the front puts the fields of the base class first.
        for (var level = type; level != typeof(object); level = level.BaseType!)
            fields.InsertRange(0, level.GetFields(OwnFields).Where(field => !field.IsDefined(typeof(NonSerializedAttribute))).Select(field => new StoredField(field)));

        return [.. fields];
    }
}

/// <summary>
/// Record has to stay 0, because the constructor leaves Kind unset for records. The values go into
/// the type table as bytes, so changing their order changes the meaning of written data.
/// </summary>
enum StoredKind : byte { Record, List, Array, Map }

sealed class StoredField(FieldInfo info)
{
    public string Name { get; } = info.Name;

    public StoredValue Value { get; } = new(info.FieldType);

    /// <summary>
    /// A value type comes back boxed, and an empty Nullable as null, which is what
    /// RecordWriter.WriteValue tests for.
    /// </summary>
    public object? Get(object record) => info.GetValue(record);

    public void Set(object record, object? value) => info.SetValue(record, value);
}
