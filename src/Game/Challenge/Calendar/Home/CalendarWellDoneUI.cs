/*
 * Fills in its sentence and plays the opening sequence on activation, then hands over to the
 * calendar panel when the player continues.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Calendar;

/// <summary>Announces the unlocked calendar and leads into it.</summary>
public sealed partial class CalendarWellDoneUI : CalendarUIBase, ILanguageChanged
{
    public override bool IsFullScreen => true;

    public void RefreshText() =>
        descriptionText.Text = Texts.Get("Calendar_WellDone_Description", $"<color=#8AE200>{Texts.Get("Calendar_Title")}</color>");

    public void LanguageChanged() => RefreshText();

    public void OnClickContinueButton()
    {
        ChangeActivation(false);
        // Without a CalendarManager the screen only closes.
        CalendarManager.Instance?.SelectedcalendarUI.ShowPanel(isFirstLoad: true, MainPageStates.MainMenu);
    }

    protected override void WhenActive()
    {
        // The sentence is set before the opening sequence, so the popup doesn't open without it.
        RefreshText();
        OpenPopUpSequence();
        base.WhenActive();
    }
}
