/*
 * Builds the deletion popup with one page for each step and keeps it in line with flow. BuildLook
 * makes all pages first and then calls Refresh, which picks the page of flow.Step, fills in its
 * texts and turns to it unless it is showing already. Typing goes through OnTyped, which hands the
 * text to flow and updates only the controls. Clicks and the submitted field reach Handle as
 * action names. The widgets follow a change of flow or feedback only when Refresh or ShowButtons
 * runs.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class CloudAccountDeletionPanel
{
    const float Wide = 812;
    const int MostParagraphs = 3;

    static readonly SKColor warningRed = Palette.Red.Dark(0.3f);

    /// <summary>
    /// Refresh and ShowButtons index this without a check, so a new step needs its page here before
    /// flow can reach it.
    /// </summary>
    readonly Dictionary<AccountDeletionStep, DeletionPage> pages = [];
    CloudCastle castle;
    CandyField field;

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("CloudAccount_DeletionTitle"), Palette.Red);
        // Without this button, the way out within the pages is their Cancel button, which
        // ShowButtons ties to CanClose.
        popup.CloseButton.Object.SetActive(false);
        castle = CloudCastle.Add(popup, isFading: true);
        var warning = AddPage(AccountDeletionStep.Warning, "CloudAccount_DeletionWarning");
        AddCancel(warning, "CloudAccount_DeletionCancel", Palette.Green, 152);
        AddPrimary(warning, "CloudAccount_DeletionContinue", Palette.Red, 116, "continue");

        var confirmation = AddPage(AccountDeletionStep.Confirmation, "CloudAccount_DeletionPrompt");
        field = Kit.Field(confirmation.Object, Texts.Get("CloudAccount_DeletionPhrase"), Wide, 124);
        field.Label.Style = new TextStyle("display", 64, Palette.Ink);
        field.Changed = OnTyped;
        field.Submitted = () => Handle("delete");
        AddFeedback(confirmation);
        AddCancel(confirmation, "CloudAccount_DeletionCancel", Palette.Green, 152);
        AddPrimary(confirmation, "CloudAccount_DeletionConfirm", Palette.Red, 116, "delete");

        var retry = AddPage(AccountDeletionStep.Retry, "CloudAccount_DeletionError");
        AddFeedback(retry);
        AddPrimary(retry, "CloudAccount_DeletionRetry", Palette.Green, 152, "delete");
        AddCancel(retry, "CloudAccount_DeletionLater", Palette.Blue, 116);

        var completed = AddPage(AccountDeletionStep.Completed, "CloudAccount_DeletionComplete");
        AddPrimary(completed, "CloudAccount_DeletionRestart", Palette.Green, 152, "restart");
        Refresh();
    }

    DeletionPage AddPage(AccountDeletionStep step, string bodyKey)
    {
        var page = new DeletionPage(Popup!.AddPage(), bodyKey);
        for (var i = 0; i < MostParagraphs; i++)
            page.Paragraphs.Add(AddSentence(page.Object, i == 0 ? 45 : 36));

        // The first paragraph says what matters.
        page.Paragraphs[0].Style = new TextStyle("display", 45, step == AccountDeletionStep.Completed ? Palette.Ink : warningRed);
        return pages[step] = page;
    }

    static Label AddSentence(SceneObject parent, float size)
    {
        var label = Kit.Sentence(parent, size: size);
        label.Object.Add<LayoutElement>(static element => element.PreferredWidth = Wide);
        return label;
    }

    static void AddFeedback(DeletionPage page)
    {
        page.Feedback = AddSentence(page.Object, 36);
        page.Feedback.Color = warningRed;
    }

    void AddPrimary(DeletionPage page, string key, SKColor color, float height, string action) => page.Primary = AddButton(page, key, color, height, action);

    void AddCancel(DeletionPage page, string key, SKColor color, float height) => page.Cancel = AddButton(page, key, color, height, "cancel");

    CandyButton AddButton(DeletionPage page, string key, SKColor color, float height, string action)
    {
        var button = Kit.Button(page.Object, Texts.Get(key), color, Wide, height, 0.45f * height);
        button.Clicked = () => Handle(action);
        return button;
    }

    void OnTyped(string text)
    {
        flow.SetConfirmation(text);
        ShowButtons();
    }

    /// <summary>Shows the page of the step that the deletion has reached.</summary>
    void Refresh()
    {
        var page = pages[flow.Step];
        // Blank lines in the translated text separate its paragraphs. Two paragraphs fill labels 0
        // and 1 and hide label 2; a text may have up to three, as there are no labels for more.
        var paragraphs = Texts.Get(page.BodyKey, Phrase).ToString().Split("\n\n");
        for (var i = 0; i < MostParagraphs; i++)
        {
            page.Paragraphs[i].Object.SetActive(i < paragraphs.Length);
            page.Paragraphs[i].Text = i < paragraphs.Length ? paragraphs[i] : "";
        }

        if (page.Feedback is { } label)
        {
            // Feedback with the same key as the body would only say the same thing twice on one
            // page.
            label.Object.SetActive(feedback is not null && feedback != page.BodyKey);
            label.Text = feedback is null ? "" : Texts.Get(feedback);
        }

        ShowButtons();
        // If the page is showing already, only its texts and buttons change. Going on would wipe
        // what the player has typed.
        if (page.Object.ActiveSelf)
            return;

        field.EndTyping();
        field.SetSilently("");
        // The flow holds its own copy of the typed text, so it is cleared along with the field.
        flow.SetConfirmation("");
        castle.IsGone = flow.Step == AccountDeletionStep.Completed;
        Popup!.TurnTo(page.Object);
        if (flow.Step == AccountDeletionStep.Confirmation)
            field.BeginTyping();
    }

    void ShowButtons()
    {
        var page = pages[flow.Step];
        // Warning and Completed need no phrase. CanSubmit decides for the others: Confirmation
        // wants the matching phrase, Retry only that no request is running.
        page.Primary.Interactable = flow.Step is AccountDeletionStep.Warning or AccountDeletionStep.Completed || flow.CanSubmit(Phrase);
        field.Interactable = flow.CanCancel;
        if (page.Cancel is not { } cancel)
            return;

        cancel.Interactable = CanClose;
        // On the retry page the button disappears while the panel can't be closed; on other pages
        // it stays visible but disabled.
        cancel.Object.SetActive(CanClose || flow.Step != AccountDeletionStep.Retry);
    }

    sealed class DeletionPage(SceneObject at, string bodyKey)
    {
        public SceneObject Object { get; } = at;

        public string BodyKey { get; } = bodyKey;

        public List<Label> Paragraphs { get; } = [];

        /// <summary>What became of the last try.</summary>
        public Label? Feedback { get; set; }

        /// <summary>
        /// Set by AddPrimary before the first Refresh; ShowButtons relies on it for each page.
        /// </summary>
        public CandyButton Primary { get; set; } = null!;

        public CandyButton? Cancel { get; set; }
    }
}
