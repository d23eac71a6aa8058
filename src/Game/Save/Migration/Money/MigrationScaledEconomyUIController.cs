/*
 * Lets one button either collect or dismiss, depending on isDeferred. Collecting closes the panel
 * only if the controller has applied the conversion. If the amount is out of range, the panel
 * stays open with a notice, and the next click closes it without converting.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>Explains that gold and prices have tripled. Closing the panel applies the conversion.</summary>
public sealed partial class MigrationScaledEconomyUIController : QueuedPanel
{
    bool isDeferred;

    public static MigrationScaledEconomyUIController? Instance => The<MigrationScaledEconomyUIController>();

    public override bool IsFullScreen => true;

    public void Compare(ScaledEconomyMigrationData migration) => money.Show(migration.MoneyBefore, migration.MoneyAfter);

    public override void ShowOffer()
    {
        // An earlier showing may have ended with the notice.
        ShowDeferred(false);
        base.ShowOffer();
    }

    public override void OnClickCloseButton()
    {
        if (MigrationHomePageController.Instance is not { } controller)
            return;

        // Read before the conversion changes the balance, because the count-up starts from the old
        // amount.
        var before = GlobalVariables.CurrentLevelData.CurrentMoneyAmount;
        // If the conversion can be neither applied nor deferred, for example after a failed write,
        // no branch runs and the player can click again.
        if (isDeferred)
        {
            base.OnClickCloseButton();
        }
        else if (controller.ApplyScaledEconomyMigration())
        {
            MoneyVirtualController.Instance?.SpawnMoneyAndCountUp(money.After, count: 15, before);
            base.OnClickCloseButton();
        }
        else if (controller.TryDeferScaledEconomyMigration())
        {
            ShowDeferred(true);
        }
    }

    /// <summary>Switches between the comparison and the notice that the conversion is postponed.</summary>
    void ShowDeferred(bool value)
    {
        isDeferred = value;
        money.Row.SetActive(!value);
        description.Text = Texts.Get(value ? "System_Migration_EconomyDeferredDescription" : "System_Migration_EconomyDescription");
        button.Text = Texts.Get(value ? "System_Continue" : "System_Collect");
    }
}
