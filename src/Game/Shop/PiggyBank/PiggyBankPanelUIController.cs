/*
 * Runs the panel from opening to closing. OnOpened fills in the savings, starts to listen for the
 * break and reports the opening; the break event then plays the animation and closes the panel
 * after a delay.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the piggy bank's savings and sells them once it is full.</summary>
public sealed partial class PiggyBankPanelUIController : QueuedPanel, IMonetizationUITrackable
{
    const float CloseDelaySeconds = 1.6f;

    public static PiggyBankPanelUIController? Instance => The<PiggyBankPanelUIController>();

    public string MonetizationLocation => "piggy_bank";

    protected override void OnOpened()
    {
        ShowSavings(GetSetPlayerDataValues.GetPiggyBankMoneyAmount(), GlobalVariables.RemoteConfigRecord.PiggyBankMoneyLimit);
        this.Listen(EventTypesPiggyBank.PiggyBankBreak, OnBreak);
        base.OnOpened();
        // Clears the saved due mark however the panel was opened, so a tap on the home page button
        // also counts as the offer.
        PiggyBankController.MarkOffered();
        EventTypesPiggyBank.PiggyBankOpened.Raise();
        MonetizationUITracking.RaiseIapImpression(MonetizationLocation, IAPUIItem);
    }

    protected override void BeforeNextPanel() => EventTypesPiggyBank.PiggyBankClosed.Raise();

    void OnBreak()
    {
        // Blocks a second tap during the delay before closing.
        IAPUIItem.Button.Interactable = false;
        PlayBreak();
        Tweens.Later(this, CloseDelaySeconds, OnClickCloseButton).UntilHidden();
    }
}
