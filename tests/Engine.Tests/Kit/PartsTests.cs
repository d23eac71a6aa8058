namespace Engine.Tests.Kit;

public sealed class PartsTests
{
    [Fact]
    public void A_tap_finishes_the_popup_that_opens_and_hits_its_button_at_once()
    {
        var taps = 0;
        PopupSheet popup = null!;
        CandyButton button = null!;
        using var game = Stage.Play(_ =>
        {
            popup = Cabinet.Kit.Popup(Canvas.Add("Page"), "TITLE");
            Cabinet.Kit.Sentence(popup.Content, "Some words above the button.");
            button = Cabinet.Kit.Button(popup.Content, "GO ON");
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
    public void A_closed_popup_lets_taps_through_from_the_first_moment()
    {
        var taps = 0;
        PopupSheet popup = null!;
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("Page");
            Cabinet.Kit.Button(page, "BELOW").Clicked += () => taps++;
            popup = Cabinet.Kit.Popup(page, "TITLE", height: 900);
        });
        game.Tap(Screen.Size / 2);
        Assert.Equal(0, taps);

        game.Tap(popup.CloseButton);
        game.Tap(Screen.Size / 2);
        Assert.Equal(1, taps);
        game.Key(InputKey.Back);
        Assert.False(popup.IsOpen);
    }

    [Fact]
    public void A_button_answers_in_the_frame_of_the_press_and_is_heard_once()
    {
        var sounds = new List<string>();
        CandyButton button = null!;
        using var game = Stage.Play(_ => button = Cabinet.Kit.Button(Canvas.Add("Page"), "PLAY"));
        Cabinet.Kit.SoundPlayer = (_, name) => sounds.Add(name);
        game.Frame();
        var rest = button.Face.OnScreen().Y;

        game.Press(button);
        Assert.True(button.Face.OnScreen().Y < rest - 4);
        game.Release();
        button.Interactable = false;
        game.Tap(button);
        Assert.Equal(["button", "button-closed"], sounds);
    }

    [Fact]
    public void An_amount_counts_up_and_a_tap_skips_the_counting()
    {
        ResourcePill coins = null!;
        using var game = Stage.Play(_ => coins = Cabinet.Kit.Resource(Canvas.Add("Page"), Icon.Coin, 1000));
        coins.RollTo(2000);
        game.Advance(0.3f);
        Assert.InRange(int.Parse(coins.Text.Replace(",", "")), 1100, 1900);
        game.Tap(new System.Numerics.Vector2(5, 5));
        Assert.Equal("2,000", coins.Text);
    }
}
