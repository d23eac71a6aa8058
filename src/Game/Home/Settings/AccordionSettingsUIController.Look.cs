using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class AccordionSettingsUIController
{
    const float Diameter = 132;
    const float HiddenX = -200;
    const float ShownX = 57;
    const float FirstY = -91;
    const float Step = 171;

    Picture backgroundImage;
    CandyButton settingsIcon;
    CandyButton sound;
    CandyButton music;
    CandyButton haptic;

    /// <summary>From the top.</summary>
    CandyButton[] subButtons = [];

    protected override void BuildLook()
    {
        Kit.Fade(Object, inSeconds: 0);
        backgroundImage = Picture.Add(Object, new DimmingArt(), "Background");
        backgroundImage.Object.Transform.Fill();
        backgroundImage.Object.Add<Button>().Clicked = OnClickCloseAccordionMenu;

        settingsIcon = Kit.IconButton(Object, Icon.Gear, side: 84).At(24, 22);
        settingsIcon.Clicked = OnClickCloseAccordionMenu;
        var menu = Object.AddChild("Menu");
        menu.Transform.PlaceAt(37, 105, 0, 0);
        sound = AddButton(menu, Icon.Speaker, OnClickSoundButton);
        music = AddButton(menu, Icon.Note, OnClickMusicButton);
        haptic = AddButton(menu, Icon.Vibration, OnClickHapticButton);
        var quit = AddButton(menu, Icon.House, OnClickQuitButton);
        quit.Color = Palette.Red;
        subButtons = [sound, music, haptic, quit];
    }

    static CandyButton AddButton(SceneObject menu, Icon icon, Action clicked)
    {
        var button = Kit.IconButton(menu, icon, side: Diameter).CentredAt(ShownX, -FirstY);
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
        sound.Color = ColorOf(PlayerSwitches.Sounds);
        music.Color = ColorOf(PlayerSwitches.Music);
        haptic.Color = ColorOf(PlayerSwitches.Vibration);
    }

    static SKColor ColorOf(bool isOn) => isOn ? Palette.Blue : Palette.Disabled;

    static void PlaceAt(CandyButton button, float x) =>
        button.Object.Transform.AnchoredPosition = new Vector2(x, button.Object.Transform.AnchoredPosition.Y);
}
