using System.Collections.Concurrent;
using System.Reflection;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The base of the player's saved records. It lets a save written by an older version load into this one:
/// a field that the old save lacks gets the value of a new record.
/// </summary>
public abstract class BaseData
{
    [KeepOnRestart]
    static readonly ConcurrentDictionary<Type, PublicFields> fieldsOfTypes = new();

    public string[]? CurrentFieldNames;

    /// <summary>The fields this record had when it was last checked; a loaded save brings back those of its version.</summary>
    public string[]? PreviousFieldNames;

    /// <summary>Informational only; never used to resolve a type.</summary>
    public string[]? CurrentFieldTypes;

    /// <summary>Gives fields added since this record was saved their default values, here and in nested records.</summary>
    public void CheckNewFields()
    {
        var current = GetFieldInfos();
        var fields = fieldsOfTypes[GetType()];
        foreach (var field in fields.WithRecords)
            CheckRecordsIn(field.GetValue(this));

        // Nearly every record has the fields of this version.
        if (PreviousFieldNames is { Length: > 0 } names && names != current && !names.AsSpan().SequenceEqual(current))
            AddMissing(fields.All.ExceptBy(names, static field => field.Name));

        PreviousFieldNames = current;
    }

    /// <summary>Notes the record's public fields and their types, and returns the names.</summary>
    public string[] GetFieldInfos()
    {
        // All records of a type share these, so that a save holds them once.
        var fields = fieldsOfTypes.GetOrAdd(GetType(), static type => new(type.GetFields(BindingFlags.Public | BindingFlags.Instance)));
        CurrentFieldTypes = fields.Types;
        return CurrentFieldNames = fields.Names;
    }

    void AddMissing(IEnumerable<FieldInfo> fields)
    {
        BaseData? fresh = null;
        foreach (var field in fields)
        {
            fresh ??= (BaseData)Activator.CreateInstance(GetType())!;
            field.SetValue(this, field.GetValue(fresh));
        }
    }

    static void CheckRecordsIn(object? value)
    {
        IEnumerable<BaseData?> records = value switch
        {
            BaseData record => [record],
            Dictionary<int, LevelValuesVirtual> levels => levels.Values,
            List<Target> targets => targets,
            List<VudoInfo> coins => coins,
            List<SlotVirtual> slots => slots,
            _ => [],
        };

        // Stop at a null entry: validation rejects the save later and names the path.
        foreach (var record in records.TakeWhile(record => record is not null))
            record!.CheckNewFields();
    }

    sealed class PublicFields(FieldInfo[] fields)
    {
        public readonly FieldInfo[] All = fields;

        /// <summary>Those that can hold further records.</summary>
        public readonly FieldInfo[] WithRecords = [.. fields.Where(static field => field.FieldType.IsAssignableTo(typeof(BaseData)) || field.FieldType.IsGenericType)];

        public readonly string[] Names = [.. fields.Select(field => field.Name)];
        public readonly string[] Types = [.. fields.Select(field => field.FieldType.ToString())];
    }
}
