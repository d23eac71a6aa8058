/*
 * Builds the sheet's controls once in BuildLook and refills or recolours them later. The pages
 * waiting, choice and form take turns through Popup.TurnTo, while the sign, the error line and the
 * folder tile sit beside them in the popup's content. The fields have no value until BuildLook has
 * run, so the methods that show a page depend on it. ShowPurpose adapts the look to each request,
 * and BuildRows refills the choice page whenever the accounts are shown.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class SignInSheet
{
    const float Wide = 812;
    const float RowHeight = 112;
    const float RowSpacing = 14;
    /// <summary>
    /// Caps the height of the list, not the number of accounts in it.
    /// </summary>
    const int MostRows = 4;

    static readonly SKColor warningRed = Palette.Red.Dark(0.3f);

    Picture sign;
    SceneObject waiting;
    SceneObject choice;
    SceneObject rows;
    SceneObject form;
    Label accountName;
    CandyField nameField;
    CandyField passwordField;
    Label rule;
    CandyButton submitButton;
    Label error;
    Label folder;
    CandyButton folderButton;

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("SignIn_Title"), Palette.Blue);
        CloudAccountPage.MakeBackButton(popup);
        sign = CloudScene.Add(popup.Content, new IconArt(Icon.Key, 120));
        AddSentence(waiting = popup.AddPage(), Texts.Get("CloudAccount_Working"), 54).Style = new TextStyle("display", 54, Palette.Ink);
        BuildChoice(choice = popup.AddPage());
        BuildForm(form = popup.AddPage());
        error = AddSentence(popup.Content, "", 36);
        error.Color = warningRed;
        BuildFolder(popup.Content);
    }

    /// <summary>While the account is being deleted, the sheet asks for the last consent, and must not look like a sign-in.</summary>
    void ShowPurpose()
    {
        // The same sheet serves one request after another, so both cases set each colour and text;
        // otherwise the red of a deletion would stay for the next sign-in.
        var isDeleting = CloudAccountDeletionPanel.IsDeleting;
        var popup = Popup!;
        popup.Title.Text = Texts.Get(isDeleting ? "CloudAccount_DeletionTitle" : "SignIn_Title");
        popup.Ribbon.RibbonColor = isDeleting ? Palette.Red : Palette.Blue;
        sign.Art = new IconArt(isDeleting ? Icon.Warning : Icon.Key, 120);
        submitButton.Color = isDeleting ? Palette.Red : Palette.Green;
        rule.Color = isDeleting ? warningRed : Palette.Ink;
    }

    static Label AddSentence(SceneObject parent, Phrase text, float size)
    {
        var label = Kit.Sentence(parent, text, size);
        label.Object.Add<LayoutElement>(element => element.PreferredWidth = Wide);
        return label;
    }

    void BuildChoice(SceneObject page)
    {
        AddSentence(page, Texts.Get("SignIn_Choose"), 54).Style = new TextStyle("display", 54, Palette.Ink);
        rows = Kit.Column(page, 0);
        QuietButton.Add(page, new PlusArt(64), Texts.Get("SignIn_New"), Wide, 116).Clicked = () => ShowForm(null);
    }

    void BuildRows(IReadOnlyList<CloudAccount> known)
    {
        // The loop runs over a copy of the children, so it doesn't matter whether Destroy changes
        // that collection at once.
        foreach (var old in rows.Children.ToList())
            old.Destroy();

        // Each row counts with its spacing: two accounts give 2 × (112 + 14) = 252, and four or
        // more give 504.
        var list = Kit.List(rows, Wide, Math.Min(known.Count, MostRows) * (RowHeight + RowSpacing), RowSpacing);
        foreach (var account in known)
        {
            var row = Kit.Button(list.Content, "", Palette.Blue, Wide, RowHeight);
            row.Clicked = () => ShowForm(account);
            Kit.Picture(row.Face, new IconArt(account.HasPassword ? Icon.Lock : Icon.House, 66));
            var name = Kit.Heading(row.Face, account.Name, 50, Palette.Blue);
            // Players type these names themselves, so anything in them that resembles a tag has to
            // appear as plain text.
            name.ReadsTags = false;

            // Accounts that were made in different folders can have the same name.
            if (account.UserId == CloudAccountService.LocalOwnerUserId)
                Kit.Heading(row.Face, Texts.Get("Gameplay_LevelFormat", GetSetPlayerDataValues.GetCheckPointRealStage()), 36, Palette.Blue);
        }
    }

    void BuildForm(SceneObject page)
    {
        accountName = AddSentence(page, "", 60);
        accountName.Style = new TextStyle("display", 60, Palette.Ink);
        accountName.ReadsTags = false;
        nameField = Kit.Field(page, Texts.Get("SignIn_Name"), Wide, 112);
        nameField.LengthLimit = ICloudAccounts.LongestName;
        // The lambda reads passwordField only when the name is submitted, so it may be written
        // before that field is assigned.
        nameField.Submitted = () => passwordField.BeginTyping();
        passwordField = Kit.PasswordField(page, Texts.Get("SignIn_Password"), Wide, 112);
        // Submitting the password field bypasses the button, which is why Submit itself checks
        // whether the button is interactable.
        passwordField.Submitted = () => _ = Submit();
        rule = AddSentence(page, "", 34);
        // ShowRule can put the name of another account into this text.
        rule.ReadsTags = false;
        submitButton = Kit.Button(page, Texts.Get("SignIn_Confirm"), Palette.Green, Wide, 150, 76);
        submitButton.Clicked = () => _ = Submit();
    }

    /// <summary>Where everything is kept.</summary>
    void BuildFolder(SceneObject parent)
    {
        // The text ends at 28 + 530 = 558 and the button starts at 812 - 236 = 576, which leaves
        // 18 between them. A longer translation has to fit this width.
        const float Text = 530;
        var tile = Kit.Picture(parent, new TileArt(Wide, 150, TileArt.Gold)).Object;
        Kit.Sentence(tile, Texts.Get("SignIn_Folder"), 32, Palette.OnMaple).Aligned(TextAlign.Left).At(28, 12, Text, 74);
        folder = Kit.Name(tile, size: 30, color: Palette.OnMaple).At(28, 112, Text);
        folderButton = Kit.Button(tile, Texts.Get("SignIn_ChangeFolder"), Palette.Blue, 212, 92, 40).At(Wide - 236, 26);
        folderButton.Clicked = () => _ = ChangeFolder();
    }
}
