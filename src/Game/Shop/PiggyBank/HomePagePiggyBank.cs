/*
 * Keeps the home page button in step with the saved piggy bank amount. Refresh runs on deposit
 * events and picks the hidden, full or running look, then compares the amount with the last one
 * animated to decide whether gold should fly.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The home page's piggy bank button. It shows the savings, and gold flies into it when they have grown.</summary>
public sealed class HomePagePiggyBank : HomeEventButton
{
    const string TokenKey = "PiggyVudo";
    const int TokenCount = 5;
    const float TokenScale = 0.4f;

    static GameData Save => GlobalVariables.GameData;

    public override void Refresh()
    {
        if (!PiggyBankController.IsActive || !SaveLoadController.IsGameDataReady)
        {
            ShowHidden();
            return;
        }

        if (GetSetPlayerDataValues.IsPiggyBankFull())
            ShowReady(Texts.Get("Shop_PiggyBankFull"));
        else
            ShowRunning(Kit.Amount(Save.PiggyBankMoneyAmount));

        // With 300 animated before and 500 saved now, the gold flies once and 500 becomes the new
        // mark. While other UI is showing the mark stays at 300, so a later refresh still plays
        // the flight.
        if (Save.PiggyBankMoneyAmount > Save.PiggyBankPreviousMoneyAmount && UIShowController.Instance is { IsShowingUI: false })
        {
            Save.PiggyBankPreviousMoneyAmount = Save.PiggyBankMoneyAmount;
            PopIn(TokenKey, LiveOpsPopInAnimation.FlyPositions.TO_RIGHT, TokenCount, TokenScale, onComplete: null);
        }
    }

    protected override void BuildLook() => AddButton(PiggyBankArt.Sign, Palette.Teal);

    protected override void WhenActive()
    {
        base.WhenActive();
        // The controller raises one of these events for a deposit at home and the other for one
        // made elsewhere, so both are needed.
        this.Listen([EventTypesPiggyBank.PiggyBankMoneyChange, EventTypesPiggyBank.PiggyBankMainPageAnimate], Refresh);
    }

    protected override void OnTapped()
    {
        if (PiggyBankPanelUIController.Instance is { } panel)
            UIShowController.Instance?.AddOffer(panel, OfferPriorities.PiggyBankButtonClickOfferPriority, showNow: true);
    }
}
