namespace Quenmarsh.Core.SaveSystem;

/// <summary>A record that lives in a small file of its own, whatever it holds.</summary>
public abstract class SavedObjectBase
{
    /// <summary>Also names the file.</summary>
    public virtual string Name => GetType().Name;

    public abstract void Init();

    public abstract void SaveManual();

    public abstract void SaveAsDefault();

    public abstract void Reset();
}
