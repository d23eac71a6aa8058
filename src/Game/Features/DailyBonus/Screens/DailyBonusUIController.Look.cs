/*
 * Builds the daily bonus screen's objects and animates its cuckoo clock. BuildLook creates the
 * popup, the clock, the hourly card and the bonus rows, and keeps in fields the pieces that change
 * later. It has to run before Refresh, which fills those fields, partly through ShowHourlyReward
 * and ShowCuckoo.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class DailyBonusUIController
{
    const float SheetLeft = 80;
    const float SheetTop = 650;
    const float SheetHeight = 1140;
    const float FirstRowTop = 468;
    const float CuckooSeconds = 0.35f;

    /// <summary>
    /// Row i holds linked bonus i + 1, because bonus 0 is the hourly reward.
    /// </summary>
    readonly List<DailyBonusItemUI> linkedBonusList = [];
    Picture house;
    Picture cuckoo;
    Picture hourlyIcon;
    Picture secondGoldPiece;
    Label firstRewardAmountText;
    Label hourlyText;
    Label resetTimerText;
    TimeChip timer;
    CandyButton getRewardValue;
    DailyBonusLinkedBonusUI linkedBonusUI;
    /// <summary>
    /// Null until ShowCuckoo first runs, so the first call matches neither state and sets up the
    /// picture.
    /// </summary>
    bool? isCuckooOut;

    public DailyBonusRewardPanelHandler RewardPanelHandler { get; private set; }

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("DailyBonus_Title"), Palette.Orange, height: SheetHeight);
        popup.Title.Case = LetterCase.Upper;
        var sheet = popup.Sheet;
        // The position counts upwards from the screen's centre to the sheet's centre. On a screen
        // 1920 high it is 960 - 650 - 570 = -260, which puts the sheet's upper edge 650 below the
        // top.
        sheet.Transform.AnchoredPosition = new Vector2(0, Screen.Height / 2 - SheetTop - SheetHeight / 2);
        AddClock(sheet);
        AddHourlyCard(sheet);
        resetTimerText = Kit.Sentence(sheet, size: 37).At(460, 424, 820);
        linkedBonusUI = sheet.AddChild("Chain").At(86, FirstRowTop, 0, 0).Add<DailyBonusLinkedBonusUI>();
        for (var i = 0; i < DailyBonusController.LinkedBonusCount; i++)
        {
            // A copy for each pass: the lambda would otherwise capture the loop's single i, which
            // goes on changing.
            var bonusIndex = i + 1;
            var row = sheet.AddChild("Bonus").At(152, FirstRowTop + DailyBonusItemUI.Step * i, DailyBonusItemUI.Width, DailyBonusItemUI.Height);
            linkedBonusList.Add(row.Add<DailyBonusItemUI>(item => item.BonusIndex = bonusIndex));
        }

        var rewardPanel = Object.AddChild("Reward panel");
        rewardPanel.Transform.Fill();
        RewardPanelHandler = rewardPanel.Add<DailyBonusRewardPanelHandler>();
    }

    /// <summary>The sheet is the body of a cuckoo clock. These pieces lie behind it and are placed in screen coordinates.</summary>
    void AddClock(SceneObject sheet)
    {
        // The negative offsets cancel the sheet's own position, so a child at (80, 650) lies on
        // the sheet's upper left corner.
        var clock = sheet.AddChild("Clock").At(-SheetLeft, -SheetTop, Screen.Width, Screen.Height);
        clock.SetAsFirstSibling();
        var light = clock.AddChild("Light").CentredAt(540, 400);
        light.Add<UnclippedContent>();
        Kit.Glow(light, 940, SKColor.Parse("#1580D8"), 0.55f).Object.Transform.AnchoredPosition = new Vector2(0, 60);
        Kit.Glow(light, 740, SKColor.Parse("#22C4E8"), 0.5f);
        Kit.Rays(light, SKColor.Parse("#D8FFF6"), 780, 0.6f, 18);
        Kit.Picture(clock, new CuckooSkyArt()).At(0, 0).Object.Add<UnclippedContent>();
        Kit.Picture(clock, new ClockWeightArt()).At(290, 1768);
        Kit.Picture(clock, new ClockWeightArt()).At(710, 1756);
        house = Kit.Picture(clock, new CuckooHouseArt(IsOpen: true)).At(0, 0);
        cuckoo = Kit.Picture(clock, new CuckooArt(380)).CentredAt(540, 274);
    }

    void AddHourlyCard(SceneObject sheet)
    {
        var card = Kit.Picture(sheet, new OfferArt(832, 218, SKColor.Parse("#2FB2EE"))).At(44, 142);
        Kit.Glow(card, 110, SKColors.White.Fade(0.9f), 0.3f).CentredAt(130, 106);
        secondGoldPiece = Kit.Picture(card, new IconArt(Icon.Coin, 116)).CentredAt(196, 82);
        hourlyIcon = Kit.Picture(card, new IconArt(Icon.Coin, 176)).CentredAt(118, 106);
        Kit.Picture(card, new SparkArt(22)).CentredAt(52, 48);
        Kit.Picture(card, new SparkArt(15)).CentredAt(282, 46);
        firstRewardAmountText = Kit.Number(card, size: 76, on: Palette.Ink).At(250, 160, 200);
        hourlyText = Kit.Number(card, size: 45, on: Palette.Blue.Dark(0.58f)).At(570, 48, 460);
        // Shares its place with the claim button, so UpdateCollectButtonState shows one and hides
        // the other.
        timer = Kit.TimeChip(card, color: Palette.Pill, height: 84).CentredAt(570, 140);
        getRewardValue = Kit.Button(card, Texts.Get("DailyBonus_Claim"), width: 420, height: 112, textSize: 62).At(360, 88);
        getRewardValue.Clicked = OnClickGetRewardButton;
    }

    void ShowHourlyReward(ItemReward reward)
    {
        hourlyIcon.Art = reward.Icon.At(176, SKColors.White);
        secondGoldPiece.Object.SetActive(!reward.IsHeart);
        firstRewardAmountText.Text = DailyBonusItemUI.AmountText(reward);
    }

    /// <summary>The cuckoo springs out while the hourly reward is ready; otherwise the shutters close behind it.</summary>
    void ShowCuckoo(bool isOut)
    {
        if (isOut == isCuckooOut)
            return;

        // Takes no time only if the first call finds the cuckoo inside: the screen then starts
        // with closed shutters instead of playing the retreat.
        var seconds = isCuckooOut is null && !isOut ? 0 : CuckooSeconds;
        isCuckooOut = isOut;
        // The swaying tween runs forever and would go on changing the scale against the new one.
        Tweens.KillOf(cuckoo);
        // The house stays open while the cuckoo moves either way; a retreat closes it on
        // completion.
        house.Art = new CuckooHouseArt(IsOpen: seconds > 0);
        // Springing out starts from 0. A retreat starts from 1, even if the sway had reached 1.05.
        cuckoo.Object.Transform.Scale = new Vector3(isOut || seconds == 0 ? 0 : 1);
        if (isOut)
            cuckoo.ScaleTo(1, seconds).With(Ease.OutBack, Motions.Overshoot).OnComplete(() => cuckoo.ScaleTo(1.05f, 0.9f).With(Ease.InOutSine).Forever(toAndFro: true));
        else
            cuckoo.ScaleTo(0, seconds).With(Ease.InBack).OnComplete(() => house.Art = new CuckooHouseArt(IsOpen: false));
    }
}
