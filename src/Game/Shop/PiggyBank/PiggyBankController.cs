namespace Quenmarsh.Vellacor.Endless;

/// <summary>Announces deposits into the piggy bank, and opens its panel once when it becomes full.</summary>
public sealed class PiggyBankController : Component
{
    const int FullPanelPriority = 2;

    public static PiggyBankController? Instance => The<PiggyBankController>();

    public static bool IsActive => GlobalVariables.RemoteConfigRecord is { PiggyBankActive: true };

    public static bool CanBreak => IsActive && GetSetPlayerDataValues.IsPiggyBankFull();

    /// <summary>Kept in the save, as the offer may have to wait for a later session.</summary>
    internal static bool IsOfferDue => CanBreak && GlobalVariables.GameData.IsPiggyBankOfferDue;

    internal HomeTurn FullTurn { get; set; } = null!;

    /// <summary>Call after the amount has been raised.</summary>
    public void OnDeposited(int before, int added)
    {
        var change = new PiggyBankMoneyAddEventParameters(before, added);
        (GameStateManager.IsAtHome ? EventTypesPiggyBank.PiggyBankMainPageAnimate : EventTypesPiggyBank.PiggyBankMoneyChange).Raise(change);
        if (CanBreak)
        {
            GlobalVariables.GameData.IsPiggyBankOfferDue = true;
            FullTurn.Request();
        }
    }

    /// <summary>To be called when the panel opens.</summary>
    public static void MarkOffered()
    {
        if (!GlobalVariables.GameData.IsPiggyBankOfferDue)
            return;

        GlobalVariables.GameData.IsPiggyBankOfferDue = false;
        SaveLoadController.Instance?.RequestGameDataSave();
    }

    internal static IEnumerator<Wait> ShowFull()
    {
        var panel = PiggyBankPanelUIController.Instance!;
        panel.SetPriority(FullPanelPriority);
        EventTypesPiggyBank.PiggyBankCompleted.Raise();
        return HomeTurn.Popup(panel);
    }
}
