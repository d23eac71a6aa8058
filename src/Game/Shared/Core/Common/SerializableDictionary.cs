/*
 * Supplies the conversion between a dictionary value and its array slot, which the base class
 * calls while it fills or reads its arrays. The two-parameter class stores the value as it is. The
 * three-parameter class puts each value in an object derived from Storage, so that the array's
 * element type is a plain class even when the value is a list.
 */
namespace Quenmarsh.Core.Base.Common;

/// <summary>A serializable dictionary whose values are stored directly.</summary>
public class SerializableDictionary<TKey, TValue> : SerializableDictionaryBase<TKey, TValue, TValue> where TKey : notnull
{
    public SerializableDictionary()
    {
    }

    public SerializableDictionary(IDictionary<TKey, TValue> dictionary) : base(dictionary)
    {
    }

    protected override void SetValue(TValue[] storage, int index, TValue value) => storage[index] = value;

    protected override TValue GetValue(TValue[] storage, int index) => storage[index];
}

/// <summary>A serializable dictionary for values such as lists, which are each stored in a wrapper record.</summary>
public class SerializableDictionary<TKey, TValue, TValueStorage> : SerializableDictionaryBase<TKey, TValue, TValueStorage>
    where TKey : notnull
    where TValueStorage : SerializableDictionary.Storage<TValue>, new()
{
    public SerializableDictionary()
    {
    }

    public SerializableDictionary(IDictionary<TKey, TValue> dictionary) : base(dictionary)
    {
    }

    protected override void SetValue(TValueStorage[] storage, int index, TValue value) => storage[index] = new TValueStorage { data = value };

    protected override TValue GetValue(TValueStorage[] storage, int index) => storage[index].data;
}

public static class SerializableDictionary
{
    public class Storage<T>
    {
        /// <summary>
        /// The field name appears in the serialized text, so renaming it makes values saved earlier
        /// unreadable.
        /// </summary>
        public T data = default!;
    }
}
