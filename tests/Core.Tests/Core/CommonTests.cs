/*
 * Checks shared building blocks: two kinds of singleton, dictionaries that serialize as key and
 * value arrays, backgrounds chosen by duration, and MD5 text. The singleton tests need a running
 * headless stage, while the others call the code directly. Small nested types supply the concrete
 * classes that the generic ones need.
 */
using Quenmarsh.Core;
using Quenmarsh.Core.Base.Common;
using Quenmarsh.Core.Base.Extensions;

namespace Game.Tests.Core;

public sealed class CommonTests
{
    [Fact]
    public void A_duplicate_singleton_destroys_its_object()
    {
        SceneObject? first = null, second = null;
        using var game = Stage.Play(_ =>
        {
            first = new SceneObject("first");
            first.Add<Registered>();
            second = new SceneObject("second");
            second.Add<Registered>();
        });

        Assert.False(second.Exists());
        Assert.Same(first, Registered.Instance!.Object);

        // The duplicate's removal must not unregister the first instance, which is why the
        // survivor is checked again a frame later.
        game.Frame();
        Assert.True(Registered.InstanceExists);
        first!.DestroyNow();
        Assert.False(Registered.TryGetInstance(out _));
    }

    [Fact]
    public void A_looked_up_singleton_is_found_when_active_and_cached_while_inactive()
    {
        using var game = Stage.Play();
        Assert.Null(LookedUp.Instance);

        var first = new SceneObject("first").Add<LookedUp>();
        first.Object.SetActive(false);
        Assert.Null(LookedUp.Instance);

        var second = new SceneObject("second").Add<LookedUp>();
        Assert.Same(second, LookedUp.Instance);
        // The cached instance stays in use although it is now inactive and the other is active.
        // Only destroying it leads to a new lookup.
        first.Object.SetActive(true);
        second.Object.SetActive(false);
        Assert.Same(second, LookedUp.Instance);
        second.Object.DestroyNow();
        Assert.Same(first, LookedUp.Instance);
    }

    [Fact]
    public void A_dictionary_is_stored_as_keys_and_values()
    {
        var holder = new Holder { Prices = new() { [2] = 5, [1] = 7 }, Names = new() { [3] = ["a", "b"] } };
        var text = Json.Write(holder);
        Assert.Equal("""{"Prices":{"mKeys":[2,1],"mValues":[5,7]},"Names":{"mKeys":[3],"mValues":[{"data":["a","b"]}]}}""", text);
        // The arrays exist only while writing or reading and are null again afterwards.
        Assert.Null(holder.Prices.mKeys);

        var back = Json.Read<Holder>(text)!;
        Assert.Equal(7, back.Prices[1]);
        Assert.Equal(["a", "b"], back.Names[3]);
        Assert.Null(back.Prices.mKeys);
        Assert.True(back.DeepEquals(holder));
    }

    /// <summary>
    /// In the first row key 1 gets 7 and then 9, so 9 remains. In the second, three keys do not fit
    /// two values, so the holder keeps its initial 0=4.
    /// </summary>
    [Theory]
    [InlineData("[1,2,1]", "[7,8,9]", "1=9 2=8")]
    [InlineData("[1,2,3]", "[7,8]", "0=4")]
    public void Duplicate_keys_take_the_last_value_and_mismatched_arrays_are_ignored(string keys, string values, string expected)
    {
        var holder = new Holder();
        Json.ReadInto($$$"""{"Prices":{"mKeys":{{{keys}}},"mValues":{{{values}}} } }""", holder);

        Assert.Equal(expected, string.Join(' ', holder.Prices.Select(price => $"{price.Key}={price.Value}")));
    }

    /// <summary>
    /// The durations add up to 60: "a" covers 0 to 9, "b" 10 to 29 and "c" 30 to 59. 60 wraps round
    /// to "a", and a negative value also gives "a".
    /// </summary>
    [Theory]
    [InlineData(5, "a")]
    [InlineData(10, "b")]
    [InlineData(59, "c")]
    [InlineData(60, "a")]
    [InlineData(-1, "a")]
    public void Home_backgrounds_cycle_by_duration(int duration, string expected)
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
        // Empty text gives empty text, not the digest of zero bytes.
        Assert.Equal("", "".CreateMD5());
    }

    sealed class Registered : SingletonComponent<Registered>;

    sealed class LookedUp : Singleton<LookedUp>;

    sealed class Holder
    {
        public SerializableDictionary<int, int> Prices = new() { [0] = 4 };
        public SerializableDictionary<int, List<string>, Row> Names = [];
    }

    /// <summary>
    /// Wraps each list in an object with a data field, as the expected JSON above shows.
    /// </summary>
    sealed class Row : SerializableDictionary.Storage<List<string>>;
}
