using Quenmarsh.Vellacor.Endless.Timer;
using SpinEvents = Quenmarsh.Vellacor.Endless.GameEventManagerSpin.EventTypes;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The rules of the spin wheel: one free spin a day and a few for ads, the draw, the grant, and when the wheel is offered.</summary>
public sealed class SpinController : Component
{
    const string FreeSpinKey = "HasDailyFreeSpin";
    const string PurchaseName = "spin";
    const int SpinCount = 5;
    const float SpinSecondTime = 3;
    const int ManyVisuals = 5;

    RecoveryList recovery = null!;
    HomeTurn introduction = null!;
    HomeTurn startOffer = null!;

    public static SpinController? Instance => The<SpinController>();

    /// <summary>True from the unlock level on, whether or not the feature is switched on.</summary>
    public static bool SpinIsActive => GetSetPlayerDataValues.GetCheckPointRealStage() >= GlobalVariables.RemoteConfigRecord.SpinOfferCheckPoint;

    public static bool IsSwitchedOn => GlobalVariables.RemoteConfigRecord is { SpinActive: true };

    public static bool HasSpinsLeft => Cap?.IsEmpty() == false;

    /// <summary>The player has seen the wheel. Until then, it offers itself on each visit home.</summary>
    public static bool IsIntroduced => GlobalVariables.GameData.GetSpinStarted();

    /// <summary>Whether the wheel opens by itself when the game starts at home.</summary>
    public bool OffersAtStart { get; set; } = true;

    public bool HasDailyFreeSpin => Preferences.GetInt(FreeSpinKey, 1) == 1;

    /// <summary>The spins made today.</summary>
    public int SpinStep => (Cap?.GetUsedCount() ?? 0) + (HasDailyFreeSpin ? 0 : 1);

    /// <summary>The prize that is drawn but not claimed yet; doubled after the 2x ad.</summary>
    public SpinItemInject? PendingPrize { get; private set; }

    /// <summary>The wheel item of the last draw.</summary>
    public SpinItemBase? selectedSpinItem { get; private set; }

    internal HomeTurn ButtonTurn { get; private set; } = null!;

    internal static RVCapContollerForSpin? Cap => RVCapContollerForSpin.Instance;

    static bool CanOffer => IsSwitchedOn && SpinIsActive && HasSpinsLeft;

    public static void Install(Scene scene)
    {
        var spin = scene.Add<SpinController>();
        spin.recovery = RecoveryList.Install(scene, "Spin_UnclaimedPrize", PurchaseName);
        spin.recovery.Recovered = RecoveredRewards.Show;
        spin.introduction = AddTurn("SpinOfferOnLevelUp", 0, forced: true);
        spin.startOffer = AddTurn("SpinOfferOnGameStateChanged", OfferPriorities.SpinOfferPriority, forced: true);
        spin.introduction.CanWait = spin.startOffer.CanWait = static () => true;
        spin.ButtonTurn = AddTurn("SpinButton", OfferPriorities.SpinButtonClickOfferPriority, forced: false);

        HomeTurn AddTurn(string id, int priority, bool forced) =>
            HomeTurn.Install(scene, id, priority, forced, static () => CanOffer, static () => HomeTurn.Popup(SpinUI.Instance));
    }

    /// <summary>To be called when the wheel shows. Reports it the first time.</summary>
    public static void MarkIntroduced()
    {
        if (IsIntroduced)
            return;

        GlobalVariables.GameData.SetSpinStarted(true);
        SaveLoadController.Instance?.RequestGameDataSave();
        SpinEvents.SpinStarted.Raise();
    }

    public void SetHasDailyFreeSpin(bool value) => Preferences.SetFlag(FreeSpinKey, value);

    /// <summary>Draws a prize and turns the wheel. Returns false, spending nothing, without a spin left or a prize to draw.</summary>
    /// <param name="isFree">Spends the day's free spin. One that came at midnight isn't spent by an ad.</param>
    public bool Spin(bool isFree)
    {
        if (!HasSpinsLeft || PendingPrize is not null || SpinUI.Instance?.SpinCreatorUI is not { } wheel
            || (wheel.GetRandomItem() ?? wheel.LastItemWithWeight) is not { } item)
            return false;

        // One flush stores the spent spin together with its prize, which is granted at the next start if it isn't claimed.
        if (isFree)
            SetHasDailyFreeSpin(false);

        (selectedSpinItem, PendingPrize) = (item, item.Prize);
        recovery.Add([item.Prize.ToReward()]);
        AudioEnum.SpinStarted.Raise();
        wheel.Spin(item, SpinCount, SpinSecondTime, GiveReward);
        return true;
    }

    /// <summary>Shows the drawn prize once the wheel has stopped.</summary>
    public void GiveReward()
    {
        if (PendingPrize is { } prize && selectedSpinItem is { } item)
            SpinUI.Instance?.ClaimReward(prize, item);
    }

    public void GiveReward2x()
    {
        if (PendingPrize is not { } prize || selectedSpinItem?.Prize is not { } drawn)
            return;

        PendingPrize = new SpinItemInject(2 * drawn.Amount, drawn.SpinItemtype, drawn.Percent);
        recovery.Add([PendingPrize.ToReward()], instead: [prize.ToReward()]);
        GiveReward();
    }

    /// <summary>Grants and reports the pending prize, once. Returns false if there is none.</summary>
    public bool GiveRealReward()
    {
        if (PendingPrize is not { } prize)
            return false;

        PendingPrize = null;
        var reward = prize.ToReward();
        recovery.Settle([reward], () =>
        {
            if (reward.Grant(clampHearts: false))
                Announce(reward);
        });

        var granted = new SpinEventParamaters(prize);
        SpinEvents.SpinCompleted.Raise(granted);
        if (!HasSpinsLeft)
            SpinEvents.SpinFilled.Raise(granted);

        return true;
    }

    protected override void WhenCreated() => SetHasDailyFreeSpin(HasDailyFreeSpin);

    protected override void WhenActive()
    {
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        this.Listen<NewDayEParams>(EventTypes.NewDay, OnNewDay);
    }

    void Announce(ItemReward reward)
    {
        if (reward.Item != ItemName.heart_with_second)
            reward.RaiseGranted();

        if (selectedSpinItem.Exists())
            FlyReward(reward, selectedSpinItem);

        var record = ItemReward.ToEconomyRecord(reward);
        if (reward.Booster is null)
            EventManager.Instance?.SendEconomyEventToVrel(PurchaseName, record);

        EventManager.Instance?.SendEconomyEventToTelemetry(PurchaseName, record);
    }

    static void FlyReward(ItemReward reward, IPlaced from)
    {
        var flights = MoneyVirtualController.Instance;
        if (reward.Booster is { } booster)
            flights?.SpawnBoosterVirtualAndSetForCanvas(booster, from, booster == BoosterTypes.RENT ? ManyVisuals : 1);
        else if (reward.IsHeart)
            flights?.SpawnHeartVirtualAndSetForCanvas(from, ManyVisuals);
        else
            flights?.SpawnMoneyVirtualAndSetForCanvas(from, ManyVisuals);
    }

    /// <summary>The game's first state is the home page, so only at a start it follows itself.</summary>
    void OnGameStateChanged(GameStateChangedEParams change)
    {
        switch (change)
        {
            case { GameState: GameStates.MAIN_MENU, PreviousGameState: GameStates.MAIN_MENU } when OffersAtStart:
                startOffer.RequestForThisVisit();
                break;
            case { GameState: GameStates.MAIN_MENU, PreviousGameState: not GameStates.MAIN_MENU } when !IsIntroduced:
                introduction.RequestForThisVisit();
                break;
        }
    }

    /// <summary>At a start, the day turns after the offer was due, which found yesterday's spins used up.</summary>
    void OnNewDay(NewDayEParams day)
    {
        if (!IsSwitchedOn)
            return;

        SetHasDailyFreeSpin(true);
        if (OffersAtStart && day.IsTriggeredInAppOpen && GameStateManager.IsAtHome)
            startOffer.RequestForThisVisit();
    }
}
