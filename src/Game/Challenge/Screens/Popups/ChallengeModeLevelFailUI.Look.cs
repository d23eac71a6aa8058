namespace Quenmarsh.Vellacor.Endless;

partial class ChallengeModeLevelFailUI
{
    const float OfferWidth = 640;
    const float OfferHeight = 142;
    const float ChoiceWidth = 308;
    const float ChoiceHeight = 104;
    const float SymbolLength = 230;

    Picture symbol;
    Label description;
    SceneObject offer;

    public AddMoveToChallengeLevelButton PlusMoveButton { get; private set; }

    public AddTimeToChallengeLevelButton PlusTimeButton { get; private set; }

    public ChallengeModeRetryButton RetryButton { get; private set; }

    public CandyButton NoThanksButton { get; private set; }

    protected override void BuildLook()
    {
        var content = AddPopup(Texts.Get("Challenge_OutOfMoves"), Palette.Red, closes: false).Content;
        symbol = ChallengeSceneArt.Add(content, new IconArt(Icon.AlarmClock, SymbolLength));
        description = Kit.Sentence(content, size: 42);

        offer = AddButtonRow(content, OfferHeight);
        PlusMoveButton = AddOffer(offer, Texts.Get("Challenge_AddMoves", AddMoveToChallengeLevelButton.GiveableMoveCount)).Add<AddMoveToChallengeLevelButton>();
        PlusTimeButton = AddOffer(offer, Texts.Get("Challenge_AddTime", AddTimeToChallengeLevelButton.GiveableSeconds)).Add<AddTimeToChallengeLevelButton>();

        var choice = AddButtonRow(content, ChoiceHeight);
        var left = (ChallengeSceneArt.Width - OfferWidth) / 2;
        NoThanksButton = Kit.Button(choice, Texts.Get("Challenge_NoThanks"), Palette.Red, ChoiceWidth, ChoiceHeight, 46).At(left, 0);
        NoThanksButton.Clicked = OnClickNoThanksButton;
        RetryButton = Kit.AdButton(choice, Texts.Get("Challenge_Retry"), Palette.Blue, ChoiceWidth, ChoiceHeight)
            .At(left + OfferWidth - ChoiceWidth, 0).Object.Add<ChallengeModeRetryButton>();
    }

    static SceneObject AddOffer(SceneObject row, Phrase text) => Kit.AdButton(row, text, Palette.Green, OfferWidth, OfferHeight).Object;

    void ShowOfferToGoOn(bool value)
    {
        description.Object.SetActive(value);
        offer.SetActive(value);
    }

    void SelectTitleText(ChallengeLevelFailReason reason)
    {
        var isTime = reason == ChallengeLevelFailReason.TimeConsumed;
        Popup!.Title.Text = Texts.Get(isTime ? "Challenge_OutOfTime" : "Challenge_OutOfMoves");
        symbol.Art = new IconArt(isTime ? Icon.AlarmClock : Icon.PointingFinger, SymbolLength);
        description.Text = isTime
            ? Texts.Get("Challenge_AddTimeDescription", AddTimeToChallengeLevelButton.GiveableSeconds)
            : Texts.Get("Challenge_AddMovesDescription", AddMoveToChallengeLevelButton.GiveableMoveCount);
    }
}
