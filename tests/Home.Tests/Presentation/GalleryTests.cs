using Gallery;
using Quenmarsh.Vellacor;

namespace Game.Tests.Presentation;

public sealed class GalleryTests : IDisposable
{
    readonly LoggedErrors errors = [];

    public static TheoryData<string> Exhibits => [.. GalleryCatalog.Names];

    public void Dispose() => errors.Dispose();

    [Theory]
    [MemberData(nameof(Exhibits))]
    public void Everything_in_the_gallery_stands_and_shows(string name)
    {
        var exhibit = GalleryCatalog.Find(name)!;
        using var game = exhibit.Save.Start(exhibit.Game);
        game.Advance(1.2f);
        game.Draw(0.25f).Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void Any_part_of_the_game_can_be_built_alone()
    {
        using var game = new HeadlessGame(new GameDefinition("Parts", [new("Nothing else", _ => { })], typeof(VellacorGame).Assembly));
        var shelf = new SceneObject("Shelf");
        shelf.SetActive(false);
        foreach (var part in typeof(VellacorGame).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.ContainsGenericParameters))
            shelf.AddChild(part.Name).Add(part);

        Assert.Empty(errors);
    }
}
