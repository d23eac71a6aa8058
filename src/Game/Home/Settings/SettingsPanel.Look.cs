/*
 * Builds the settings panel from top to bottom: a music box above the sheet, three switches, the
 * account column, then the entries, the version line and the hidden support rows. Nothing here
 * reads the stored settings; WhenActive fills in the values and decides which parts are shown. The
 * buttons call the handlers in the other half of the class or go straight to a manager.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class SettingsPanel
{
    /// <summary>
    /// Taken from the picker, so that the entries line up with it.
    /// </summary>
    const float RowWidth = LanguageSpinnerUI.Width;
    const float RowHeight = LanguageSpinnerUI.Height;
    const float SheetDrop = 150;

    SettingsSwitch music;
    SettingsSwitch sound;
    SettingsSwitch vibration;
    CandyButton privacyButton;
    CandyButton restartButton;
    CandyButton deleteAccountButton;
    SceneObject installationIdContainer;
    Label installationIdShortText;
    Label abNameText;

    public LanguageSpinnerUI LanguageSpinner { get; private set; }

    public CandyField PasswordField { get; private set; }

    /// <summary>A column below the switches for the cloud account's card, hidden until it is filled.</summary>
    public SceneObject AccountRoot { get; private set; }

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Settings_Title"), Palette.Blue);
        // Makes room above the sheet for the music box.
        popup.Sheet.Transform.AnchoredPosition = new Vector2(0, -SheetDrop);
        popup.Prize.AddChild("Music box").Add<MusicBox>().Object.Transform.AnchoredPosition = new Vector2(0, -20);

        var switches = Kit.Row(popup.Content, 25);
        // The callback only writes the setting. Its present value arrives through Show each time
        // the panel becomes active.
        music = SettingsSwitch.Add(switches, SettingsSign.Notes, Texts.Get("Settings_Music"), Palette.Pink, static isOn => PlayerSwitches.Music = isOn);
        sound = SettingsSwitch.Add(switches, SettingsSign.Speaker, Texts.Get("Settings_Sound"), Palette.Orange, static isOn => PlayerSwitches.Sounds = isOn);
        vibration = SettingsSwitch.Add(
            switches, SettingsSign.Phone, Texts.Get("Settings_Vibration"), Palette.Teal, static isOn => PlayerSwitches.Vibration = isOn);
        // Added between the switches and the entries because the column lays out its children in
        // order.
        AccountRoot = Kit.Column(popup.Content);
        AccountRoot.SetActive(false);

        // A column of its own makes the picker its first row. The language list is placed 10 below
        // the top row's height, so anything above the picker in the same column would put the list
        // in the wrong place.
        var column = Kit.Column(popup.Content, 18);
        LanguageSpinner = column.AddChild("Language").Add<LanguageSpinnerUI>();
        AddEntry(column, SettingsSign.Chat, Texts.Get("Settings_Support"), static () => SupportDeskManager.Instance?.ShowFAQs()).Object.Add<SupportDeskBadge>();
        privacyButton = AddEntry(column, SettingsSign.Shield, Texts.Get("Settings_Privacy"), static () => GDPRController.Instance?.GetGDPR());
        deleteAccountButton = AddEntry(column, SettingsSign.Bin, Texts.Get("Settings_DeleteAccount"), OnClickDeleteAccountButton);
        restartButton = Kit.Button(column, Glyph.Restart, Texts.Get("Settings_Restart"), Palette.Orange, RowWidth, RowHeight);
        restartButton.Clicked = OnClickRestartButton;
        AddVersion(column);
        AddSupportRows(column);
        // Comes after AccountRoot and the rows have been made, so they exist when the account part
        // starts.
        Object.Add<CloudAccountSettings>();
    }

    /// <summary>
    /// Adds a quiet button as wide and high as the picker and returns it, so that the caller can
    /// keep it or attach a badge.
    /// </summary>
    static CandyButton AddEntry(SceneObject column, SettingsSign sign, Phrase text, Action clicked)
    {
        var button = QuietButton.Add(column, new SettingsSignArt(sign, 88), text, RowWidth, RowHeight);
        button.Clicked = clicked;
        return button;
    }

    void AddVersion(SceneObject column)
    {
        var line = column.AddChild("Version");
        line.Transform.Size = new Vector2(RowWidth, 50);
        // The line looks like plain text; the touch area and button let it receive the taps that
        // OnClickVersionButton counts.
        line.Add<TouchArea>();
        line.Add<Button>().Clicked = OnClickVersionButton;
        Kit.Caption(line, Texts.Get("Settings_VersionFormat", Texts.Get("Settings_Version"), Runtime.Current.Host.Device.Version));
    }

    /// <summary>
    /// Builds the rows with the installation id and the password field. They stay hidden until
    /// enough taps on the version line show their container. The last label has a switch of its
    /// own, so it appears only when both it and the container are active.
    /// </summary>
    void AddSupportRows(SceneObject column)
    {
        installationIdContainer = Kit.Column(column, 12);
        var idRow = Kit.Row(installationIdContainer);
        installationIdShortText = Kit.Name(idRow);
        Kit.Button(idRow, Texts.Get("Settings_CopyId"), Palette.Blue, 240, 84).Clicked = OnClickInstallationIdCopyButton;

        var passwordRow = Kit.Row(installationIdContainer);
        PasswordField = Kit.PasswordField(passwordRow, Texts.Get("Settings_Password"));
        Kit.Button(passwordRow, Texts.Get("Settings_Unlock"), Palette.Blue, 240, 84).Clicked = OnClickOpenDebugConsole;

        abNameText = Kit.Name(installationIdContainer, size: 30, color: Palette.SoftInk);
        abNameText.Object.SetActive(false);
        installationIdContainer.SetActive(false);
    }
}
