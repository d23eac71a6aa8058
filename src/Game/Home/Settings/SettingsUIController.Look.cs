/*
 * Builds a simpler settings popup: three rows with toggles, then buttons for support and privacy,
 * and the version. The toggles write straight to PlayerSwitches, while WhenActive reads the stored
 * values back into them. The privacy button is kept in a field because WhenActive also decides
 * whether it is shown.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class SettingsUIController
{
    const float RowWidth = 700;
    const float RowHeight = 104;

    CandyToggle sound;
    CandyToggle music;
    CandyToggle vibration;
    CandyButton privacy;

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Settings_Title"), Palette.Blue);
        Kit.Space(popup.Content, 0);
        sound = AddSwitch(popup.Content, Icon.Speaker, "Settings_Sound", static isOn => PlayerSwitches.Sounds = isOn);
        music = AddSwitch(popup.Content, Icon.Note, "Settings_Music", static isOn => PlayerSwitches.Music = isOn);
        vibration = AddSwitch(popup.Content, Icon.Vibration, "Settings_Vibration", static isOn => PlayerSwitches.Vibration = isOn);
        var help = Kit.Button(popup.Content, Texts.Get("Support_Button"), Palette.Blue, height: 104);
        help.Clicked = static () => SupportDeskManager.Instance?.ShowFAQs();
        help.Object.Add<SupportDeskBadge>();
        privacy = Kit.Button(popup.Content, Texts.Get("PrivacyInfo_Button"), Palette.Blue, height: 104);
        privacy.Clicked = static () => GDPRController.Instance?.GetGDPR();
        Kit.Caption(popup.Content, Texts.Get("Settings_VersionFormat", Runtime.Current.Host.Device.Version));
    }

    /// <summary>
    /// The name serves both as the object's name and as the key of its text. The label runs from
    /// 124 to 524, clear of the toggle centred at 626.
    /// </summary>
    static CandyToggle AddSwitch(SceneObject content, Icon icon, string name, Action<bool> switched)
    {
        var row = content.AddChild(name);
        row.Transform.Size = new Vector2(RowWidth, RowHeight);
        Kit.Picture(row, new IconArt(icon, 84)).CentredAt(50, RowHeight / 2);
        Kit.Sentence(row, Texts.Get(name), 44).Aligned(TextAlign.Left).At(124, RowHeight / 2, 400);
        // The toggle must stay a direct child of its row, because WhenActive hides the vibration
        // row through the toggle's parent.
        var toggle = Kit.Toggle(row).CentredAt(RowWidth - 74, RowHeight / 2);
        toggle.Changed = switched;
        return toggle;
    }
}
