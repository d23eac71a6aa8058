/*
 * Holds a list of small saves and initialises or saves them one after another, in the order they
 * were added.
 */
namespace Quenmarsh.Core.SaveSystem;

/// <summary>Reads and writes a scene's small saves together.</summary>
public sealed class SaveLoadManager : Component
{
    readonly List<SavedObjectBase> savedObjects = [];

    protected override void WhenCreated() => InitAll();

    /// <summary>
    /// An exception from one Init ends the loop, so the objects after it stay uninitialised.
    /// AddSavedObject doesn't call Init itself.
    /// </summary>
    public void InitAll() => savedObjects.ForEach(savedObject => savedObject.Init());

    public void SaveAll() => savedObjects.ForEach(savedObject => savedObject.SaveManual());

    public void AddSavedObject(SavedObjectBase savedObject) => savedObjects.Add(savedObject);

    public List<SavedObjectBase> GetSavedObjects() => savedObjects;

    public bool IsContains(string savedObjectName) => savedObjects.Exists(savedObject => savedObject.Name == savedObjectName);
}
