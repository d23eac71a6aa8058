namespace Quenmarsh.Vellacor.Endless;

partial class ChallengeModeQuitUI
{
    protected override void BuildLook()
    {
        var content = AddPopup(Texts.Get("Challenge_QuitTitle"), Palette.Teal).Content;
        ChallengeSceneArt.Add(content, new IconArt(Icon.Calendar, 220));
        Kit.Sentence(content, Texts.Get("Challenge_QuitDescription"), size: 42);
        var choice = Kit.Row(content);
        var quit = Kit.Button(choice, Texts.Get("Challenge_Quit"), Palette.Red, 370, 142, 58);
        quit.Clicked = OnClickConfirmButton;
        var playOn = Kit.Button(choice, Texts.Get("Restart_PlayOn"), width: 370, height: 142, textSize: 58);
        playOn.Clicked = OnClickCloseButton;
        new LabelGroup().Add(quit.Label, playOn.Label);
    }
}
