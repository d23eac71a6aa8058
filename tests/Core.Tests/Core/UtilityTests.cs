/*
 * Covers the text, number, shuffle, rotation and logging helpers with fixed inputs and exact
 * results. The tests are independent of each other, but some touch static state, such as the
 * current culture, the random generator and the log event. Those that need a running game for
 * random numbers, frame time or the scene create a headless one and dispose it at the end.
 */
using System.Numerics;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Utility;
using Scripts.Utility;
using Utility = Quenmarsh.Utility.Utility;

namespace Game.Tests.Core;

public sealed class UtilityTests
{
    [Fact]
    public void Ordinals_follow_English()
    {
        // Zero and negatives get no suffix. 11, 12, 13 and 111 take "th" although they end in 1, 2
        // or 3.
        int[] numbers = [0, -3, 1, 2, 3, 4, 11, 12, 13, 21, 101, 111];
        Assert.Equal("0 -3 1st 2nd 3rd 4th 11th 12th 13th 21st 101st 111th", string.Join(' ', numbers.Select(number => number.ToOrdinal())));
    }

    [Theory]
    [InlineData("Mila", true)]
    [InlineData("Zoë", true)]
    [InlineData("e\u0301", true)]
    [InlineData("123", true)]
    [InlineData("क्षत्रिय", true)]
    [InlineData("two words", false)]
    [InlineData("___", false)]
    [InlineData("", false)]
    [InlineData("a\uFE0F", false)]
    [InlineData("\u0301", false)]
    public void Names_allow_letters_digits_and_combining_marks(string name, bool valid) =>
        Assert.Equal(valid, InputTextUtility.IsValidName(name));

    [Theory]
    [InlineData(1500, "1.5K")]
    [InlineData(2_500_000, "2.5M")]
    [InlineData(-1200, "-1.2K")]
    [InlineData(1e9f, "1B")]
    [InlineData(999.5f, "999.5")]
    public void Large_numbers_are_abbreviated(float number, string text)
    {
        var before = System.Globalization.CultureInfo.CurrentCulture;
        // The decimal separator depends on the culture; a German one would give "1,5K".
        System.Globalization.CultureInfo.CurrentCulture = System.Globalization.CultureInfo.InvariantCulture;
        Assert.Equal(text, Utility.AbbreviateNumber(number));
        System.Globalization.CultureInfo.CurrentCulture = before;
    }

    [Fact]
    public void The_shuffle_takes_exactly_its_count_of_draws()
    {
        using var game = Stage.Play();
        var pair = new List<int> { 1, 2 };
        // Two items can only trade places, so three draws leave them swapped.
        pair.ShuffleList(3);
        Assert.Equal([2, 1], pair);

        var before = Chance.State;
        new List<int> { 1 }.ShuffleList(5);
        new List<int> { 1, 2, 3 }.ShuffleList(0);
        // A list of one item and a count of zero draw nothing.
        Assert.Equal(before, Chance.State);

        var items = Enumerable.Range(0, 9).ToList();
        items.ShuffleList(18);
        var after = Chance.State;
        // Rewinds the generator and replays 18 draws by hand. Ending in the same state shows that
        // the shuffle took exactly as many.
        Chance.State = before;
        for (var i = 0; i < 18; i++)
            Chance.Range(1, 9);

        Assert.Equal(after, Chance.State);
        Assert.Equal(Enumerable.Range(0, 9), items.Order());
    }

    [Fact]
    public void LookAt_rotates_towards_the_point()
    {
        using var game = Stage.Play();
        game.Frame();
        var eye = new SceneObject("eye").Transform;
        eye.Position = new Vector3(1, 2, 3);
        // The offset is (3, 97, 4). Turning about Y ignores the height, which leaves (3, 0, 4) / 5
        // = (0.6, 0, 0.8). Speed 60 completes the turn in one frame, and 30 below does half of it.
        Utility.LookAt(eye, new Vector3(4, 99, 7), speed: 60, Utility.Axis.Y);
        Assert.True(Vector3.Distance(new Vector3(0.6f, 0, 0.8f), Vector3.Transform(Vector3.UnitZ, eye.Rotation)) < 0.001f);

        // Turns halfway in this frame.
        Utility.LookAt(eye, new Vector3(1, 2, 99), speed: 30, Utility.Axis.Y);
        // The new target is straight ahead, at angle 0. Half of the old angle remains, about 18.4
        // of 36.9 degrees, hence 90 / π instead of 180 / π.
        Assert.Equal(MathF.Atan2(0.6f, 0.8f) * 90 / MathF.PI, eye.Angles.Y, 0.01f);
    }

    [Fact]
    public void The_developer_log_is_coloured_and_silent_in_release_builds()
    {
        using var game = new HeadlessGame(VellacorGame.Definition with { Scenes = [new SceneRecipe("Empty", static _ => { })] });
        var lines = new List<string>();
        void Listen(LogLine line) => lines.Add(line.Text);
        Log.Written += Listen;
        CustomLogger.Log("a", CustomLogger.Color.Yellow);
        // The DDA_Tech type adds a tag and replaces the given red with cyan. The undefined type 7
        // below gets no tag and keeps its colour.
        CustomLogger.Log("b", CustomLogger.Color.Red, CustomLogger.LogTyle.DDA_Tech);
        CustomLogger.Log("c", CustomLogger.Color.Blue, (CustomLogger.LogTyle)7);
        CustomLogger.Log(null, CustomLogger.Color.Green);
        // Once a LevelManager exists the logger writes nothing, so "suppressed" is missing from
        // the expected lines.
        new SceneObject("level").Add<LevelManager>();
        CustomLogger.Log("suppressed", CustomLogger.Color.Red);
        Log.Written -= Listen;

        Assert.Equal(["<color=Yellow>a</color>", "<color=Cyan>[DDA-TECH] b</color>", "<color=Blue>c</color>", "<color=Green></color>"], lines);
    }

    [Fact]
    public void Nested_values_are_formatted_on_one_line() => Assert.Equal(
        "a=1   b=[1, 2]   c=       d=x   ",
        new Dictionary<string, object?> { ["a"] = 1, ["b"] = new[] { 1, 2 }, ["c"] = new Dictionary<string, object?> { ["d"] = "x" } }.ToFormattedString(0));
}
