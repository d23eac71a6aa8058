/*
 * Builds the look of the screen that announces the calendar: a ribbon, a sample calendar page, a
 * row of chests, a sentence, a button and confetti.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.Calendar;

partial class CalendarWellDoneUI
{
    const float ConfettiSeconds = 1.5f;

    Label descriptionText;

    protected override void BuildLook()
    {
        AddStage(prizeY: 800, Palette.Teal);
        Kit.Ribbon(popUpBackground, Texts.Get("Calendar_WellDone_Title"), Palette.Teal, width: 760).CentredAt(Middle, 330);
        AddPad(popUpBackground.AddChild("Pad").At(Middle - 290, 500, 580, 480));
        // Each chest is 14 larger than the one before, 196 further along and 6 less in y: index 0
        // has size 160 at (240, 1070), index 1 has 174 at (436, 1064).
        foreach (var (index, tier) in HomepageChestUI.Tiers.Index())
            Kit.Chest(popUpBackground, tier, 160 + 14 * index).CentredAt(240 + 196 * index, 1070 - 6 * index);

        // Stays without text here; RefreshText fills it when the screen becomes active.
        descriptionText = Kit.Sentence(popUpBackground, size: 46, color: SKColors.White).At(110, 1210, 860, 210);
        AddButton(Texts.Get("Calendar_WellDone_Continue"), OnClickContinueButton);
        Kit.Confetti(Object, ConfettiSeconds);
    }

    /// <summary>A small calendar page with some days won.</summary>
    static void AddPad(SceneObject pad)
    {
        const int Columns = 4, Days = 8, Today = 6;
        Kit.Picture(pad, new SheetArt(580, 440)).At(0, 0);
        Kit.Picture(pad, new CalendarHeaderArt(580, Palette.Teal)).At(0, 0);
        Kit.Heading(pad, Texts.Get("MainMenu_TabCalendar"), 58, Palette.Teal).At(290, 66, 480);
        for (var day = 1; day <= Days; day++)
        {
            // Days 1 to 5 look won, 6 is today, and 7 and 8 are disabled.
            var face = day < Today ? DayFace.Completed : day == Today ? DayFace.Today : DayFace.Disabled;
            // Four days fill a row, so day 6 falls in column 1 of row 1, at (226, 332).
            var cell = Kit.Picture(pad, new DayArt(face)).CentredAt(98 + 128 * ((day - 1) % Columns), 204 + 128 * ((day - 1) / Columns));
            Kit.Number(cell, $"{day}").Style = DayArt.NumberStyle(face);
        }
    }
}
