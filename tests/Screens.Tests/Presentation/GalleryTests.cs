/*
 * Runs gallery exhibits in a headless game and checks their labels in every shipped language. The
 * first test goes through all exhibits and lets LabelFit check the labels as they appear; the
 * second swaps other texts into a single label. Both collect faults and assert at the end, so one
 * failure lists them all. The last test needs no exhibit and only constructs components.
 */
using Gallery;
using Quenmarsh.Vellacor;

namespace Game.Tests.Presentation;

public sealed class GalleryTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each case, so errors from one exhibit don't carry over to
    /// the next.
    /// </summary>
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
        var labels = new LabelFit(mayStayEnglish: exhibit.Open is null || isForDevelopers);
        game.Advance(1.2f);
        game.Draw(0.25f).Dispose();
        // LabelFit remembers each label with its key, so the later calls check only labels that
        // are new or have another key.
        labels.CheckNewLabels();

        // Some screens open late or reveal their parts one by one.
        for (var i = 0; i < 2; i++)
        {
            game.Advance(2);
            labels.CheckNewLabels();
        }

        Assert.Empty(errors);
        Assert.True(labels.Faults.Count == 0, string.Join('\n', labels.Faults));
    }

    /// <summary>
    /// Each pattern must match a label on screen, or the search for it throws. One call tries only
    /// the last matching label, so "challenge-clear" has a row for each of its two patterns.
    /// </summary>
    [Theory]
    [InlineData("album-set", "^Collection_.+_Item_")]
    [InlineData("album", "^Collection_.+_Set_")]
    [InlineData("album-coins", "^Collection_.+_Set_")]
    [InlineData("ad-card", "^Ads_Tip")]
    [InlineData("booster-armed", "^Booster_.+_Hint")]
    [InlineData("calendar", "^Calendar_Hint(Video|Unlocked|PickDay)")]
    [InlineData("challenge-clear", "^Calendar_(None|Easy|Normal|Hard|VeryHard|Epic|Boss)$")]
    [InlineData("challenge-clear", "^Challenge_Hint")]
    [InlineData("level-complete", "^Gameplay_.*LevelComplete")]
    [InlineData("no-hearts", "^Heart_(WatchAd|FreeRefill|GoldenPass)")]
    [InlineData("ranks-world", "^Leaderboard_CountryName")]
    [InlineData("spin-wheel", "^Spin_(Free|SpinWheel|SpinAgain)")]
    public void A_label_has_room_for_every_text_that_it_can_show(string name, string keys)
    {
        var exhibit = GalleryCatalog.Find(name)!;
        using var game = exhibit.Save.Start(exhibit.Game);
        game.Advance(3);

        var labels = new LabelFit(mayStayEnglish: true);
        labels.CheckAlternatives(new(keys));

        Assert.True(labels.Faults.Count == 0, string.Join('\n', labels.Faults));
    }

    [Fact]
    public void Any_component_can_be_built_alone()
    {
        using var game = new HeadlessGame(new GameDefinition("Parts", [new("Nothing else", _ => { })], typeof(VellacorGame).Assembly));
        var shelf = new SceneObject("Shelf");
        shelf.SetActive(false);
        // Abstract and open generic types can't be instantiated, so they are left out.
        foreach (var part in typeof(VellacorGame).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.ContainsGenericParameters))
            shelf.AddChild(part.Name).Add(part);

        Assert.Empty(errors);
    }
}
