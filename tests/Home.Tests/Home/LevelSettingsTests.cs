/*
 * Checks the accordion menu inside a level: its music toggle, the header button and back key that
 * open it, and the times when it must stay shut, which are a deal, an armed booster and a won
 * level. The test framework creates a new instance for each case, so each has its own level and
 * its own list of music events. The constructor subscribes that list, and Dispose ends the level.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Home;

public sealed class LevelSettingsTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so the level already exists when the
    /// constructor reads the audio manager's instance.
    /// </summary>
    readonly PlayedLevel level = new();
    readonly List<bool> music = [];

    public LevelSettingsTests() =>
        AudioEventManager.Instance!.Subscribe(AudioEnum.Activation_Music, parameter => music.Add(((ActivationMusicEventParameters)parameter!).Value));

    static AccordionSettingsUIController Menu => AccordionSettingsUIController.Instance!;

    public void Dispose() => level.Dispose();

    [Fact]
    public void The_level_menu_toggles_the_music()
    {
        level.Tap(HeaderUIController.Instance!);
        level.Advance(1);
        // The music button is found by its place, third among the candy buttons. Another button
        // added before it would move the index.
        var button = Menu.Object.AllInChildren<CandyButton>()[2];
        level.Tap(button);
        level.Tap(button);
        level.Tap(button);
        // Music starts switched on, so three taps give off, on, off. An odd number leaves the
        // saved setting different from where it began.
        Assert.Equal([false, true, false], music);
        Assert.False(GlobalVariables.GameData.Settings.Musics);

        level.Tap(GamePlayUIController.Instance!.DealButton);
        level.Advance(1);
        Assert.False(Menu.Object.IsActive);
    }

    [Fact]
    public void The_settings_button_is_disabled_during_a_deal()
    {
        level.Tap(GamePlayUIController.Instance!.DealButton);
        // No time passes between the two taps, so the deal is still running when the header is
        // tapped.
        level.Tap(HeaderUIController.Instance!);
        Assert.False(Menu.Object.IsActive);

        level.Advance(5);
        level.Tap(HeaderUIController.Instance!);
        Assert.True(Menu.Object.IsActive);
    }

    [Fact]
    public void The_back_button_opens_the_menu_and_closes_it()
    {
        level.PressBack();
        level.Advance(1);
        Assert.True(Menu.Object.IsActive);
        level.PressBack();
        level.Advance(1);
        Assert.False(Menu.Object.IsActive);
    }

    /// <summary>From the winning merge to the fireworks, a player who gave up would lose a heart for a level that is won.</summary>
    [Fact]
    public void A_won_level_has_no_menu()
    {
        // The menu is opened before the win, so the test covers both the closing of an open menu
        // and the refusal to open it again.
        level.PressBack();
        level.Advance(1);
        LevelUpPointsController.Instance!.CompleteLevelForDevelopers();
        Assert.False(Menu.Object.IsActive);

        level.Advance(0.2f);
        Assert.Null(UIShowController.Instance!.GetCurrentShowingUI());
        level.PressBack();
        Assert.False(Menu.Object.IsActive);
    }

    /// <summary>
    /// Each booster appears twice, once with the event of its normal end and once with its
    /// cancellation. Both have to enable the button again.
    /// </summary>
    [Theory]
    [InlineData(EventTypesBooster.BOOSTER_HAMMER_HIT_STARTED, EventTypesBooster.BOOSTER_HAMMER_RETURN_ENDED)]
    [InlineData(EventTypesBooster.BOOSTER_HAMMER_HIT_STARTED, EventTypesBooster.BOOSTER_HAMMER_HIT_CANCELED)]
    [InlineData(EventTypesBooster.BOOSTER_FREE_MOVE_STARTED, EventTypesBooster.BOOSTER_FREE_MOVE_ENDED)]
    [InlineData(EventTypesBooster.BOOSTER_FREE_MOVE_STARTED, EventTypesBooster.BOOSTER_FREE_MOVE_CANCELED)]
    public void The_settings_button_is_disabled_while_a_booster_is_armed(EventTypesBooster taken, EventTypesBooster putAway)
    {
        GameEventManagerBooster.Instance!.Raise(null, taken);
        level.Tap(HeaderUIController.Instance!);
        Assert.False(Menu.Object.IsActive);

        GameEventManagerBooster.Instance.Raise(null, putAway);
        level.Advance(0.3f);
        level.Tap(HeaderUIController.Instance!);
        Assert.True(Menu.Object.IsActive);
    }
}
