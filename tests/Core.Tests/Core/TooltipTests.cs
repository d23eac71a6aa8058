/*
 * Checks the opening, closing and placing of tooltips and the row layout of the grid variant. Add
 * puts a text tooltip on an icon button at a given x on a shared page; the tests toggle it, let
 * game time pass and look at its speech bubble. IsOpen tells the intended state and changes at
 * once, while the bubble stays active until its closing animation is over.
 */
using Quenmarsh.Tooltip;

namespace Game.Tests.Core;

public sealed class TooltipTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play(static scene => scene.Add<GameEventManagerTooltip>());
    /// <summary>
    /// Must stay below the game field: initializers run in order, and the page needs a running
    /// scene.
    /// </summary>
    readonly SceneObject page = Canvas.Add("Page").Object;

    public void Dispose() => game.Dispose();

    [Fact]
    public void One_tooltip_at_a_time_and_it_closes_by_itself_in_game_time()
    {
        var (first, second) = (Add("first", 60), Add("second", 1040));
        first.ToggleTooltip();
        game.Advance(1);
        second.ToggleTooltip();
        game.Advance(0.1f);
        // Opening the second closes the first, whose bubble is still fading a tenth of a second
        // later.
        Assert.Equal((true, false, true), (IsVisible(first), first.IsOpen, second.IsOpen));

        game.Advance(0.2f);
        Assert.False(IsVisible(first));
        var bubble = second.Object.GetInChildren<SpeechBubble>()!.ScreenArea();
        // Centred on a button at 1040, the bubble would reach too far right, so it is shifted to
        // end near 1060.
        Assert.InRange(bubble.Right, 1050, 1060.5f);

        // With time stopped, 5 seconds do not count towards closing. Only 2.9 seconds of game time
        // have passed at the next check after that, and by 3.3 the tooltip is gone.
        Time.Scale = 0;
        game.Advance(5);
        Assert.True(second.IsOpen);
        Time.Scale = 1;
        game.Advance(2.6f);
        Assert.True(second.IsOpen);
        game.Advance(0.4f);
        Assert.False(IsVisible(second));
    }

    [Fact]
    public void Toggling_while_closing_reopens_and_close_all_is_immediate()
    {
        var tooltip = Add("only", 500);
        tooltip.ToggleTooltip();
        game.Advance(1);
        tooltip.ToggleTooltip();
        game.Advance(0.1f);
        tooltip.ToggleTooltip();
        game.Advance(1);
        // The wait is long enough for the interrupted closing to have finished, so it must have
        // been cancelled.
        Assert.True(tooltip.IsOpen);

        GameEventManagerTooltip.Instance!.Raise(null, TooltipEventTypes.ALL_TOOLTIP_CLOSED);
        // No frame runs in between, so the bubble has to vanish without an animation.
        Assert.False(IsVisible(tooltip));
    }

    /// <summary>
    /// When a bubble is too wide to fit, its left edge takes precedence and stays about 20 from the
    /// border.
    /// </summary>
    [Theory]
    [InlineData(30, 540)]
    [InlineData(1200, 60)]
    public void A_tooltip_of_any_width_starts_on_the_screen(int width, float x)
    {
        var tooltip = Add("", x);
        // The bubble is inactive before the first opening, so hidden objects must be searched too.
        var bubble = tooltip.Object.GetInChildren<SpeechBubble>(hidden: true)!;
        bubble.Content.AddChild("Thing").Transform.Size = new(width, 60);
        tooltip.ToggleTooltip();
        game.Advance(1);
        Assert.InRange(bubble.ScreenArea().Left, 19.5f, x);
    }

    /// <summary>
    /// Five items split into rows of 2 and 3. Three give the layout [3, 0], whose empty row is not
    /// shown, and with no items the tooltip does not open.
    /// </summary>
    [Theory]
    [InlineData(5, "a+b / c+d+e")]
    [InlineData(3, "a+b+c")]
    [InlineData(0, "closed")]
    public void Items_are_laid_out_in_rows_with_plus_signs(int count, string expected)
    {
        var tooltip = page.AddChild("Button").Add<Letters>();
        tooltip.OpenTooltip([.. "abcde"[..count]]);
        Assert.Equal(expected, tooltip.Shown);
    }

    static bool IsVisible(BaseTooltip tooltip) => tooltip.Object.GetInChildren<SpeechBubble>()!.Object.IsActive;

    TextTooltip Add(string text, float x)
    {
        var tooltip = Kit.IconButton(page, Glyph.Info).CentredAt(x, 900).Object.Add<TextTooltip>();
        tooltip.Text = text;
        return tooltip;
    }

    sealed class Letters : BaseGridTooltipUI<char, Cell>
    {
        /// <summary>
        /// Active children without a Cell are taken for the plus signs between the items.
        /// </summary>
        public string Shown => !IsOpen ? "closed" : string.Join(" / ", Bubble.Content.Children.Where(row => row.IsActive).Select(row =>
            string.Concat(row.Children.Where(child => child.IsActive).Select(child => child.Get<Cell>()?.Letter ?? '+'))));

        protected override IReadOnlyList<int> MaxItems => [3, 3];

        protected override int[] GetLayoutConfiguration(int itemCount) => itemCount > 3 ? [2, itemCount - 2] : [itemCount, 0];

        protected override void SetupItem(Cell cell, char item) => cell.Letter = item;
    }

    sealed class Cell : Component
    {
        public char Letter { get; set; }
    }
}
