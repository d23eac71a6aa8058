/*
 * Builds a day's highlight, background and two labels once; ShowFace then redraws the background
 * and labels. CheckButtonStatus calls it after setting Face, and CurrentDay has to be set before
 * that too.
 */
namespace Quenmarsh.Calendar;

partial class DayButton
{
    SceneObject highlight;
    Picture background;
    Label dayText;
    Label todayText;

    protected override void BuildLook()
    {
        Object.Add<TouchArea>();
        Object.Add<Button>().Clicked = OnClick;
        highlight = Object.AddChild("Highlight");
        Kit.Glow(highlight, 100, Palette.Glow.Fade(0.8f));
        Kit.Picture(highlight, new DayRingArt());
        highlight.SetActive(false);
        background = Kit.Picture(Object, new DayArt(DayFace.Disabled));
        dayText = Kit.Number(Object);
        todayText = Kit.Number(Object, Texts.Get("Calendar_Today"), 24, Palette.Orange.Dark(0.55f)).At(DayArt.Width / 2, 80, 106);
    }

    void ShowFace()
    {
        var isToday = Face == DayFace.Today;
        background.Art = new DayArt(Face);
        dayText.Text = $"{CurrentDay.Day}";
        dayText.Style = DayArt.NumberStyle(Face);
        // Today's number moves up from 51 to 38 to leave room for the label at 80.
        dayText.At(DayArt.Width / 2, isToday ? 38 : 51);
        todayText.Object.SetActive(isToday);
    }
}
