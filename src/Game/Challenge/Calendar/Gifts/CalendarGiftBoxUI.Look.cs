using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Calendar;

partial class CalendarGiftBoxUI
{
    TreasureChest giftBox;
    RewardRow rewards;
    CandyButton openBoxButton;
    CandyButton claimButton;

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Picture.Add(Object, new DimmingArt(DimmingArt.UnderRays), "Dimming").Object.Transform.Fill();
        popUpBackground = Object.AddChild("Body");
        popUpBackground.Transform.Fill();

        var middle = Screen.Width / 2;
        Kit.PrizeGlow(popUpBackground.AddChild("Light").CentredAt(middle, 1080));
        Kit.Ribbon(popUpBackground, Texts.Get("GiftBox_Title"), Palette.Teal, width: 760).CentredAt(middle, 220);
        giftBox = Kit.Chest(popUpBackground, ChestTier.Royal, 460).CentredAt(middle, 1080);
        rewards = RewardRow.Add(popUpBackground, 200).CentredAt(middle, 620);
        openBoxButton = AddButton("GiftBox_Open", OnClickOpenBoxButton);
        claimButton = AddButton("Calendar_Claim", OnClickClaimBoxButton);
    }

    CandyButton AddButton(string textKey, Action onClick)
    {
        var button = Kit.Button(popUpBackground, Texts.Get(textKey), width: 480, height: 142, textSize: 72).CentredAt(Screen.Width / 2, 1520);
        button.Clicked = onClick;
        return button;
    }
}
