namespace Engine;

/// <summary>
/// The game's tables: one JSON file each under <c>assets/data</c>, named without its ending. A table is read once and shared,
/// so what is changed in memory holds until the program ends.
/// </summary>
public static class Assets
{
    /// <summary>The table, e.g. <c>Assets.Load&lt;Prices&gt;("shop/prices")</c>.</summary>
    public static T Load<T>(string name) where T : class =>
        Find<T>(name) ?? throw new FileNotFoundException($"There is no table '{name}'.");

    /// <summary>The table, or null when there is none of that name.</summary>
    public static T? Find<T>(string name) where T : class => Runtime.Current.Part<AssetTables>().Find<T>(name);

    /// <summary>Every table in a folder, in the order of their names.</summary>
    public static IReadOnlyList<T> LoadAll<T>(string folder) where T : class =>
        [.. AssetTables.NamesIn(folder).Select(Load<T>)];
}
