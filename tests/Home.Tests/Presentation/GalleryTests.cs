/*
 * Opens each exhibit of the gallery in a headless game, draws it and lets LabelFit check its
 * labels in the shipped languages. A second test builds the game's components one by one. Both
 * collect logged errors, which must stay empty.
 */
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
    public void Every_gallery_exhibit_draws_and_has_room_for_every_language(string name)
    {
        var exhibit = GalleryCatalog.Find(name)!;
        using var game = exhibit.Save.Start(exhibit.Game);
        var isForDevelopers = name.StartsWith("developer", StringComparison.Ordinal) || name.EndsWith("-debug", StringComparison.Ordinal);
        // Exhibits that open no screen and those for developers may keep English texts; their
        // labels still have to fit.
        var labels = new LabelFit(mayStayEnglish: exhibit.Open is null || isForDevelopers);
        game.Advance(1.2f);
        game.Draw(0.25f).Dispose();
        labels.CheckNewLabels();

        // Some screens open late or reveal their parts one by one.
        for (var i = 0; i < 2; i++)
        {
            game.Advance(2);
            labels.CheckNewLabels();
        }

        File.AppendAllLines("/tmp/lang-faults.txt", labels.Faults.Select(f => name + "\t" + f)); // TEMP
        Assert.Empty(errors);
        Assert.True(labels.Faults.Count == 0, string.Join('\n', labels.Faults));
    }

    [Fact]
    public void Any_component_can_be_built_alone()
    {
        using var game = new HeadlessGame(new GameDefinition("Parts", [new("Nothing else", _ => { })], typeof(VellacorGame).Assembly));
        var shelf = new SceneObject("Shelf");
        // Switched off before anything is added, so each part is built on an inactive object,
        // without the others that it may work with.
        shelf.SetActive(false);
        // Abstract and open generic types can't be instantiated.
        foreach (var part in typeof(VellacorGame).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.ContainsGenericParameters))
            shelf.AddChild(part.Name).Add(part);

        Assert.Empty(errors);
    }
}
