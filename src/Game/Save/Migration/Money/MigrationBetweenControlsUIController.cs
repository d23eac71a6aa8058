/*
 * Presents a conversion that MigrationBetweenControls has already committed, so nothing here
 * changes the balance. ShowConversion fills the comparison and queues the panel, WhenActive starts
 * at the first step, and Collect only animates the bonus.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>Explains in three steps why players of an old release have less gold, and presents their bonus.</summary>
public sealed partial class MigrationBetweenControlsUIController : QueuedPanel
{
    const float CountingSeconds = 0.5f;

    SceneObject? step;

    public static MigrationBetweenControlsUIController? Instance => The<MigrationBetweenControlsUIController>();

    /// <summary>
    /// The balance already contains the bonus. The counter drops to this amount when the bonus step
    /// appears, and Collect counts up from it.
    /// </summary>
    static float MoneyWithoutBonus => GlobalVariables.CurrentLevelData.CurrentMoneyAmount - ControlMigrationData.Bonus;

    /// <summary>Queues the panel. The gold is already converted.</summary>
    public void ShowConversion(ControlMigrationData migration)
    {
        // The bonus has a step of its own, so it is taken off the amount shown here.
        money.Show(migration.MoneyBefore, migration.MoneyAfter - ControlMigrationData.Bonus);
        UIShowController.Instance?.AddOffer(this, priority: 0, showNow: true);
    }

    protected override void WhenActive()
    {
        base.WhenActive();
        Show(updateNotice);
    }

    void Show(SceneObject next)
    {
        step?.SetActive(false);
        step = next;
        next.SetActive(true);
        next.Rise();
        if (next == bonusReward)
            ResourcePanelUI.Instance?.SetMoneyTextWithAnimation(MoneyWithoutBonus, CountingSeconds);
    }

    void Collect()
    {
        MoneyVirtualController.Instance?.SpawnMoneyAndCountUp(bonus, count: 15, MoneyWithoutBonus);
        ChangeActivation(false);
    }
}
