using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Drives the real game through taps, reading only what a player can see.</summary>
sealed class PlayedGame : IDisposable
{
    /// <summary>Longest wait for the board to become playable, in seconds.</summary>
    public const float TimeoutSeconds = 60;

    /// <summary>An environment variable, so that worker processes inherit it.</summary>
    public const string DifficultyVersionVariable = "PLAYER_DDA_VERSION";

    /// <summary>Set to switch all elements off, for comparison.</summary>
    public const string PlainBoardVariable = "PLAYER_PLAIN_BOARD";

    const float PanelDelaySeconds = 0.5f;
    const float StuckDetectionSeconds = 3;
    const int HeartDueSeconds = 120;

    /// <summary>The element tables of coins have a row for each of these levels, and then repeat.</summary>
    const int ElementRows = 74;

    /// <summary>Pause before a deal, in which the game may detect a stuck board.</summary>
    const float PauseBeforeDealSeconds = 1.2f;

    /// <summary>Start and end events of board actions. The board's own busy flags clear one frame before a level ends.</summary>
    static readonly (EventTypes Begin, EventTypes End)[] actions =
    [
        (EventTypes.TRANSFER_START, EventTypes.TRANSFER_COMPLETE), (EventTypes.DealFunctionStarted, EventTypes.DealFunctionEnded),
        (EventTypes.MERGE_STARTED, EventTypes.MERGE),
    ];

    readonly HeadlessGame game;

    GameEventManager? bus;
    bool isGivingUp;
    bool isLevelReady;
    int running;
    List<int> combos = [];

    /// <param name="seed">Of the coins that are dealt.</param>
    /// <param name="frameLength">Seconds between two frames.</param>
    /// <param name="isTaught">True to play through the tutorial.</param>
    public PlayedGame(int seed, float frameLength = 0.1f, bool isTaught = false)
    {
        // Skip the splash screen.
        var player = new PreparedSave { SkipsTutorial = !isTaught };
        if (Environment.GetEnvironmentVariable(DifficultyVersionVariable) is { } version)
            player = player.Serve("DDAVersion", version);
        if (Environment.GetEnvironmentVariable(PlainBoardVariable) is not null)
            player = WithoutElements(player);
        var definition = VellacorGame.Definition with { Scenes = [VellacorGame.Definition.Scenes[^1]] };
        game = new HeadlessGame(player.ApplyTo(definition), new HeadlessHost { StartSeed = seed, DefersJobs = true }) { FrameLength = frameLength };
        WaitForLevel();
    }

    /// <summary>Plays the board of a game whose other screens the caller handles.</summary>
    public PlayedGame(HeadlessGame game)
    {
        this.game = game;
        game.FrameEnded += Listen;
    }

    public static int Level => GetSetPlayerDataValues.GetCheckPointRealStage();

    /// <summary>From -1 (very easy) to 3 (very hard).</summary>
    public static int Difficulty => GlobalVariables.GameData.DDAData.CurrentDifficulty;

    public static int HighestCoin => GetSetPlayerDataValues.GetLastOpenedVudoNumber();

    /// <summary>Gold, including rewards that are granted but not paid out yet.</summary>
    public static int Money => GetSetPlayerDataValues.GetMoney() + (int)GlobalVariables.CurrentLevelData.GetBorrowedMoneyFromUser();

    public static int Hearts => HeartController.Instance!.currentHeartAmount;

    /// <summary>True shortly before a heart refills.</summary>
    public static bool IsHeartDue =>
        HeartController.Instance is { IsHeartFull: false } hearts && hearts.GetRemainingTimeToGiveHeart() < HeartDueSeconds;

    /// <summary>Every element on the board with its counters, as a text to compare.</summary>
    public static string Elements => TableManager.CurrentSlots is null ? "" : string.Join("| ", Table.SlotSystems.Select(ElementText.Of));

    public static IEnumerable<string> ElementKinds => TableManager.CurrentSlots?.SlotSystems.SelectMany(ElementText.KindsOn) ?? [];

    /// <summary>The open slots with their coins and elements, for reading.</summary>
    public static string Board => TableManager.CurrentSlots is null ? "no board" : string.Join(" | ", OpenSlots.Select(static slot =>
        $"{string.Join(' ', CoinsOn(slot).Select(static coin => coin + 1))} {ElementText.Of(slot.GetAttachedSlotSystem()!)}".Trim()));

    public static bool CanMerge => Hud.MergeButton.IsInteractable;

    public static bool CanDeal => Hud.DealButton.IsInteractable;

    /// <summary>Where the tutorial's hand taps; null if there is none or it only suggests renting.</summary>
    public static Vector2? Hand =>
        TutorialController.Instance is { IsHomePageTutorialHandVisible: true, IsRentTutorialActive: false } tutorial
        && TableManager.CurrentSlots?.GetRentedSlot() is not { IsHandShown: true }
            ? tutorial.HandPlace
            : null;

    /// <summary>True at home and while a panel is open.</summary>
    public static bool IsCovered => OpenPanel is not null || TableManager.CurrentSlots is null;

    /// <summary>What covers the board, for error messages.</summary>
    public string Cover => $"{OpenPanel?.Object.Path ?? "no panel"}, next button: {ContinueButton?.Object.Path ?? "none"}";

    public static DDA_LevelDifficultyType LevelType =>
        DDAController.Instance is { } engine && engine.TryGetCurrentLevelDifficultyType(out var type) ? type : DDA_LevelDifficultyType.Normal;

    public static bool HasFreeSlot => LockedSlot is { IsFreeByCheckpointNumber: true };

    /// <summary>What the next locked slot costs; null if there is none.</summary>
    public static int? SlotPrice => LockedSlot?.SlotAdaptedPrice;

    public static bool CanBuySlot => LockedSlot?.CheckHasAmountMoneyToOpenSlot() == true;

    /// <summary>How often the board was stuck so far.</summary>
    public int StuckCount { get; private set; }

    public string LastStuckBoard { get; private set; } = "";

    /// <summary>How often a stuck board was shuffled, for gold or for nothing.</summary>
    public int PlayOns { get; private set; }

    /// <summary>How often a level was lost and begun again.</summary>
    public int Restarts { get; private set; }

    /// <summary>How long no heart was left to play with.</summary>
    public double SecondsWithoutHeart { get; private set; }

    /// <summary>The coins on each slot, from the rear to the front; null for one that isn't open. At home those of the level that comes next.</summary>
    public static int[]?[] Slots => TableManager.CurrentSlots is null
        ? [.. GlobalVariables.CurrentLevelData.Slots.Select(static slot => slot.GetSlotType() == SlotType.SlotOpened ? slot.PlacedVudoIndexes.ToArray() : null)]
        : [.. Table.SlotSystems.Select(static slot => slot.CurrentActiveSlot is SlotOpened open ? CoinsOn(open) : null)];

    /// <summary>The data folder.</summary>
    public string Folder => game.Host.DataFolder;

    /// <summary>Since the game was begun, over all starts of the program.</summary>
    public double Seconds => game.Host.SecondsSinceStart;

    /// <summary>True when no panel is open and nothing moves.</summary>
    public bool IsIdle => isLevelReady && running <= 0 && OpenPanel is null
        && GameStateManager.Instance!.GetCurrentGameState() is (GameStates.PLAYING or GameStates.TUTORIAL);

    static QueuedPanel? OpenPanel => UIShowController.Instance!.GetCurrentShowingUI() is QueuedPanel { Object.IsActive: true } shown ? shown
        : RestartUIController.Instance is { Object.IsActive: true } asking ? asking
        : null;

    /// <summary>True when play is blocked until a heart refills.</summary>
    static bool LacksHeart => OpenPanel is SectionedPanel { CurrentSection: RestartBuyHeartSectionUI } && HeartController.Instance is { HasOwnHeart: false };

    /// <summary>The button that leads back to the board: the open panel's last enabled one (the one that gives up, if wanted), or PLAY.</summary>
    CandyButton? ContinueButton
    {
        get
        {
            if (OpenPanel is not { } panel)
                return MainPageUIController.Instance is { Object.IsActive: true } home ? home.PlayButton : null;

            if (panel.Object.AllInChildren<NoMoreMovesPlayOnButton>(hidden: false).Select(static button => button.Object.AllInChildren<CandyButton>()[0])
                .FirstOrDefault(static button => button.Color == Palette.Green) is { } playOn)
                return playOn;

            var buttons = panel.Object.AllInChildren<CandyButton>().Where(static button => button.Object.IsActive && button.Color != Palette.Disabled
                && button.Object.Get<RewardedAdButtonBase>() is null && button.Object.Get<IAPUIItem>() is null).ToList();
            if (isGivingUp && buttons.Count > 1)
                buttons.RemoveAll(static button => button.Object.Name == "Close");

            return (isGivingUp ? buttons.Find(Tappable.IsGiveUp) : null) ?? buttons.LastOrDefault();
        }
    }

    static GamePlayUIController Hud => GamePlayUIController.Instance!;

    static SlotController Table => TableManager.CurrentSlots!;

    static SlotLocked? LockedSlot => Table.GetFirstLockedSlot()?.SlotLocked;

    /// <summary>Includes a rented slot until its time is up.</summary>
    public static List<VudoSlot> OpenSlots =>
        [.. Table.SlotSystems.Select(static slot => slot.CurrentActiveSlot).OfType<VudoSlot>().Where(static slot => slot is SlotOpened or SlotRentable { IsCountingDown: true })];

    public static BoardSnapshot ReadBoard() => new(OpenSlots.ConvertAll(SeenSlot.Of));

    public void Tap(Vector2 place) => game.Tap(place);

    /// <summary>Advances until a background job, such as a write, is under way; false on time-out.</summary>
    public bool AdvanceToWrite(float atMost) => game.AdvanceUntil(() => game.Host.HasOpenJobs, atMost);

    public void Advance(float seconds) => game.Advance(seconds);

    public void Do(PlayerAction action)
    {
        switch (action.Kind)
        {
            case PlayerActionKind.FollowHand:
                game.Tap(Hand!.Value);
                break;
            case PlayerActionKind.Move:
                var slots = OpenSlots.ConvertAll(static slot => slot.MiddleOnScreen());
                if (GlobalVariables.HoldedSlotBase is { } held)
                    game.Tap(held);

                game.Tap(slots[action.From]);
                game.Tap(slots[action.To]);
                break;
            case PlayerActionKind.Merge:
                game.Tap(Hud.MergeButton);
                break;
            case PlayerActionKind.Deal:
                if (!game.AdvanceUntil(() => !IsIdle, PauseBeforeDealSeconds))
                    game.Tap(Hud.DealButton);

                break;
            default:
                game.Tap(LockedSlot!);
                break;
        }
    }

    /// <summary>Lets the rest of a player's thinking time pass. Only a rented slot's time runs with the frames.</summary>
    public void Rest(double seconds)
    {
        if (seconds <= 0)
            return;

        if (TableManager.CurrentSlots?.GetRentedSlot() is { IsCountingDown: true })
            game.Advance((float)seconds);
        else
            game.Host.Pass(seconds);
    }

    /// <summary>Uses a booster, if the player has one that works now.</summary>
    public bool TryBooster() => new Rescue(game, button => game.Tap(button.Place)).Try();

    /// <summary>Gives the game time to detect a stuck board.</summary>
    public bool AdvanceToStuckPanel()
    {
        var stuckCount = StuckCount;
        return game.AdvanceUntil(() => StuckCount > stuckCount, StuckDetectionSeconds);
    }

    /// <summary>Restarts the level, unless the game detects the stuck board first.</summary>
    public void GiveUp()
    {
        if (!AdvanceToStuckPanel())
        {
            CountStuck();
            isGivingUp = true;
            RestartUIController.Instance!.Ask(RestartLocation.MainScreen);
        }

        Settle(TimeoutSeconds);
        isGivingUp = false;
    }

    /// <summary>Advances until the board is idle or the time is up, tapping through panels and the home page on the way.</summary>
    /// <returns>How long it took.</returns>
    public float Settle(float atMost)
    {
        var begin = Seconds;
        float Left() => atMost - (float)(Seconds - begin);

        while (game.AdvanceUntil(CanContinue, Left()) && Left() > 0)
        {
            // Give panels time to open.
            game.Advance(Math.Min(PanelDelaySeconds, Left()));
            if (LacksHeart)
            {
                var wait = HeartController.Instance!.GetRemainingTimeToGiveHeart() + 1;
                game.Minimise(wait);
                begin += wait;
                SecondsWithoutHeart += wait;
            }
            else if (Scenes.Find<ShopUIControllerFullPage>(hidden: false) is not null)
            {
                // A tap meant for the board opens it when the stuck panel comes up under the finger.
                game.Key(InputKey.Back);
            }
            else if (ContinueButton is { } button)
                game.Tap(button);
            else if (IsIdle)
                break;
        }

        return atMost - Left();

        bool CanContinue()
        {
            Listen();
            return ContinueButton is not null || LacksHeart || IsIdle;
        }
    }

    /// <summary>The number of slots of each combo merge since the last call.</summary>
    public List<int> TakeCombos()
    {
        var taken = combos;
        combos = [];
        return taken;
    }

    /// <summary>Closes the program and opens it again.</summary>
    public void Restart()
    {
        game.Restart();
        WaitForLevel();
    }

    /// <summary>Ends the program as a crash does, and opens it again.</summary>
    /// <param name="meanwhile">What happens to the files in between.</param>
    public void Kill(Action? meanwhile = null)
    {
        meanwhile?.Invoke();
        game.Kill();
        WaitForLevel();
    }

    public void Dispose() => game.Dispose();

    /// <summary>The switch for elements leaves hidden coins, wood and ropes on the board.</summary>
    static PreparedSave WithoutElements(PreparedSave player) => player
        .Serve("IngameElementDeal", false)
        .Serve("InGameElementsSetup", new InGameElementsSetup { IsWoodenSlotActive = false, IsRopeSlotActive = false })
        .Serve("HiddenVudoBalance", new Dictionary<string, VudoBalance[]>
        {
            ["HiddenVudoBalances"] = [.. Enumerable.Range(1, ElementRows).Select(static row => new VudoBalance { Stage = row })],
        });

    static int[] CoinsOn(VudoSlot slot) => [.. slot.GetAllAttachedCoins().Select(static coin => coin.vudoIndex)];

    void CountStuck()
    {
        StuckCount++;
        LastStuckBoard = Board;
    }

    void WaitForLevel()
    {
        Listen();
        game.Advance(1);
        Settle(TimeoutSeconds);
    }

    /// <summary>Subscribes again after a level restart, which creates a new bus.</summary>
    void Listen()
    {
        if (GameEventManager.Instance is not { } current || current == bus)
            return;

        bus = current;
        running = 0;
        isLevelReady = false;
        bus.Subscribe(EventTypes.GAME_INITIALIZATION_START, _ => isLevelReady = false);
        bus.Subscribe(EventTypes.LEVEL_INITIALIZATION_COMPLETE, _ => isLevelReady = true);

        // A merge in a challenge level starts like any other, but raises no MERGE.
        bus.Subscribe(EventTypes.GAME_STATE_CHANGED, _ => running = GameStateManager.Instance!.CheckGameState(GameStates.MAIN_MENU) ? 0 : running);
        bus.Subscribe(EventTypes.NOMOREMOVESPANELOPENED, _ => CountStuck());
        bus.Subscribe(EventTypes.AttemptChanged, isWon => Restarts += isWon is false ? 1 : 0);
        bus.Subscribe(EventTypes.PLAYON, playOn => PlayOns += playOn is PlayOnEventParameters { PlayOnType: PlayOnTypes.Free or PlayOnTypes.Purchased } ? 1 : 0);
        bus.Subscribe(EventTypes.MERGE_BUTTON_CLICKED_EVENT, merge =>
        {
            if (merge is MergeButtonClickedEventParameters { ComboCount: > 1 and var slots })
                combos.Add(slots);
        });
        foreach (var (begin, end) in actions)
        {
            bus.Subscribe(begin, _ => running++);
            bus.Subscribe(end, _ => running--);
        }
    }
}
