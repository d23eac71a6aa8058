/*
 * Opens and closes the in-level menu and carries out its buttons. ActivationAccordionMenu
 * activates the object and starts Open, or starts Close, which deactivates the object once the
 * buttons have left. WhenActive decides which buttons exist before it lays them out. The three
 * switch handlers flip a value in PlayerSwitches and redraw, while quitting or the end of a level
 * hides the menu at once, without Close.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The in-level menu: a column of round buttons below the settings button.</summary>
public sealed partial class AccordionSettingsUIController : Component, IBackPressed
{
    const float StaggerSeconds = 0.05f;
    const float ButtonSeconds = 0.2f;

    Sequence? accordionAnimationRoutine;

    public static AccordionSettingsUIController? Instance => The<AccordionSettingsUIController>();

    public void ActivationAccordionMenu(bool value)
    {
        // A request during a running sequence is dropped, not queued. Open's sequence lasts about
        // 0.2 s, four steps of 0.05, so the menu can be closed while its last button still slides.
        if (accordionAnimationRoutine is { IsRunning: true })
            return;

        if (value)
            Object.SetActive(true);

        accordionAnimationRoutine = StartSequence(value ? Open() : Close());
    }

    public bool BackPressed()
    {
        // Back counts as handled even if the request to close is dropped.
        ActivationAccordionMenu(false);
        return true;
    }

    protected override void WhenActive()
    {
        var config = GlobalVariables.RemoteConfigRecord;
        // Only an explicit 0 in the configuration removes the button; without a configuration the
        // pattern doesn't match and the button shows.
        music.Object.SetActive(config is not { Music: 0 });
        sound.Object.SetActive(config is not { Sound: 0 });
        haptic.Object.SetActive(IHaptics.Current.CanVibrate);
        // Must follow the three SetActive calls, because the layout skips inactive buttons.
        SetPositionsOfSubButtons();
        ShowSwitches();
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, HideAfterLevel);
    }

    /// <summary>A state change can hide the menu in the middle of its animation.</summary>
    protected override void WhenInactive()
    {
        // Without the reset, a menu hidden while open would keep its gear turned by -90 degrees at
        // the next opening.
        Tweens.KillOf(settingsIcon.Face);
        settingsIcon.Face.Transform.LocalRotation = Quaternion.Identity;
    }

    /// <summary>A level that is over can't be given up any more.</summary>
    void HideAfterLevel(GameStateChangedEParams change)
    {
        if (change.GameState is GameStates.LEVEL_COMPLETE or GameStates.LEVEL_FAIL)
            Object.SetActive(false);
    }

    void OnClickSoundButton()
    {
        PlayerSwitches.Sounds = !PlayerSwitches.Sounds;
        ShowSwitches();
    }

    void OnClickMusicButton()
    {
        PlayerSwitches.Music = !PlayerSwitches.Music;
        ShowSwitches();
    }

    void OnClickHapticButton()
    {
        PlayerSwitches.Vibration = !PlayerSwitches.Vibration;
        ShowSwitches();
    }

    void OnClickQuitButton()
    {
        Object.SetActive(false);
        RestartUIController.Instance?.Ask(RestartLocation.Settings);
    }

    static void OnClickCloseAccordionMenu() => UIManager.Instance?.SettingsButtonClicked();

    IEnumerator<Wait> Open()
    {
        RotateSettingsIcon(-90);
        backgroundImage.Color = backgroundImage.Color.WithAlpha(0);
        backgroundImage.FadeTo(1, 0.3f);
        namesGroup.Alpha = 0;
        namesGroup.FadeTo(1, 0.3f);
        // All buttons are moved out first, as the last one waits 0.15 s for its turn in the loop
        // below.
        foreach (var button in subButtons)
            PlaceAt(button, HiddenX);

        foreach (var button in subButtons)
        {
            button.SlideXTo(ShownX, ButtonSeconds).With(Ease.OutBack, Motions.Overshoot);
            yield return StaggerSeconds;
        }
    }

    IEnumerator<Wait> Close()
    {
        RotateSettingsIcon(0);
        backgroundImage.FadeTo(0, 0.4f);
        namesGroup.FadeTo(0, ButtonSeconds);
        foreach (var button in subButtons.Reverse())
        {
            button.SlideXTo(HiddenX, ButtonSeconds).With(Ease.InBack, Motions.Overshoot);
            yield return StaggerSeconds;
        }

        // The last button has just started, so its slide needs this wait. In all 4 * 0.05 + 0.2 =
        // 0.4 s pass, which also covers the fade of the background.
        yield return ButtonSeconds;
        Object.SetActive(false);
    }

    void RotateSettingsIcon(float angle)
    {
        Tweens.KillOf(settingsIcon.Face);
        settingsIcon.Face.TurnTo(new Vector3(0, 0, angle), 0.5f).With(Ease.OutBounce);
    }
}
