namespace Quenmarsh.Vellacor.Endless;

partial class ChallengeModeLevelComplete
{
    /// <summary>Also shown by the fireworks before the panel.</summary>
    internal static readonly IconArt Prize = new(Icon.Trophy, 340);

    Label calendarHint;
    ResourcePill reward;

    public CandyButton ContinueButton { get; private set; }

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Challenge_CompleteTitle"), Palette.Teal, closes: false);
        popup.Celebrate();

        // Only then do the fireworks come first.
        popup.TakesOverPrize = ChallengeDay.IsCalendarOn;
        popup.Title.Case = LetterCase.Upper;
        Kit.Picture(popup.Prize, Prize);
        ChallengeSceneArt.Add(popup.Content, new DoneArt(170), isSolved: true);
        Kit.Title(popup.Content, Texts.Get("Challenge_CompleteDescription"), size: 66, on: Palette.Teal);
        calendarHint = Kit.Sentence(popup.Content, Texts.Get("Challenge_CompleteCalendarHint"), size: 40);
        reward = Kit.Resource(popup.Content, Icon.Coin, width: 240);
        ContinueButton = Kit.Button(AddButtonRow(popup.Content, 142), Texts.Get("System_Continue"), width: 520, height: 142);
        ContinueButton.Clicked = OnClickContinueButton;
    }

    void FetchContinueWithRewardOrNot(int amount)
    {
        reward.Value = amount;
        reward.Object.SetActive(amount != 0 && !ChallengeDay.IsCalendarOn);
        calendarHint.Object.SetActive(ChallengeDay.IsCalendarOn);
    }
}
