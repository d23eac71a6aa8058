namespace Engine;

/// <summary>Locates the game's asset files on disk.</summary>
public static class AssetFiles
{
    /// <summary>The folder <c>assets</c>: beside the published program, else in the source tree above it.</summary>
    public static string Root { get; } = Locate();

    /// <summary>The full path of an asset, e.g. <c>art/icons/heart.webp</c>.</summary>
    public static string Find(string name) => Path.Combine(Root, name);

    static string Locate()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var assets = Path.Combine(folder.FullName, "assets");
            if (Directory.Exists(assets))
                return assets;
        }

        throw new DirectoryNotFoundException("The folder 'assets' was not found beside the program or above it.");
    }
}
