using Quenmarsh.Core;
using Quenmarsh.Core.Base.Common;
using Quenmarsh.Core.Base.Extensions;

namespace Game.Tests.Core;

public sealed class CommonTests
{
    [Fact]
    public void A_second_singleton_goes_with_its_whole_object()
    {
        SceneObject? first = null, second = null;
        using var game = Stage.Play(_ =>
        {
            first = new SceneObject("first");
            first.Add<Boss>();
            second = new SceneObject("second");
            second.Add<Boss>();
        });

        Assert.False(second.Exists());
        Assert.Same(first, Boss.Instance!.Object);

        game.Frame();
        Assert.True(Boss.InstanceExists);
        first!.DestroyNow();
        Assert.False(Boss.TryGetInstance(out _));
    }

    [Fact]
    public void One_that_is_looked_up_is_found_once_it_was_shown_and_kept_while_it_is_hidden()
    {
        using var game = Stage.Play();
        Assert.Null(Keeper.Instance);

        var first = new SceneObject("first").Add<Keeper>();
        first.Object.SetActive(false);
        Assert.Null(Keeper.Instance);

        var second = new SceneObject("second").Add<Keeper>();
        Assert.Same(second, Keeper.Instance);
        first.Object.SetActive(true);
        second.Object.SetActive(false);
        Assert.Same(second, Keeper.Instance);
        second.Object.DestroyNow();
        Assert.Same(first, Keeper.Instance);
    }

    [Fact]
    public void A_dictionary_is_stored_as_keys_and_values()
    {
        var shelf = new Shelf { Prices = new() { [2] = 5, [1] = 7 }, Names = new() { [3] = ["a", "b"] } };
        var text = Json.Write(shelf);
        Assert.Equal("""{"Prices":{"mKeys":[2,1],"mValues":[5,7]},"Names":{"mKeys":[3],"mValues":[{"data":["a","b"]}]}}""", text);
        Assert.Null(shelf.Prices.mKeys);

        var back = Json.Read<Shelf>(text)!;
        Assert.Equal(7, back.Prices[1]);
        Assert.Equal(["a", "b"], back.Names[3]);
        Assert.Null(back.Prices.mKeys);
        Assert.True(back.DeepEquals(shelf));
    }

    [Theory]
    [InlineData("[1,2,1]", "[7,8,9]", "1=9 2=8")]
    [InlineData("[1,2,3]", "[7,8]", "0=4")]
    public void Stored_pairs_that_do_not_fit_change_nothing(string keys, string values, string expected)
    {
        var shelf = new Shelf();
        Json.ReadInto($$$"""{"Prices":{"mKeys":{{{keys}}},"mValues":{{{values}}} } }""", shelf);

        Assert.Equal(expected, string.Join(' ', shelf.Prices.Select(price => $"{price.Key}={price.Value}")));
    }

    [Theory]
    [InlineData(5, "a")]
    [InlineData(10, "b")]
    [InlineData(59, "c")]
    [InlineData(60, "a")]
    [InlineData(-1, "a")]
    public void Home_backgrounds_take_turns(int duration, string expected)
    {
        var meta = new BackgroundMetaSO
        {
            Backgrounds = [new() { Background = "a", Duration = 10 }, new() { Background = "b", Duration = 20 }, new() { Background = "c", Duration = 30 }],
        };
        Assert.Equal(expected, meta.GetBackgroundByDurationRange(duration));
    }

    [Fact]
    public void Digests_are_written_in_upper_case()
    {
        Assert.Equal("900150983CD24FB0D6963F7D28E17F72", "abc".CreateMD5());
        Assert.Equal("", "".CreateMD5());
    }

    sealed class Boss : SingletonComponent<Boss>;

    sealed class Keeper : Singleton<Keeper>;

    sealed class Shelf
    {
        public SerializableDictionary<int, int> Prices = new() { [0] = 4 };
        public SerializableDictionary<int, List<string>, Row> Names = [];
    }

    sealed class Row : SerializableDictionary.Storage<List<string>>;
}
