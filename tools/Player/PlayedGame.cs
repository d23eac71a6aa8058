using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>The real game, played by finger. Only what a player sees is asked of it.</summary>
sealed class PlayedGame : IDisposable
{
    /// <summary>Nobody waits longer for a board that is covered.</summary>
    public const float Patience = 60;

    const float Moment = 0.5f;
    const float TimeToFindOut = 3;
    const double UntilNextHeart = 3600;

    /// <summary>Nobody deals before he has looked for a move. Meanwhile the game may see that there is none.</summary>
    const float LookForMoves = 1.2f;

    /// <summary>What the board itself calls its rest comes a frame too early: a level ends with the last event of a merge.</summary>
    static readonly (EventTypes Begin, EventTypes End)[] actions =
    [
        (EventTypes.TRANSFER_START, EventTypes.TRANSFER_COMPLETE), (EventTypes.DealFunctionStarted, EventTypes.DealFunctionEnded),
        (EventTypes.MERGE_STARTED, EventTypes.MERGE),
    ];

    readonly HeadlessGame game;

    GameEventManager? bus;
    bool isGivingUp;
    bool doesLevelStand;
    int running;

    /// <param name="seed">Of the coins that are dealt.</param>
    /// <param name="frameLength">Seconds between two frames.</param>
    /// <param name="isTaught">He is new and goes through the tutorial.</param>
    public PlayedGame(int seed, float frameLength = 0.1f, bool isTaught = false)
    {
        // Nobody looks at the splash screen.
        TutorialController.IsLeftOut = !isTaught;
        var definition = VellacorGame.Definition with { Scenes = [VellacorGame.Definition.Scenes[^1]] };
        game = new HeadlessGame(definition, new HeadlessHost { StartSeed = seed }) { FrameLength = frameLength };
        Arrive();
    }

    public static int Level => GetSetPlayerDataValues.GetCheckPointRealStage();

    public static int HighestCoin => GetSetPlayerDataValues.GetLastOpenedVudoNumber();

    /// <summary>With the coins that are promised, but not paid yet.</summary>
    public static int Money => GetSetPlayerDataValues.GetMoney() + (int)GlobalVariables.CurrentLevelData.GetBorrowedMoneyFromUser();

    public static bool CanMerge => Page.MergeButton.IsInteractable;

    public static bool CanDeal => Page.DealButton.IsInteractable;

    /// <summary>Where the tutorial's hand taps; null when there is none.</summary>
    public static Vector2? Hand => TutorialController.Instance is { IsHomePageTutorialHandVisible: true } tutorial ? tutorial.HandPlace : null;

    public static bool HasFreeSlot => LockedSlot is { IsFreeByCheckpointNumber: true };

    public static bool CanBuySlot => LockedSlot?.CheckHasAmountMoneyToOpenSlot() == true;

    /// <summary>How often the board was stuck so far.</summary>
    public int Locks { get; private set; }

    /// <summary>The coins on each slot, from the rear to the front; null for one that isn't open. At home those of the level that comes next.</summary>
    public static int[]?[] Slots => TableManager.CurrentSlots is null
        ? [.. GlobalVariables.CurrentLevelData.Slots.Select(static slot => slot.GetSlotType() == SlotType.SlotOpened ? slot.PlacedVudoIndexes.ToArray() : null)]
        : [.. Table.SlotSystems.Select(static slot => slot.CurrentActiveSlot is SlotOpened open ? CoinsOn(open) : null)];

    /// <summary>What everything that the player has is kept in.</summary>
    public string Folder => game.Host.DataFolder;

    /// <summary>Since the game was begun, over all starts of the program.</summary>
    public double Seconds => game.Host.SecondsSinceStart;

    /// <summary>Nothing lies over the board, and nothing moves on it.</summary>
    bool IsAtRest => doesLevelStand && running <= 0 && GameStateManager.Instance!.GetCurrentGameState() is (GameStates.PLAYING or GameStates.TUTORIAL);

    static QueuedPanel? OpenPanel => UIShowController.Instance!.GetCurrentShowingUI() is QueuedPanel { Object.IsActive: true } shown ? shown
        : RestartUIController.Instance is { Object.IsActive: true } asking ? asking
        : null;

    /// <summary>There is nothing to do but wait.</summary>
    static bool LacksHeart => OpenPanel is SectionedPanel { CurrentSection: RestartBuyHeartSectionUI } && HeartController.Instance is { HasOwnHeart: false };

    /// <summary>
    /// What leads back to the board: the last button of the panel that is open, if it isn't grey, or the way into the level. Who gives up
    /// takes the red one.
    /// </summary>
    CandyButton? WayOn
    {
        get
        {
            if (OpenPanel is not { } panel)
                return MainPageUIController.Instance is { Object.IsActive: true } home ? home.PlayButton : null;

            var buttons = panel.Object.AllInChildren<CandyButton>().Where(static button => button.Object.IsActive && button.Color != Palette.Disabled).ToList();
            return (isGivingUp ? buttons.Find(static button => button.Color == Palette.Red) : null) ?? buttons.LastOrDefault();
        }
    }

    static GamePlayUIController Page => GamePlayUIController.Instance!;

    static SlotController Table => TableManager.CurrentSlots!;

    static SlotLocked? LockedSlot => Table.GetFirstLockedSlot()?.SlotLocked;

    static List<SlotOpened> OpenSlots => [.. Table.SlotSystems.Select(static slot => slot.CurrentActiveSlot).OfType<SlotOpened>()];

    public static BoardSnapshot See() => new(OpenSlots.ConvertAll(CoinsOn));

    public void Do(PlayerAction deed)
    {
        switch (deed.Kind)
        {
            case PlayerActionKind.FollowHand:
                game.Tap(Hand!.Value);
                break;
            case PlayerActionKind.Move:
                var slots = OpenSlots;
                if (GlobalVariables.HoldedSlotBase is { } held)
                    game.Tap(held);

                game.Tap(slots[deed.From]);
                game.Tap(slots[deed.To]);
                break;
            case PlayerActionKind.Merge:
                game.Tap(Page.MergeButton);
                break;
            case PlayerActionKind.Deal:
                if (!game.AdvanceUntil(() => !IsAtRest, LookForMoves))
                    game.Tap(Page.DealButton);

                break;
            default:
                game.Tap(LockedSlot!);
                break;
        }
    }

    /// <summary>Sees no way and begins the level anew, unless the game has found out meanwhile that there is none.</summary>
    public void GiveUp()
    {
        var locks = Locks;
        game.AdvanceUntil(() => Locks > locks, TimeToFindOut);
        if (Locks == locks)
        {
            Locks++;
            isGivingUp = true;
            RestartUIController.Instance!.Ask(RestartLocation.MainScreen);
        }

        Settle(Patience);
        isGivingUp = false;
    }

    /// <summary>
    /// Until the board has come to rest, but no longer than so many seconds. Rewards are taken on the way, a stuck board is played on for
    /// coins or begun anew, and from home it goes on.
    /// </summary>
    /// <returns>How long it took.</returns>
    public float Settle(float atMost)
    {
        var begin = Seconds;
        float Left() => atMost - (float)(Seconds - begin);

        while (game.AdvanceUntil(CanGoOn, Left()) && Left() > 0)
        {
            // Panels need a moment to open, and what a merge has won shows after one.
            game.Advance(Math.Min(Moment, Left()));
            if (LacksHeart)
            {
                game.Minimise(UntilNextHeart);
                begin += UntilNextHeart;
            }
            else if (WayOn is { } button)
                game.Tap(button);
            else if (IsAtRest)
                break;
        }

        return atMost - Left();

        bool CanGoOn()
        {
            Listen();
            return WayOn is not null || LacksHeart || IsAtRest;
        }
    }

    /// <summary>Closes the program and opens it again.</summary>
    public void Restart()
    {
        game.Restart();
        Arrive();
    }

    /// <summary>Ends the program as a crash does, and opens it again.</summary>
    /// <param name="meanwhile">What happens to the files in between.</param>
    public void Kill(Action? meanwhile = null)
    {
        game.Host.FinishJobs();
        meanwhile?.Invoke();
        game.Kill();
        Arrive();
    }

    public void Dispose() => game.Dispose();

    static int[] CoinsOn(SlotOpened slot) => [.. slot.GetAllAttachedCoins().Select(static coin => coin.vudoIndex)];

    void Arrive()
    {
        Listen();
        game.Advance(1);
        Settle(Patience);
    }

    /// <summary>A level that begins anew has a bus of its own.</summary>
    void Listen()
    {
        if (GameEventManager.Instance is not { } current || current == bus)
            return;

        bus = current;
        running = 0;
        doesLevelStand = false;
        bus.Subscribe(EventTypes.GAME_INITIALIZATION_START, _ => doesLevelStand = false);
        bus.Subscribe(EventTypes.LEVEL_INITIALIZATION_COMPLETE, _ => doesLevelStand = true);
        bus.Subscribe(EventTypes.NOMOREMOVESPANELOPENED, _ => Locks++);
        foreach (var (begin, end) in actions)
        {
            bus.Subscribe(begin, _ => running++);
            bus.Subscribe(end, _ => running--);
        }
    }
}
