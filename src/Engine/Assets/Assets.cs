namespace Engine;

/// <summary>
/// What the game brings along, by name without ending: <c>Assets.Load&lt;Prices&gt;("shop/prices")</c>. The type says what it is:
/// an <see cref="Art"/> is a picture under <c>assets/art</c>, a <see cref="Template"/> an object that can be built, a string a text
/// and every other class a table, a JSON file, both under <c>assets/data</c>. Everything is loaded once and shared, so what is
/// changed in memory holds until the program ends.
/// </summary>
public static class Assets
{
    static AssetCache Shelf => Runtime.Current.Part<AssetCache>();

    /// <summary>A missing picture is one that shows that it is missing; without anything else the game can't go on.</summary>
    public static T Load<T>(string name) where T : class => Find<T>(name) ?? InsteadOf<T>(name);

    /// <summary>Null when there is none of that name, or none that can be read; the log says what is wrong with it.</summary>
    public static T? Find<T>(string name) where T : class => Shelf.Find<T>(name);

    /// <summary>All in a folder, in the order of their names.</summary>
    public static IReadOnlyList<T> LoadAll<T>(string folder) where T : class => [.. AssetCache.NamesIn<T>(folder).Select(Find<T>).OfType<T>()];

    /// <summary>Reads it on another core. Whoever can't wait may still ask for it at once.</summary>
    public static async Task<T> LoadAsync<T>(string name) where T : class => await Shelf.FindAsync<T>(name) ?? InsteadOf<T>(name);

    /// <inheritdoc cref="LoadAll"/>
    public static async Task<IReadOnlyList<T>> LoadAllAsync<T>(string folder) where T : class =>
        [.. (await Task.WhenAll(AssetCache.NamesIn<T>(folder).Select(Shelf.FindAsync<T>))).OfType<T>()];

    static T InsteadOf<T>(string name) where T : class
    {
        var lack = $"There is no {typeof(T).Name} '{name}' that can be read";
        if (typeof(T) != typeof(Art))
            throw new FileNotFoundException(lack);

        Log.Error(lack);
        return (T)(object)new MissingArt();
    }
}
