/*
 * Checks the settings column of a level by tapping its real buttons: the music switch, and when
 * the column opens or closes. The constructor records the music events, and the level is shared by
 * the steps of a test, so the order of taps and waits matters.
 */
using Cabinet;
using Game.Tests.Board;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Home;

public sealed class LevelSettingsTests : IDisposable
{
    readonly PlayedLevel level = new();
    readonly List<bool> music = [];

    public LevelSettingsTests() =>
        AudioEventManager.Instance!.Subscribe(AudioEnum.Activation_Music, parameter => music.Add(((ActivationMusicEventParameters)parameter!).Value));

    static AccordionSettingsUIController Menu => AccordionSettingsUIController.Instance!;

    public void Dispose() => level.Dispose();

    [Fact]
    public void The_music_is_switched_off_and_on_in_the_column_below_the_settings_button()
    {
        level.Tap(HeaderUIController.Instance!);
        // The column gets a second to unfold before its buttons are tapped.
        level.Advance(1);
        var button = Menu.Object.AllInChildren<CandyButton>()[2];
        level.Tap(button);
        level.Tap(button);
        // The third tap leaves the music off, so the stored setting can be told from its state
        // after two taps.
        level.Tap(button);
        Assert.Equal([false, true, false], music);
        Assert.False(GlobalVariables.GameData.Settings.Musics);

        // Dealing closes the open column without a tap on the settings button.
        level.Tap(GamePlayUIController.Instance!.DealButton);
        level.Advance(1);
        Assert.False(Menu.Object.IsActive);
    }

    [Fact]
    public void The_settings_button_rests_while_coins_are_dealt()
    {
        level.Tap(GamePlayUIController.Instance!.DealButton);
        // No time has passed since the deal began, so this tap has no effect. The same tap works
        // after five seconds, when the coins have landed.
        level.Tap(HeaderUIController.Instance!);
        Assert.False(Menu.Object.IsActive);

        level.Advance(5);
        level.Tap(HeaderUIController.Instance!);
        Assert.True(Menu.Object.IsActive);
    }
}
