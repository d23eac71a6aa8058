namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The base of the player's saved records. It lets a save written by an older version load into this one:
/// a field that the old save lacks gets the value of a new record.
/// </summary>
public abstract class BaseData
{
    public List<string>? CurrentFieldNames;
    public List<string>? PreviousFieldNames;
    public List<string>? CurrentFieldTypes;
}
