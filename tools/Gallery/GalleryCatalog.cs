using Quenmarsh.Vellacor;
using Scripts.Utility;
using SkiaSharp;

namespace Gallery;

/// <summary>Everything that can be opened alone. One line in <see cref="Exhibits"/> adds a part or a page.</summary>
public static class GalleryCatalog
{
    static readonly Exhibit[] exhibits =
    [
        new("buttons", Parts.Buttons),
        new("amounts", Parts.Amounts),
        new("controls", Parts.Controls),
        new("popup", Parts.Popup),
        new("reward", Pages.Reward),
        new("race", Pages.Race),
        new("shop", Pages.Shop),
        new("scenery", static stage => Kit.Castle(stage, goal: 16)),
        Exhibit.Of<CurvedTypewriterText>("typewriter", static text => text.ShowText("WELL DONE!")),
    ];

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

            --at 0,0.1,0.2      at these seconds, side by side
            --tap 1,540,960     taps after one second, at this place of the 1080 x 1920 page
            --scale 0.5         in another size

        Parts and pages: {string.Join(", ", Names)}
        Scenes: {string.Join(", ", VellacorGame.Definition.Scenes.Select(scene => scene.Name))}
        Sheets of drawings: {string.Join(", ", sheets.Keys)}
        Any component of the game by the name of its class.
        """;

    internal static ArtSheet? SheetNamed(string name) => sheets.TryGetValue(name, out var create) ? create() : null;

    /// <summary>The game with one scene, which shows what the name stands for.</summary>
    public static GameDefinition? Find(string name)
    {
        var game = VellacorGame.Definition;
        if (exhibits.FirstOrDefault(exhibit => exhibit.Name == name) is { } found)
            return found.ToGame(game);

        // The first scene leads through all the others: it is the whole game.
        if (game.Scenes.FirstOrDefault(scene => scene.Name == name) is { } scene)
            return scene == game.Scenes[0] ? game : game with { Scenes = [scene] };

        if (sheets.ContainsKey(name))
            return new Exhibit(name, stage => ShowSheet(stage, name)).ToGame(game);

        return PartNamed(name) is { } part ? Exhibit.Of(name, part).ToGame(game) : null;
    }

    static Type? PartNamed(string name) => typeof(VellacorGame).Assembly.GetTypes()
        .FirstOrDefault(type => type.Name == name && !type.IsAbstract && type.IsSubclassOf(typeof(Component)));

    static void ShowSheet(SceneObject stage, string name)
    {
        var view = stage.AddChild("Sheet");
        view.Transform.Fill();
        Picture.Add(view.Add<ScrollView>().Content, new SheetPicture(name));
    }

    /// <summary>A sheet as wide as the screen.</summary>
    sealed record SheetPicture(string Name) : Art
    {
        readonly SKImage image = Draw(Name);

        public override SKSize Size => new(Screen.Width, Screen.Width * image.Height / image.Width);

        public override void Paint(SKCanvas canvas) =>
            canvas.DrawImage(image, SKRect.Create(Size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));

        static SKImage Draw(string name)
        {
            using var sheet = SheetNamed(name)!;
            return sheet.ToImage();
        }
    }
}
