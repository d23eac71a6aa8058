using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>The real game, played by finger. Only what a player sees is asked of it.</summary>
sealed class PlayedGame : IDisposable
{
    static readonly (EventTypes Begin, EventTypes End)[] actions =
    [
        (EventTypes.TRANSFER_START, EventTypes.TRANSFER_COMPLETE), (EventTypes.DealFunctionStarted, EventTypes.DealFunctionEnded),
        (EventTypes.MERGE_STARTED, EventTypes.MERGE),
    ];

    readonly HeadlessGame game;
    int running;

    public PlayedGame(int seed)
    {
        // The level begins at once; nobody looks at the splash screen.
        var definition = VellacorGame.Definition with { Scenes = [VellacorGame.Definition.Scenes[^1]] };
        game = new HeadlessGame(definition, new HeadlessHost { StartSeed = seed }) { FrameLength = 0.1f };
        game.Advance(2);
        foreach (var (begin, end) in actions)
        {
            GameEventManager.Instance!.Subscribe(begin, _ => running++);
            GameEventManager.Instance.Subscribe(end, _ => running--);
        }
    }

    public static int Level => GetSetPlayerDataValues.GetCheckPointRealStage();

    public static int HighestCoin => GetSetPlayerDataValues.GetLastOpenedVudoNumber();

    public static int Money => GetSetPlayerDataValues.GetMoney();

    public static bool CanMerge => Page.MergeButton.IsInteractable;

    public static bool CanDeal => Page.DealButton.IsInteractable;

    public static bool HasFreeSlot => LockedSlot is { IsFreeByCheckpointNumber: true };

    public static bool CanBuySlot => LockedSlot?.CheckHasAmountMoneyToOpenSlot() == true;

    /// <summary>Nothing lies over the board.</summary>
    public static bool IsPlaying => GameStateManager.Instance!.GetCurrentGameState() is GameStates.PLAYING or GameStates.TUTORIAL;

    /// <summary>What leads on: the last button of the panel that is open, else the one at home.</summary>
    static CandyButton? NextButton => PanelButton ?? (MainPageUIController.Instance is { Object.IsActive: true } home ? home.PlayButton : null);

    static CandyButton? PanelButton => (UIShowController.Instance!.GetCurrentShowingUI() as QueuedPanel)?.Object is { IsActive: true } panel
        ? panel.AllInChildren<CandyButton>().LastOrDefault(static button => button.Object.IsActive)
        : null;

    static GamePlayUIController Page => GamePlayUIController.Instance!;

    static SlotLocked? LockedSlot => TableManager.Instance!.currentActiveTable!.slotController.GetFirstLockedSlot()?.SlotLocked;

    static List<SlotOpened> OpenSlots =>
        [.. TableManager.Instance!.currentActiveTable!.slotController.SlotSystems.Select(static slot => slot.CurrentActiveSlot).OfType<SlotOpened>()];

    public static SeenBoard See() => new([.. OpenSlots.Select(static slot => slot.GetAllAttachedCoins().ConvertAll(static coin => coin.vudoIndex))]);

    /// <summary>Taps the slot that the coins come from and the one that they go to.</summary>
    public void Move(int from, int to)
    {
        var slots = OpenSlots;
        game.Tap(slots[from]);
        game.Tap(slots[to]);
    }

    public void OpenSlot() => game.Tap(LockedSlot!);

    public void Merge() => game.Tap(Page.MergeButton);

    public void Deal() => game.Tap(Page.DealButton);

    /// <summary>Until the board has come to rest, but no longer than so many seconds. Rewards are taken on the way, and from home it goes on.</summary>
    public void Settle(float seconds)
    {
        while (game.AdvanceUntil(() => NextButton is not null || (running <= 0 && IsPlaying), seconds) && NextButton is { } button)
        {
            game.Advance(1);
            game.Tap(button);
        }
    }

    public void Dispose() => game.Dispose();
}
