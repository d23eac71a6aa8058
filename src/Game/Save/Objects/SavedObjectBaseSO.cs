using Newtonsoft.Json;
using Quenmarsh.Core.Base.Extensions;

namespace Quenmarsh.Core.SaveSystem;

/// <summary>The base of a feature's small save: its default values, and the record as it was last saved.</summary>
public abstract class SavedObjectBaseSO<T> : SavedObjectBase where T : class, new()
{
    SavedObject<T>? savedObject;

    /// <summary>The live record, from <see cref="Init"/> until <see cref="Reset"/>.</summary>
    public T SavedData => savedObject!.data!;

    /// <summary>What a new player begins with.</summary>
    protected T DefaultValues { get; } = new();

    /// <summary>
    /// Reads the record. If the file is damaged, gone or held by another program, its copy is used; without one, the defaults. A damaged file
    /// is kept aside. If the disk refuses to write the record, it stays in memory until the next save.
    /// </summary>
    /// <exception cref="IOException">The disk refuses to read the file, and there is no copy.</exception>
    public override void Init()
    {
        Exception? refusal = null;
        try
        {
            savedObject = new SavedObject<T>(Name);
            if (savedObject.IsLoaded && TryLoadSavedData())
                return;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            (savedObject, refusal) = (SavedObject<T>.OnPath(SavedObject<T>.PathOf(Name)), error);
        }

        var isRestored = savedObject.TryLoadCopy() && TryLoadSavedData();
        if (refusal is not null && !isRestored)
            throw new IOException($"{Name} can't be read now.", refusal);

        if (refusal is null && File.Exists(savedObject.FilePath))
            Files.TrySetAside(savedObject.FilePath);

        try
        {
            if (isRestored)
                SaveManual();
            else
                SaveAsDefault();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[SavedObject] {Name} could not be written: {error.Message}");
        }
    }

    public bool TryLoadSavedData()
    {
        try
        {
            savedObject!.LoadData();
            return savedObject.data is { } data && Accept(data);
        }
        catch (JsonException error)
        {
            Log.Warning($"[SavedObject] {Name} could not be parsed ({error.Message}); defaults will apply.");
            return false;
        }
    }

    public override void SaveManual() => savedObject!.SaveWithCopy();

    public override void SaveAsDefault()
    {
        savedObject!.data = DefaultValues.DeepCopy();
        savedObject.SaveWithCopy();
    }

    public override void Reset()
    {
        savedObject?.Delete();
        savedObject = null;
    }

    public void CheckDefaultMismatch()
    {
        if (savedObject is { IsLoaded: true } && !savedObject.data.DeepEquals(DefaultValues))
            Log.Warning($"⚠ Default values of {Name} have changed, but saved data exists!");
    }

    /// <summary>Checks a record that was read, and may complete it. False treats the file as damaged.</summary>
    protected virtual bool Accept(T data) => true;
}
