using GiftBox.Common;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Ads;

namespace Player;

/// <summary>A player who handles whatever is on the screen, one tap at a time and at a human pace.</summary>
sealed class Visitor
{
    const float WaitSeconds = 0.3f;

    /// <summary>The time to read a screen before a tap; counters have finished by then.</summary>
    const float ReadSeconds = 1.7f;

    /// <summary>For a screen without anything to read, or one that the player has read while waiting for its button.</summary>
    const float ReactSeconds = 0.7f;

    /// <summary>After this long without a button, the player taps the middle of the screen. The cards of a pack take seven seconds.</summary>
    const double PatienceSeconds = 8;

    /// <summary>Until a player who always goes straight on taps PLAY.</summary>
    const float FastSeconds = 0.2f;

    const double DeadEndSeconds = 300;
    const double PlayRefusedSeconds = 45;
    const double HeartWaitSeconds = 1800;
    const double SkipAdChance = 0.05;
    const double FailedPurchaseChance = 0.15;

    readonly WatchedGame game;
    readonly float secondsAtHome;
    readonly BoardPlay board;
    readonly ChallengePlay challenge;
    readonly HashSet<string> visited = [];

    /// <summary>How long the player has watched each page while it had no button.</summary>
    readonly Dictionary<string, float> watchedSeconds = [];

    /// <summary>When the player last was on the board or the home page.</summary>
    double lastAtRest;

    double lastButtonSeen;
    double? firstPlayTap;

    public Visitor(WatchedGame game, WeeksOptions options, Strategy? strategy = null)
    {
        this.game = game;
        secondsAtHome = options.IsFast ? FastSeconds : ReadSeconds;
        Choice = new ScreenChoice(game, options);
        board = new BoardPlay(game, Choice, strategy ?? Strategy.Average);
        challenge = new ChallengePlay(game, Choice);
    }

    public ScreenChoice Choice { get; }

    public BoardPlay Board => board;

    public ChallengePlay Challenge => challenge;

    public int Purchases { get; private set; }

    /// <summary>How often the player had to wait for a heart.</summary>
    public int HeartWaits { get; private set; }

    /// <summary>True after a dead end; the caller should restart the game.</summary>
    public bool IsLost { get; private set; }

    /// <summary>True if the last step was a move on the board.</summary>
    public bool IsPlaying { get; private set; }

    public bool IsAtHome => WatchedGame.IsLoaded && HomePlayButton() is not null;

    /// <summary>Nothing waits for its turn at home.</summary>
    public bool IsHomeFree => IsAtHome && MainPageEventPipelineManager.Instance is { AnyActionInAsyncQueue: false };

    static bool IsOutOfHearts => HeartController.Instance is { HasOwnHeart: false, isEndlessHeartActive: false }
        && (TheCreated<NotEnoughHeartUIController>() is { Object.IsActive: true } || Scenes.Find<RestartBuyHeartSectionUI>(hidden: false) is not null);

    bool IsBoardReady => WatchedGame.IsLoaded && TableManager.CurrentSlots is not null && game.Board.IsIdle;

    /// <summary>Makes the player look at every button of the home page again.</summary>
    public void BeginDay() => visited.Clear();

    public void ForgetScreens()
    {
        (lastAtRest, lastButtonSeen, firstPlayTap, IsLost, IsPlaying) = (game.PlayedSeconds, game.PlayedSeconds, null, false, false);
        Choice.Reset();
    }

    public void Step()
    {
        IsPlaying = false;
        if (Scenes.Find<PlaceholderAdCard>(hidden: false) is { } ad)
            Watch(ad);
        else if (Scenes.Find<TestStoreSheet>(hidden: false) is { } sheet)
            Pay(sheet);
        else if (HomePlayButton() is not null)
            StepAtHome();
        else if (ScreenButtons().Count > 0)
            StepOnScreen();
        else if (ChallengePlay.WaitsForMove)
            StepInChallenge();
        else if (IsBoardReady)
            StepOnBoard();
        else
            Wait();

        if (game.PlayedSeconds - lastAtRest > DeadEndSeconds)
            GetLost($"no way out of [{string.Join(", ", Tappable.FindAll(game.Game).Select(static button => button.ScreenName).Distinct())}]");
    }

    static bool IsPartOfBoard(Tappable button) =>
        button.Is<GamePlayUIController>() || button.Is<ChallengeModeUI>() || button.Is<BoosterMenuUI>() || button.Is<ResourcePanelUI>()
        || button.Object.GetInParents<Canvas>() is { IsInWorld: true };

    static bool IsResting(Tappable play) => play.Object.GetInParents<MainPagePlayButtonUIController>() is { IsResting: true };

    static bool IsErrand(Tappable button) => button.Object.Get<HomeButton>() is not null || button.Is<HomePageProfileButton>()
        || button.Is<MergeComboBarInMenuCanvas>()
        || button.Object.GetInParents<MainPageFooterItem>() is { State: not MainPageStates.MainMenu };

    Tappable? HomePlayButton() => TheCreated<MainPageUIController>() is { Object.IsActive: true } home ? Tappable.Of(game.Game, home.PlayButton) : null;

    /// <summary>Nobody taps a popup that asks for no tap.</summary>
    List<Tappable> ScreenButtons() => Tappable.FindAll(game.Game)
        .FindAll(static button => !IsPartOfBoard(button) && !(GiveRewardPopup.GoesOnByItself && button.Is<GiveRewardPopup>()));

    void Watch(PlaceholderAdCard ad)
    {
        game.Game.Advance(1);
        if (game.Roll(SkipAdChance) && Tappable.Of(game.Game, ad.CloseButton) is { } close)
            game.Tap(close);

        game.Game.AdvanceUntil(() => !ad.Object.IsActive, PlaceholderAdCard.Seconds);
        lastButtonSeen = game.PlayedSeconds;
    }

    void Pay(TestStoreSheet sheet)
    {
        game.Game.Advance(1);
        var others = Tappable.FindAll(game.Game).FindAll(button => button.Object != sheet.BuyButton.Object);
        if (Choice.WantsToBuy && !game.Roll(FailedPurchaseChance) && Tappable.Of(game.Game, sheet.BuyButton) is { } buy)
        {
            game.Tap(buy);
            (Choice.WantsToBuy, Purchases) = (false, Purchases + 1);
        }
        else if (others.Count > 0)
        {
            game.Tap(others[game.Random.Next(others.Count)]);
        }
    }

    void StepAtHome()
    {
        lastButtonSeen = game.PlayedSeconds;
        watchedSeconds.Clear();
        game.Game.Advance(secondsAtHome);
        if (HomePlayButton() is not { } play)
            return;

        lastAtRest = lastButtonSeen = game.PlayedSeconds;
        Choice.Reset();
        var pipeline = MainPageEventPipelineManager.Instance!;
        if (Choice.IsHurried && IsResting(play))
        {
            if (game.Game.AdvanceUntil(() => HomePlayButton() is not { } button || !IsResting(button), (float)PatienceSeconds))
                game.Game.Advance(ReactSeconds);

            if (HomePlayButton() is not { } lit || IsResting(lit))
                return;
        }

        if (!Choice.IsHurried && !pipeline.AnyActionInAsyncQueue && Tappable.FindAll(game.Game).Find(IsNewErrand) is { } errand)
        {
            game.Tap(errand);
            return;
        }

        // Others look at what the home page has to show.
        if (!Choice.IsHurried && pipeline.AnyActionInAsyncQueue && firstPlayTap is null && game.Game.AdvanceUntil(() => HomePlayButton() is null, (float)PatienceSeconds))
            return;

        lastButtonSeen = game.PlayedSeconds;
        firstPlayTap ??= game.PlayedSeconds;
        game.Tap(play);
        if (game.PlayedSeconds - firstPlayTap > PlayRefusedSeconds)
            GetLost($"PLAY stays refused: {pipeline.GetCanSkipBlockReason()}");
    }

    /// <summary>Each button is worth a look once a day, and again when it calls for attention.</summary>
    bool IsNewErrand(Tappable button)
    {
        if (!IsErrand(button))
            return false;

        var tab = button.Object.GetInParents<MainPageFooterItem>();
        var homeButton = button.Object.GetInParents<HomeEventButton>();
        var isCalling = homeButton?.Face is HomeFace.Ready or HomeFace.Finished || tab?.Badge.Text.ToString() == "!";
        return visited.Add($"{homeButton?.GetType().Name ?? button.Object.Name} {tab?.State} {isCalling}");
    }

    void StepOnScreen()
    {
        lastButtonSeen = game.PlayedSeconds;
        var isRead = TheCreated<CheckpointPrePanel>() is { Object.IsActive: true }
            || ScreenButtons().Exists(button => watchedSeconds.GetValueOrDefault(button.ScreenName) >= ReadSeconds);
        watchedSeconds.Clear();
        game.Game.Advance(isRead ? ReactSeconds : ReadSeconds);
        if (HomePlayButton() is not null || Scenes.Find<PlaceholderAdCard>(hidden: false) is not null || ScreenButtons() is not { Count: > 0 } buttons)
            return;

        if (Choice.IsHurried && !Choice.LeadsOn(buttons))
        {
            var isOver = game.Game.AdvanceUntil(
                () => ScreenButtons() is var shown && (shown.Count == 0 || Choice.LeadsOn(shown)) || HomePlayButton() is not null, (float)PatienceSeconds);
            lastButtonSeen = game.PlayedSeconds;
            if (isOver)
                game.Game.Advance(ReactSeconds);

            buttons = ScreenButtons();
            if (buttons.Count == 0 || (isOver && !Choice.LeadsOn(buttons)) || HomePlayButton() is not null)
                return;
        }

        (lastButtonSeen, firstPlayTap) = (game.PlayedSeconds, null);
        var chosen = Choice.Choose(buttons);
        if (IsOutOfHearts && !chosen.ShowsAd && !chosen.CostsMoney)
        {
            HeartWaits++;
            game.Trace("waits for a heart");
            game.Game.Minimise(HeartWaitSeconds);
        }
        else
        {
            game.Tap(chosen);
        }
    }

    void StepOnBoard()
    {
        ForgetScreens();
        IsPlaying = true;
        board.Step();
    }

    void StepInChallenge()
    {
        ForgetScreens();
        challenge.Step();
    }

    void Wait()
    {
        game.Game.Advance(WaitSeconds);
        foreach (var page in Scenes.All<CanvasPanelBase>(hidden: false).Select(static panel => panel.GetType().Name))
            watchedSeconds[page] = watchedSeconds.GetValueOrDefault(page) + WaitSeconds;

        if (GiveRewardPopup.GoesOnByItself)
            lastButtonSeen = game.PlayedSeconds;

        // A tap on a board that has just become ready would lift its coins.
        if (game.PlayedSeconds - lastButtonSeen < PatienceSeconds || ChallengePlay.WaitsForMove || IsBoardReady)
            return;

        lastButtonSeen = game.PlayedSeconds;
        game.TapScreen();
    }

    void GetLost(string fault)
    {
        game.Fail(fault);
        game.Game.Frame();
        IsLost = true;
    }
}
