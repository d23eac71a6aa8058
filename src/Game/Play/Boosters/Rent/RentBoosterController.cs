namespace Quenmarsh.Vellacor.Endless;

/// <summary>The rent booster's stock and use, and its one-time starting gift.</summary>
public sealed class RentBoosterController : BoosterController
{
    /// <summary>
    /// 1 if the gift was given. The preferences may reach the disk before the save that holds the gift, so at first it is minus the revision of
    /// the last save without it.
    /// </summary>
    const string FirstGiftKey = "HasFirstRentBoosterGiven";

    const string RentedEverKey = "HasSlotRentedEver";

    /// <summary>Opens the slot that is on offer. The flag tells whether an ad paid for it. Null while no slot is offered.</summary>
    public Action<RentButtonType, bool>? OpenRentAction;

    public static RentBoosterController? Instance => The<RentBoosterController>();

    public static bool HasSlotRentedEver => Preferences.GetInt(RentedEverKey) != 0;

    public override BoosterTypes BoosterType => BoosterTypes.RENT;

    public static void SetHasSlotRentedEver(bool value) => Preferences.SetInt(RentedEverKey, value ? 1 : 0);

    /// <summary>Rents the offered slot for one booster. False, and free of charge, if none is offered.</summary>
    public bool Execute()
    {
        if (OpenRentAction is not { } open)
            return false;

        open(RentButtonType.MainUI, false);
        SetHasSlotRentedEver(true);
        ChangeAmount(-1);
        ReportUse();
        return true;
    }

    protected override void WhenCreated()
    {
        if (GlobalVariables.GameData is not { Player: not null } save || (Preferences.Has(FirstGiftKey) && !IsGiftLost(save)))
            return;

        ChangeAmount(GlobalVariables.RemoteConfigRecord.RentBoosterStartAmount);
        Preferences.SetInt(FirstGiftKey, (int)-save.SaveRevision);
    }

    /// <summary>The game ended before the gift was saved.</summary>
    static bool IsGiftLost(GameData save) =>
        Preferences.GetInt(FirstGiftKey) is <= 0 and var revision && save.SaveRevision <= -revision && save.Player.RentCount == 0;
}
