/*
 * Builds the widgets of the calendar tab once and keeps them in fields that the rest of the class
 * fills and switches. BuildLook adds the scenery, the unlocked screen with gifts, day pad and
 * buttons, then the lock and the notice. No month is shown yet at that point: UpdateCalendar gives
 * the cells their dates, and UpdateUnlockButton sets the price and places the play button.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.Calendar;

partial class CalendarUI
{
    const int MaxDays = 31;
    const int DaysPerRow = 7;
    const float PadTop = 770;
    const float PadWidth = 1032;
    const float ButtonTop = 1568;
    const float ButtonHeight = 134;
    const float NoticeSeconds = 3;

    /// <summary>Right of the 31st, which is larger and tilted while it is selected.</summary>
    const float HintLeft = 500;

    const float HintWidth = 526;

    /// <summary>
    /// Holds the cells in day order, so index 0 is the 1st; UpdateCalendar counts on this when it
    /// adds the index to the first of the month.
    /// </summary>
    readonly List<DayButton> dayList = [];
    CalendarThemeChanger themeChanger;
    CalendarGiftBar giftBar;
    Label monthTitleText;
    CandyButton previousMonthButton;
    CandyButton nextMonthButton;
    Label hintText;
    Label secondHintText;
    CandyButton unlockButton;
    Label priceText;
    PlayButtonCalendar playButton;
    SpeechBubble notice;

    protected override void BuildLook()
    {
        Object.Add<TouchArea>();
        Kit.Surround(Object, Palette.Teal);
        // Has to exist before AddPad runs, which hands it the header and snow pictures.
        themeChanger = AddLayer(Object, "Scenery").Add<CalendarThemeChanger>();
        var unlocked = AddLayer(Object, "UnlockedScreen");
        giftBar = AddLayer(unlocked, "Gifts").Add<CalendarGiftBar>();
        AddPad(unlocked);
        AddButtons(unlocked);
        AddLayer(Object, "Lock").Add<CalendarHomepageLockStateController>(locking => locking.UnlockedScreen = unlocked);
        notice = Kit.Tooltip(Object, Texts.Get("Calendar_Unavailable"));
    }

    static SceneObject AddLayer(SceneObject parent, string name)
    {
        var layer = parent.AddChild(name);
        layer.Transform.Fill();
        return layer;
    }

    static CandyButton AddMonthButton(SceneObject page, Glyph glyph, float x, Action onClick)
    {
        var button = Kit.IconButton(page, glyph, side: 84).At(x, PadTop + 24);
        button.Object.Name = $"{glyph} month";
        button.Clicked = onClick;
        return button;
    }

    void AddPad(SceneObject page)
    {
        Kit.Picture(page, new SheetArt(PadWidth, 764)).At(24, PadTop);
        themeChanger.Header = Kit.Picture(page, new CalendarHeaderArt(PadWidth, Palette.Teal)).At(24, PadTop);
        themeChanger.Snow = Kit.Picture(page, new PadSnowArt()).At(0, PadTop - PadSnowArt.Overhang);
        monthTitleText = Kit.Heading(page, size: 62, on: Palette.Teal).At(Screen.Width / 2, PadTop + 64, 470);
        previousMonthButton = AddMonthButton(page, Glyph.Back, 208, GoToPreviousMonth);
        nextMonthButton = AddMonthButton(page, Glyph.Next, 788, GoToNextMonth);

        var grid = AddLayer(page, "Days");
        // All 31 cells are made whatever the month; UpdateDay hides those that a shorter month
        // doesn't need.
        for (var day = 0; day < MaxDays; day++)
        {
            var cell = grid.AddChild($"Day {day + 1}").At(0, 0, DayArt.Width, DayArt.Height);
            // Day 31 has index 30, so it lands in column 2 of row 4, at x 126 + 276 = 402 and y
            // 966 + 480 = 1446.
            dayList.Add(cell.CentredAt(126 + 138 * (day % DaysPerRow), PadTop + 196 + 120 * (day / DaysPerRow)).Add<DayButton>());
        }

        hintText = Kit.Sentence(page, size: 32);
        secondHintText = Kit.Sentence(page, size: 29, color: SKColor.Parse("#85596F")).At(HintLeft, PadTop + 678, HintWidth, 60);
    }

    /// <summary>The hints lie in the last row of days, below the selected day of the row above, which is larger than the others.</summary>
    void ShowHints(Phrase first, Phrase second)
    {
        // A lone hint starts at 770 + 656 = 1426, which is 22 lower than the first of two, since
        // that one moves up to leave room for the second.
        hintText.At(HintLeft, PadTop + (second.IsEmpty ? 656 : 634), HintWidth, 48);
        (hintText.Text, secondHintText.Text) = (first, second);
    }

    void AddButtons(SceneObject page)
    {
        unlockButton = Kit.Button(page, "", Palette.Purple, 424, ButtonHeight).At(24, ButtonTop);
        unlockButton.Clicked = OnClickUnlockAllChallengesButton;
        Kit.Picture(unlockButton.Face, new IconArt(Icon.Key, 78)).CentredAt(60, 66);
        Kit.Title(unlockButton.Face, Texts.Get("Calendar_UnlockAll"), 46, Palette.Purple).At(254, 46, 300);
        priceText = Kit.Number(unlockButton.Face, size: 32, on: Palette.Purple.Dark(0.55f)).At(254, 94, 300);
        priceText.Style = priceText.Style with { Color = Palette.Glow };
        playButton = Kit.Button(page, "", width: 584, height: ButtonHeight, textSize: 76).Object.Add<PlayButtonCalendar>();
    }

    /// <summary>
    /// Beside the unlock button, which ends at 24 + 424 = 448, the play button spans 472 to 1056;
    /// without it, 198 to 882, centred on 540.
    /// </summary>
    void PlacePlayButton(bool isWide) => playButton.At(isWide ? 198 : 472, ButtonTop, isWide ? 684 : 584, ButtonHeight);

    void ShowUnavailable()
    {
        // Drops the hide still pending from an earlier call, which would otherwise close the
        // notice before its new 3 seconds are over.
        Tweens.KillTagged(notice);
        notice.PointAt(playButton);
        Tweens.Later(this, NoticeSeconds, notice.Hide).Tagged(notice);
    }
}
