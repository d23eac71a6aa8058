namespace Engine;

/// <summary>
/// Loads assets by name without extension: <c>Assets.Load&lt;Prices&gt;("shop/prices")</c>. An <see cref="Art"/> is a picture in
/// <c>assets/art</c>; a string is a text file and any other class a JSON table, both in <c>assets/data</c>. Assets are loaded once and
/// shared, so changes in memory last until the program ends.
/// </summary>
public static class Assets
{
    static AssetCache Cache => Runtime.Current.Part<AssetCache>();

    /// <summary>A missing picture gives a placeholder; any other missing asset throws.</summary>
    public static T Load<T>(string name) where T : class => Find<T>(name) ?? Fallback<T>(name);

    /// <summary>Null if the asset is missing or unreadable; read errors are logged.</summary>
    public static T? Find<T>(string name) where T : class => Cache.Find<T>(name);

    /// <summary>Loads on a worker thread. A synchronous load meanwhile waits for it.</summary>
    public static async Task<T> LoadAsync<T>(string name) where T : class => await Cache.FindAsync<T>(name) ?? Fallback<T>(name);

    static T Fallback<T>(string name) where T : class
    {
        var message = $"There is no {typeof(T).Name} '{name}' that can be read";
        if (typeof(T) != typeof(Art))
            throw new FileNotFoundException(message);

        Log.Error(message);
        return (T)(object)new MissingArt();
    }
}
