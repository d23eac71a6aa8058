/*
 * Lays out the card and keeps the parts that change later in fields. ShowTip fills in the picture
 * and texts once per showing, and ShowCountdown redraws the bar each frame from elapsed. The
 * picture reports a click to LocalAdMediation, while the close button goes through CloseEarly.
 */
namespace Quenmarsh.Vellacor.Endless.Ads;

partial class PlaceholderAdCard
{
    const float SheetWidth = 920;
    const float ContentWidth = 812;
    const float SceneHeight = 460;

    Picture scene;
    Label tip;
    Label promise;
    ProgressBar bar;

    public CandyButton CloseButton { get; private set; }

    protected override void BuildLook()
    {
        Picture.Add(Object, new BackdropArt(Screen.Width, Screen.Height));
        // Catches touches beside the sheet, which would otherwise fall through to whatever lies
        // below.
        Picture.Add(Object, new DimmingArt()).CatchesTouches = true;

        var sheet = Kit.Picture(Object, new SheetArt(SheetWidth, 1130)).At(80, 400).Object;
        Kit.Ribbon(sheet, Texts.Get("Ads_CardTitle"), Palette.Purple).CentredAt(SheetWidth / 2, 2);
        CloseButton = Kit.CloseButton(sheet).CentredAt(SheetWidth - 30, 24);
        CloseButton.Clicked = CloseEarly;

        // The first tip's icon only fills the picture until ShowTip replaces it.
        scene = Kit.Picture(sheet, new IconSceneArt(ContentWidth, SceneHeight, Palette.Purple, tips[0].Icon)).At(54, 104);
        scene.CatchesTouches = true;
        scene.Object.Add<Button>().Clicked = static () => LocalAdMediation.Current?.Click();
        Kit.Badge(scene, Texts.Get("Ads_CardTip"), Palette.Orange, 64).CentredAt(ContentWidth / 2, SceneHeight);

        tip = Kit.Sentence(sheet, size: 44).At(SheetWidth / 2, 710, ContentWidth);
        bar = Kit.Bar(sheet, ContentWidth, Palette.Green, height: 64).At(54, 830);
        promise = Kit.Sentence(sheet, size: 36).At(SheetWidth / 2, 950, ContentWidth);
        Kit.Caption(sheet, Texts.Get("Ads_CardPlaceholder"), 28).At(SheetWidth / 2, 1040, ContentWidth);
    }

    void ShowTip((string TextKey, string Icon) shown, bool isRewarded)
    {
        scene.Art = new IconSceneArt(ContentWidth, SceneHeight, Palette.Purple, shown.Icon);
        tip.Text = Texts.Get(shown.TextKey);
        promise.Text = Texts.Get(isRewarded ? "Ads_CardRewardHint" : "Ads_CardBreakHint");
    }

    void ShowCountdown()
    {
        // With 1.2 of 5 seconds gone, the share is 0.24 and the text shows 4, from 3.8 rounded up.
        // The last frame can overshoot, so 5.02 is held at a full bar and 0.
        bar.Share = Math.Min(1, elapsed / Seconds);
        bar.Text = Texts.Get("Ads_CardSecondsFormat", (int)MathF.Ceiling(Math.Max(0, Seconds - elapsed)));
    }
}
