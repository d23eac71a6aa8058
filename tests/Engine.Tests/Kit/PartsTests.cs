namespace Engine.Tests.Kit;

public sealed class PartsTests
{
    [Fact]
    public void A_tap_completes_the_opening_animation_and_hits_the_button()
    {
        var taps = 0;
        PopupSheet popup = null!;
        CandyButton button = null!;
        using var game = Stage.Play(_ =>
        {
            popup = UiKit.Kit.Popup(Canvas.Add("Page"), "TITLE");
            UiKit.Kit.Sentence(popup.Content, "Some words above the button.");
            button = UiKit.Kit.Button(popup.Content, "GO ON");
            button.Clicked += () => taps++;
        });
        game.Advance(1);
        var place = button.OnScreen();

        popup.Open();
        game.Frame(2);
        game.Tap(place);
        Assert.Equal(1, taps);
        Assert.Equal(1, popup.Sheet.Transform.Scale.X);
    }

    [Fact]
    public void A_closing_popup_does_not_block_taps()
    {
        var taps = 0;
        PopupSheet popup = null!;
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("Page");
            UiKit.Kit.Button(page, "BELOW").Clicked += () => taps++;
            popup = UiKit.Kit.Popup(page, "TITLE", height: 900);
        });
        game.Tap(Screen.Size / 2);
        Assert.Equal(0, taps);

        game.Tap(popup.CloseButton);
        game.Tap(Screen.Size / 2);
        Assert.Equal(1, taps);
        game.Key(InputKey.Back);
        Assert.False(popup.IsOpen);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.1f)]
    public void A_panel_that_is_shown_while_it_fades_out_stays_visible(float inSeconds)
    {
        Group group = null!;
        using var game = Stage.Play(_ => group = UiKit.Kit.Fade(Canvas.Add("Page").Object.AddChild("Panel"), 0.3f, inSeconds));
        game.Advance(1);
        group.Object.SetActive(false);
        game.Advance(0.1f);
        group.Object.SetActive(true);
        game.Advance(1);
        Assert.Equal(1, group.Alpha);
    }

    [Fact]
    public void A_button_reacts_in_the_same_frame_and_plays_one_sound()
    {
        var sounds = new List<string>();
        CandyButton button = null!;
        using var game = Stage.Play(_ => button = UiKit.Kit.Button(Canvas.Add("Page"), "PLAY"));
        UiKit.Kit.SoundPlayer = (_, name) => sounds.Add(name);
        game.Frame();
        var rest = button.Face.OnScreen().Y;

        game.Press(button);
        Assert.True(button.Face.OnScreen().Y < rest - 4);
        game.Release();
        button.Interactable = false;
        game.Tap(button);
        Assert.Equal(["button", "button-closed"], sounds);
    }

    /// <summary>Each is configured through its properties only, like a list template.</summary>
    static readonly Dictionary<string, Action<SceneObject>> templates = new()
    {
        ["button"] = page => UiKit.Kit.Button(page, "old", Palette.Red, 300, 96).Text = "NEW",
        ["disabled button"] = page => UiKit.Kit.PriceButton(page, "250").Interactable = false,
        ["tile"] = page => UiKit.Kit.TileButton(page, Icon.Hammer).Count = 3,
        ["locked tile"] = page => UiKit.Kit.TileButton(page, Icon.Hammer).LockedUntil = "Lv 45",
        ["event"] = page => UiKit.Kit.HomeButton(page, Icon.Map, Palette.Orange).Time = "2d 1h",
        ["amount"] = page => UiKit.Kit.Resource(page, Icon.Heart, sellsMore: true).Text = "FULL",
        ["time"] = page => UiKit.Kit.TimeChip(page).Text = "09:41",
        ["bar"] = page => UiKit.Kit.Bar(page, 400, Palette.Blue, marker: Icon.Rocket).Share = 0.4f,
        ["badge"] = page => UiKit.Kit.Badge(page).Text = "12",
        ["toggle"] = page => UiKit.Kit.Toggle(page).IsOn = true,
        ["tabs"] = page => UiKit.Kit.Tabs(page, ["Race", "Gifts"]).Selected = 1,
        ["reward"] = page => UiKit.Kit.RewardTile(page, Icon.Coin, "5").Amount = "500",
        ["rank"] = page => UiKit.Kit.RankRow(page, 1, "Mila").Rank = 4,
        ["chest"] = page => UiKit.Kit.Chest(page, ChestTier.Wood).IsOpen = true,
        ["ribbon"] = page => UiKit.Kit.Ribbon(page, "OLD").Title.Text = "NEW",
    };

    public static TheoryData<string> TemplateNames => [.. templates.Keys];

    [Theory]
    [MemberData(nameof(TemplateNames))]
    public void A_copy_of_a_part_looks_like_the_part(string name)
    {
        SceneObject page = null!;
        using var game = Stage.Play(_ => templates[name](page = Canvas.Add("Page")));
        game.Advance(1);
        var expected = game.Pixels(0.5f);

        var original = page.Children[0];
        original.Copy();
        original.Destroy();
        game.Advance(1);
        Assert.Equal(expected, game.Pixels(0.5f));
        Assert.NotEmpty(expected.Distinct().Skip(1));
    }

    [Fact]
    public void A_tap_completes_a_reward_flight()
    {
        ResourcePill coins = null!;
        RewardTile tile = null!;
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("Page");
            coins = UiKit.Kit.Resource(page, Icon.Coin, 100).At(758, 29);
            tile = UiKit.Kit.RewardTile(page, Icon.Coin, "50");
        });
        UiKit.Kit.Collect(Icon.Coin, tile.Icon, coins, 150);
        game.Advance(0.5f);
        Assert.Equal("100", coins.Text);
        game.Advance(1.5f);
        Assert.Equal("150", coins.Text);

        UiKit.Kit.Collect(Icon.Coin, tile.Icon, coins, 200);
        game.Advance(0.2f);
        game.Tap(new Vector2(5, 5));
        game.Frame();
        Assert.Equal("200", coins.Text);
        Assert.Null(Scenes.FindObject("Flying rewards"));
    }

    [Fact]
    public void An_amount_counts_up_and_a_tap_skips_the_counting()
    {
        ResourcePill coins = null!;
        using var game = Stage.Play(_ => coins = UiKit.Kit.Resource(Canvas.Add("Page"), Icon.Coin, 1000));
        coins.RollTo(2000);
        game.Advance(0.3f);
        Assert.InRange(int.Parse(coins.Text.ToString().Replace(",", "")), 1100, 1900);
        game.Tap(new Vector2(5, 5));
        Assert.Equal("2,000", coins.Text);
    }
}
