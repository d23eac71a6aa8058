using System.Reflection;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The base of the player's saved records. It lets a save written by an older version load into this one:
/// a field that the old save lacks gets the value of a new record.
/// </summary>
public abstract class BaseData
{
    public List<string>? CurrentFieldNames;

    /// <summary>The fields this record had when it was last checked; a loaded save brings back those of its version.</summary>
    public List<string>? PreviousFieldNames;

    /// <summary>The types of the current fields. They are only told, never looked up.</summary>
    public List<string>? CurrentFieldTypes;

    /// <summary>Gives the fields that are new since this record was saved their first values, here and in the records below.</summary>
    public void CheckNewFields()
    {
        GetFieldInfos();
        BaseData? fresh = null;
        foreach (var field in PublicFieldsOf(GetType()))
        {
            CheckRecordsIn(field.GetValue(this));

            if (PreviousFieldNames is { Count: > 0 } && !PreviousFieldNames.Contains(field.Name))
            {
                fresh ??= (BaseData)Activator.CreateInstance(GetType())!;
                field.SetValue(this, field.GetValue(fresh));
            }
        }

        PreviousFieldNames = CurrentFieldNames;
    }

    /// <summary>Notes the record's public fields and their types, and returns the names.</summary>
    public List<string> GetFieldInfos()
    {
        var fields = PublicFieldsOf(GetType());
        CurrentFieldTypes = [.. fields.Select(field => field.FieldType.ToString())];
        return CurrentFieldNames = [.. fields.Select(field => field.Name)];
    }

    static FieldInfo[] PublicFieldsOf(Type record) => record.GetFields(BindingFlags.Public | BindingFlags.Instance);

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

        // A missing entry ends the round: the save is refused for it later, with the place named.
        foreach (var record in records.TakeWhile(record => record is not null))
            record!.CheckNewFields();
    }
}
