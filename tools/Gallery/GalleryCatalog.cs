/*
 * Turns a name from the command line into something the gallery can open. Find tries the listed
 * exhibits first, then the game's scenes, the sheets of drawings and last the component classes,
 * and wraps whatever it finds as an Exhibit. A sheet is drawn once into an image, which a scroll
 * view then shows as wide as the screen. Names lists only the exhibits, so name patterns for
 * contact sheets do not reach scenes, sheets or bare components.
 */
using Quenmarsh.Vellacor;
using Scripts.Utility;
using SkiaSharp;

namespace Gallery;

/// <summary>Everything the gallery can open: the kit's own pages, and the <see cref="IExhibits"/> of all features.</summary>
public static class GalleryCatalog
{
    /// <summary>
    /// An exhibit hides any scene, sheet or component of the same name, and of two exhibits with
    /// one name Find returns the first.
    /// </summary>
    static readonly Exhibit[] exhibits =
    [
        new("buttons", Parts.Buttons),
        new("amounts", Parts.Amounts),
        new("controls", Parts.Controls),
        new("popup", Parts.Popup),
        new("scenery", static stage => Kit.Castle(stage, goal: 16)),
        Exhibit.Of<CurvedTypewriterText>("typewriter", static text => text.ShowText("WELL DONE!")),
        .. Exhibit.OfFeatures(),
    ];

    /// <summary>
    /// Holds functions instead of sheets, so a sheet is created only when it is asked for, and anew
    /// each time.
    /// </summary>
    static readonly Dictionary<string, Func<ArtSheet>> sheets = new()
    {
        ["kit"] = () => new KitSheet(),
        ["effects"] = () => new EffectsSheet(),
    };

    public static IEnumerable<string> Names => exhibits.Select(exhibit => exhibit.Name);

    internal static string Help => $"""
        Opens any page or part of the game alone.

            dotnet run --project tools/Gallery -- NAME                opens it in a window
            dotnet run --project tools/Gallery -- NAME --png FILE     draws it
            dotnet run --project tools/Gallery -- --wav FOLDER        records every sound and tune, and says how loud they are
            dotnet run --project tools/Gallery -- --icons FOLDER      draws the icons of the program's files

            dotnet run --project tools/Gallery -- "race*,shop*" --sheets FOLDER
                                                                      draws all screens with such names on contact sheets

            --at 0,0.1,0.2      at these seconds, side by side
            --tap 1,540,960     taps after one second, at this place of the 1080 x 1920 page
            --scale 0.5         in another size
            --window 1920x1080  as a whole window, with what lies around the page; sheets take several, such as 360x640,1920x1080
            --level 45 --gold 5000 --clock "Monday 02:05"     as this player, at this time
            --language pseudo                                 in a language; "pseudo" is English made 40 % longer; sheets take several
            --beside FOLDER     contact sheets: beside the picture in this folder that is named like the screen

        Parts and pages: {string.Join(", ", Names)}
        Scenes: {string.Join(", ", VellacorGame.Definition.Scenes.Select(scene => scene.Name))}
        Sheets of drawings: {string.Join(", ", sheets.Keys)}
        Any component of the game by the name of its class.
        """;

    /// <summary>
    /// Null for an unknown name. The caller owns the new sheet and has to dispose it.
    /// </summary>
    internal static ArtSheet? SheetNamed(string name) => sheets.TryGetValue(name, out var create) ? create() : null;

    /// <summary>The exhibit, scene, sheet or component with this name.</summary>
    public static Exhibit? Find(string name)
    {
        if (exhibits.FirstOrDefault(exhibit => exhibit.Name == name) is { } found)
            return found;

        // The first scene loads the others, so it needs the whole game.
        var game = VellacorGame.Definition;
        // Any scene but the first becomes the only scene of a copy of the game, so it starts at
        // once.
        if (game.Scenes.FirstOrDefault(scene => scene.Name == name) is { } scene)
            return new Exhibit(name, scene == game.Scenes[0] ? game : game with { Scenes = [scene] }, new PreparedSave());

        // Only checks the key; the sheet is not drawn until the exhibit is built.
        if (sheets.ContainsKey(name))
            return new Exhibit(name, stage => ShowSheet(stage, name));

        return PartNamed(name) is { } part ? Exhibit.Of(name, part) : null;
    }

    /// <summary>
    /// Compares the class name without its namespace, and case counts. Abstract classes are left
    /// out because they cannot be added to an object, and if two classes share a name the first one
    /// found wins.
    /// </summary>
    static Type? PartNamed(string name) => typeof(VellacorGame).Assembly.GetTypes()
        .FirstOrDefault(type => type.Name == name && !type.IsAbstract && type.IsSubclassOf(typeof(Component)));

    static void ShowSheet(SceneObject stage, string name)
    {
        var view = stage.AddChild("Sheet");
        view.Transform.Fill();
        // The picture is usually higher than the screen's share of it, so it goes into the content
        // of a scroll view.
        Picture.Add(view.Add<ScrollView>().Content, new SheetPicture(name));
    }

    /// <summary>A sheet as wide as the screen.</summary>
    sealed record SheetPicture(string Name) : Art
    {
        /// <summary>
        /// Drawn once when the record is created; Paint only scales the finished image.
        /// </summary>
        readonly SKImage image = Draw(Name);

        /// <summary>
        /// Keeps the proportions: an image of 2000 x 3000 on a screen 1080 wide becomes 1080 x
        /// 1620.
        /// </summary>
        public override SKSize Size => new(Screen.Width, Screen.Width * image.Height / image.Width);

        public override void Paint(SKCanvas canvas) =>
            canvas.DrawImage(image, SKRect.Create(Size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));

        /// <summary>
        /// Static, because a field initializer cannot call instance methods. The sheet is disposed
        /// as soon as its image is made.
        /// </summary>
        static SKImage Draw(string name)
        {
            using var sheet = SheetNamed(name)!;
            return sheet.ToImage();
        }
    }
}
