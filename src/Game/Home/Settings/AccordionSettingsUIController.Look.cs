namespace Quenmarsh.Vellacor.Endless;

partial class AccordionSettingsUIController
{
    const float Diameter = 132;
    const float HiddenX = -200;
    const float ShownX = 94;
    const float FirstY = -196;
    const float Step = 152;

    Picture backgroundImage;
    CandyButton settingsIcon;
    CandyButton sound;
    CandyButton music;
    CandyButton haptic;

    /// <summary>From the top.</summary>
    CandyButton[] subButtons = [];

    protected override void BuildLook()
    {
        backgroundImage = Picture.Add(Object, new DimmingArt(), "Background");
        backgroundImage.Object.Transform.Fill();
        backgroundImage.Object.Add<Button>().Clicked = OnClickCloseAccordionMenu;

        settingsIcon = Kit.IconButton(Object, Icon.Gear, side: 84).At(24, 22);
        settingsIcon.Clicked = OnClickCloseAccordionMenu;
        sound = AddSwitch(OnClickSoundButton);
        music = AddSwitch(OnClickMusicButton);
        haptic = AddSwitch(OnClickHapticButton);
        subButtons = [sound, music, haptic];
    }

    CandyButton AddSwitch(Action clicked)
    {
        var button = Kit.IconButton(Object, Icon.Speaker, side: Diameter).CentredAt(ShownX, -FirstY);
        button.Enamel = button.Enamel with { Radius = Diameter / 2 };
        button.Clicked = clicked;
        return button;
    }

    void SetPositionsOfSubButtons()
    {
        var y = FirstY;
        foreach (var button in subButtons.Where(static button => button.Object.ActiveSelf))
        {
            button.Object.Transform.AnchoredPosition = new Vector2(HiddenX, y);
            y -= Step;
        }
    }

    void ShowSwitches()
    {
        Show(sound, PlayerSwitches.Sounds, Icon.Speaker);
        Show(music, PlayerSwitches.Music, Icon.Note);
        Show(haptic, PlayerSwitches.Vibration, Icon.Vibration);
    }

    static void Show(CandyButton button, bool isOn, Icon icon)
    {
        button.Sign = icon;
        button.Color = isOn ? Palette.Blue : Palette.Disabled;
    }

    static void PlaceAt(CandyButton button, float x) =>
        button.Object.Transform.AnchoredPosition = new Vector2(x, button.Object.Transform.AnchoredPosition.Y);
}
