namespace Quenmarsh.Vellacor.Endless;

partial class ChallengeLevelTimeLimitUI
{
    const string TimeColor = "#FFD700";

    Label completeTimerText;

    public CandyButton ContinueButton { get; private set; }

    protected override void BuildLook()
    {
        var content = AddPopup(Texts.Get("Challenge_TimeLimitTitle"), Palette.Teal, closes: false).Content;
        ChallengeSceneArt.Add(content, new IconArt(Icon.Stopwatch, 230));

        // The gold time needs a dark ground.
        var plate = Kit.Chip(content, Palette.Pill, ChallengeSceneArt.Width, height: 104);
        completeTimerText = Kit.Number(plate, size: 50).At(ChallengeSceneArt.Width / 2, 52, ChallengeSceneArt.Width - 60);
        ContinueButton = Kit.Button(AddButtonRow(content, 142), Texts.Get("Challenge_Start"), width: 520, height: 142);
        ContinueButton.Clicked = OnClickContinueButton;
    }
}
