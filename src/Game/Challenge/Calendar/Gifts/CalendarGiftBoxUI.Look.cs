/*
 * Builds the popup's picture and controls; AddButton puts both buttons in the same place, so only
 * one should be shown at a time.
 */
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
        // Comes first because it creates popUpBackground, the parent of everything below.
        AddStage(prizeY: 1080);
        Kit.Ribbon(popUpBackground, Texts.Get("GiftBox_Title"), Palette.Teal, width: 760).CentredAt(Middle, 220);
        giftBox = Kit.Chest(popUpBackground, ChestTier.Royal, 460).CentredAt(Middle, 1080);
        rewards = RewardRow.Add(popUpBackground, 200).CentredAt(Middle, 620);
        openBoxButton = AddButton(Texts.Get("GiftBox_Open"), OnClickOpenBoxButton);
        claimButton = AddButton(Texts.Get("Calendar_Claim"), OnClickClaimBoxButton);
    }
}
