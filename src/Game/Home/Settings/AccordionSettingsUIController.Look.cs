/*
 * Builds the controls of the in-level menu and lays them out. BuildLook creates the dimmed
 * background, the gear and the column of buttons; AddButton gives each button a label with the
 * same click action. The other half of the class calls SetPositionsOfSubButtons and ShowSwitches
 * on activation, so the rows and colours follow the configuration and the player's switches. The
 * lists of buttons and labels are matched by index and must keep the same order.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class AccordionSettingsUIController
{
    const float Diameter = 132;
    const float DiscDiameter = 102;
    const float HiddenX = -200;
    const float ShownX = 57;
    const float FirstY = -91;
    const float Step = 171;
    const float MenuY = 105;
    const float NameX = 384;

    /// <summary>
    /// Holds the strike-out picture of the three switch buttons. The quit button has no entry, so
    /// ShowSwitch can't be called for it.
    /// </summary>
    readonly Dictionary<CandyButton, SceneObject> strikes = [];
    Picture backgroundImage;
    CandyButton settingsIcon;
    CandyButton sound;
    CandyButton music;
    CandyButton haptic;

    /// <summary>The button labels, which fade in while the buttons slide in.</summary>
    readonly List<SceneObject> names = [];
    Group namesGroup;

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
        namesGroup = Object.AddChild("Names").Add<Group>();
        namesGroup.Object.Transform.Fill();
        var menu = Object.AddChild("Menu");
        menu.Transform.PlaceAt(33, MenuY, 0, 0);
        sound = AddButton(menu, Icon.Speaker, "Settings_Sound", OnClickSoundButton);
        music = AddButton(menu, Icon.Note, "Settings_Music", OnClickMusicButton);
        haptic = AddButton(menu, Icon.Vibration, "Settings_Vibration", OnClickHapticButton);
        foreach (var button in (CandyButton[])[sound, music, haptic])
            strikes[button] = Kit.Picture(button, new StrikeOutArt(0.66f * Diameter)).Object;

        var quit = AddButton(menu, Icon.BrokenHeart, "Settings_Home", OnClickQuitButton);
        quit.Color = Palette.Red;
        // Keep this in the order of the AddButton calls above: each call appends a label to the
        // names, and the layout pairs the two lists by position.
        subButtons = [sound, music, haptic, quit];
    }

    CandyButton AddButton(SceneObject menu, Icon icon, string name, Action clicked)
    {
        var button = Kit.IconButton(menu, icon, side: Diameter).CentredAt(ShownX, -FirstY);
        // Half the side as corner radius, 66 of 132, turns the square body into a circle.
        button.BodyArt = button.BodyArt with { Radius = Diameter / 2 };
        button.Clicked = clicked;

        // The icons have the colours of their buttons, so they lie on a light disc.
        Kit.Picture(button.Face.Parent!, new ChipArt(DiscDiameter, Palette.Cream))
            .At((Diameter - DiscDiameter) / 2, (Diameter - DiscDiameter) / 2 - 5, DiscDiameter, DiscDiameter).Object.SiblingIndex = 0;
        names.Add(AddName(Texts.Get(name), clicked));
        return button;
    }

    /// <summary>A label that is clickable like its button.</summary>
    SceneObject AddName(Phrase text, Action clicked)
    {
        var name = namesGroup.Object.AddChild("Name");
        name.Transform.Size = new Vector2(400, Diameter);
        name.Add<TouchArea>();
        name.Add<Button>().Clicked = clicked;
        Kit.Heading(name, text, 50).Align = TextAlign.Left;
        return name;
    }

    /// <summary>
    /// Stacks the active buttons without gaps, since y moves on only for a row that shows. Without
    /// the vibration button, quit takes the third row at -91 - 2 * 171 = -433 and not the fourth at
    /// -604. Buttons are put at HiddenX, ready for the slide of Open.
    /// </summary>
    void SetPositionsOfSubButtons()
    {
        var y = FirstY;
        foreach (var (button, name) in subButtons.Zip(names))
        {
            // The label copies its button's state, so the buttons must be switched on or off
            // before this method runs.
            name.SetActive(button.Object.ActiveSelf);
            if (!button.Object.ActiveSelf)
                continue;

            button.Object.Transform.AnchoredPosition = new Vector2(HiddenX, y);
            // Labels hang under the full-size names group and not under the menu, so the menu's
            // own offset is added and the sign turned: the first row gives 105 + 91 = 196.
            name.CentredAt(NameX, MenuY - y);
            y -= Step;
        }
    }

    void ShowSwitches()
    {
        ShowSwitch(sound, PlayerSwitches.Sounds);
        ShowSwitch(music, PlayerSwitches.Music);
        ShowSwitch(haptic, PlayerSwitches.Vibration);
    }

    void ShowSwitch(CandyButton button, bool isOn)
    {
        button.Color = isOn ? Palette.Blue : Palette.Disabled;
        strikes[button].SetActive(!isOn);
    }

    /// <summary>
    /// Moves a button sideways only; its Y keeps the row that the layout gave it.
    /// </summary>
    static void PlaceAt(CandyButton button, float x) =>
        button.Object.Transform.AnchoredPosition = new Vector2(x, button.Object.Transform.AnchoredPosition.Y);
}
