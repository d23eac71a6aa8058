/*
 * Plays small pages in a headless game and checks how the UI kit's popup, fade, button and reward
 * flight respond to taps and passing time. Each test builds its page in the callback given to
 * Stage.Play and hands the parts out through captured locals, which hold null until that callback
 * has run. The test then moves the game on with calls such as Advance, Frame and Tap, and their
 * order is part of what is checked.
 */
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
        // Measured at rest, before Open starts the animation again, so the tap aims at where the
        // button ends up and not at where two frames of animation have put it.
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
        // There is no Advance between the two taps, so this one has to get through without waiting
        // for the closing to play out.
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
        // The panel came back 0.1 seconds after it was hidden. A full second outlasts both
        // durations given to Fade, so a fade-out still at work would show in the alpha.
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

    [Fact]
    public void A_tap_completes_a_reward_flight()
    {
        ResourcePill coins = null!;
        using var game = Stage.Play(_ => coins = UiKit.Kit.Resource(Canvas.Add("Page"), Icon.Coin, 100).At(758, 29));
        var landed = 0;
        UiKit.Kit.Send(Icon.Coin, new Vector2(540, 960), coins, icons: 8).OnComplete(() => landed++);
        game.Advance(0.5f);
        Assert.Equal(0, landed);
        game.Advance(1.5f);
        Assert.Equal(1, landed);

        UiKit.Kit.Send(Icon.Coin, new Vector2(540, 960), coins, icons: 8).OnComplete(() => landed++);
        // At 0.2 seconds the icons are still under way, since the first flight had not landed at
        // 0.5. The tap is far from the pill and still has to finish the flight.
        game.Advance(0.2f);
        game.Tap(new Vector2(5, 5));
        game.Frame();
        Assert.Equal(2, landed);
        Assert.Null(Scenes.FindObject("Flying rewards"));
    }
}
