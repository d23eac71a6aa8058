/*
 * Turns a dictionary into two parallel arrays for Newtonsoft.Json and back. The JsonObject
 * attribute makes the serializer write members instead of dictionary entries, so the arrays are
 * what carries the content. The serialization callbacks at the end fill the arrays before writing,
 * drop them after writing and rebuild the entries after reading, with subclasses converting each
 * value.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Quenmarsh.Core.Base.Common;

/// <summary>A dictionary serialized as an array of keys and an array of values. The arrays exist only during serialization.</summary>
[JsonObject]
public abstract class SerializableDictionaryBase<TKey, TValue, TValueStorage> : Dictionary<TKey, TValue> where TKey : notnull
{
    public TKey[]? mKeys;
    public TValueStorage[]? mValues;

    protected SerializableDictionaryBase()
    {
    }

    protected SerializableDictionaryBase(IDictionary<TKey, TValue> dictionary) : base(dictionary.Count) => Add(dictionary);

    public void CopyFrom(IDictionary<TKey, TValue> dictionary)
    {
        Clear();
        Add(dictionary);
    }

    public void OnBeforeSerialize()
    {
        // Keys and Values enumerate in the same order while the dictionary is unchanged, so equal
        // indexes belong together.
        mKeys = [.. Keys];
        mValues = new TValueStorage[Count];
        var index = 0;
        foreach (var value in Values)
            SetValue(mValues, index++, value);
    }

    /// <summary>Rebuilds the dictionary from the arrays; arrays of different lengths are ignored.</summary>
    public void OnAfterDeserialize()
    {
        if (mKeys is null || mValues is null || mKeys.Length != mValues.Length)
            return;

        // Entries already present are replaced, not merged. The indexer lets the last of several
        // equal keys win, where Dictionary.Add would throw.
        Clear();
        for (var index = 0; index < mKeys.Length; index++)
            this[mKeys[index]] = GetValue(mValues, index);

        ClearArrays();
    }

    protected abstract void SetValue(TValueStorage[] storage, int index, TValue value);

    protected abstract TValue GetValue(TValueStorage[] storage, int index);

    void Add(IDictionary<TKey, TValue> dictionary)
    {
        foreach (var (key, value) in dictionary)
            this[key] = value;
    }

    void ClearArrays() => (mKeys, mValues) = (null, null);

    [OnSerializing]
    void BeforeWriting(StreamingContext context) => OnBeforeSerialize();

    [OnSerialized]
    void AfterWriting(StreamingContext context) => ClearArrays();

    [OnDeserialized]
    void AfterReading(StreamingContext context) => OnAfterDeserialize();
}
