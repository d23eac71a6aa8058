/*
 * Checks how assets are found by name, using a headless game whose definition names this test
 * assembly. The tests cover the sharing of loaded tables, the choice of a loader by the requested
 * type, and loads that finish in a later frame. Each test starts its own game first and disposes
 * it at the end, because Assets is reached statically.
 */
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Engine.Tests.Storage;

public sealed class AssetsTests
{
    static HeadlessGame Play() => new(new GameDefinition("Test", [new SceneRecipe("Empty", _ => { })], typeof(AssetsTests).Assembly));

    [Fact]
    public void A_table_is_shared_until_the_program_ends()
    {
        using var game = Play();
        // The mark is set on the returned object and seen by a second load, so both loads must
        // give the same instance.
        Assets.Load<JObject>("sounds")["changed"] = true;
        Assert.True(Assets.Load<JObject>("sounds").ContainsKey("changed"));

        game.Restart();
        Assert.False(Assets.Load<JObject>("sounds").ContainsKey("changed"));
        Assert.Null(Assets.Find<JObject>("no such table"));
        Assert.Null(Assets.Find<JObject>("../data/sounds"));
    }

    [Fact]
    public void The_requested_type_selects_the_loader()
    {
        using var game = Play();
        Assert.Equal(new SKSize(256, 256), Assets.Load<Art>("icons/fox").Size);
        Assert.StartsWith("{", Assets.Load<string>("sounds"));
        Assert.Throws<FileNotFoundException>(() => Assets.Load<string>("none"));
        Assert.Equal(new MissingArt(), Assets.Load<Art>("icons/none"));
    }

    [Fact]
    public async Task What_is_awaited_is_there_in_the_next_frame_or_when_somebody_wants_it_now()
    {
        using var game = Play();
        var fox = Assets.LoadAsync<Art>("icons/fox");
        var owl = Assets.LoadAsync<Art>("icons/owl");
        var missing = Assets.LoadAsync<JObject>("none");
        // This load asks at once for the picture that was just requested asynchronously; both
        // requests must end in the same object.
        var wanted = Assets.Load<Art>("icons/owl");

        game.Frame();
        Assert.Same(Assets.Load<Art>("icons/fox"), await fox);
        Assert.Same(wanted, await owl);
        // Reading Exception instead of awaiting leaves the error inside its AggregateException,
        // hence InnerException.
        Assert.IsType<FileNotFoundException>(missing.Exception?.InnerException);
    }
}
