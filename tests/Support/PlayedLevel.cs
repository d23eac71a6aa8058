using System.Globalization;
using System.Numerics;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Core;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

/// <summary>
/// Plays the first level through taps. Slots can be filled first, bottom to top: "1 1 3".
/// A sign before the number makes a coin special: ? hidden, * iced, ~ tied, ! bomb, # lock, @ key, + with an open shutter,
/// - with a closed one; 0 is a rainbow coin. Ice takes two merges, a bomb two moves, and every key fits the lock.
/// </summary>
public sealed class PlayedLevel : IDisposable
{
    readonly HeadlessGame game;
    readonly List<(EventTypes Type, object? Parameter)> raisedEvents = [];

    readonly LoggedErrors errors = [];
    readonly int filled;

    public PlayedLevel(params string[] slots) : this(static () => { }, slots) { }

    /// <param name="prepare">Runs at each start, before anything is built.</param>
    public PlayedLevel(Action prepare, params string[] slots) : this(new PreparedSave(), prepare, slots) { }

    /// <summary>From level 2 on it starts on the home page, unless the save is <c>InLevel</c> or slots are given.</summary>
    public PlayedLevel(PreparedSave save, params string[] slots) : this(save, static () => { }, slots) { }

    public PlayedLevel(PreparedSave save, Action prepare, params string[] slots)
    {
        save = save with { InLevel = save.InLevel || slots.Length > 0 };
        game = save.Start(new GameDefinition("Test", [new("Level", Build)], typeof(VellacorGame).Assembly));
        filled = slots.Length;
        if (save.InLevel || save.Level == 1)
            Assert.True(game.AdvanceUntil(() => TableManager.CurrentSlots?.SlotSystems[4].SlotOpened.GetIsClickable() == true));

        game.Advance(1);
        (GlobalVariables.RemoteConfigRecord.IngameElementDeal, GlobalVariables.RemoteConfigRecord.NewInGameElementsActive) = (true, true);
        foreach (var (slot, coins) in slots.Index())
            Fill(slot, coins);

        game.Advance(1);
        foreach (var type in Enum.GetValues<EventTypes>())
            GameEventManager.Instance!.Subscribe(type, parameter => raisedEvents.Add((type, parameter)));

        void Build(Scene scene)
        {
            prepare();
            scene.Add<GameManager>();
            LevelScene.Build(scene);
        }
    }

    public HeadlessHost Host => game.Host;

    public HeadlessGame Game => game;

    /// <summary>Selects the tutorial variant; variant 2 hides much of the first level's HUD.</summary>
    public static Action Tutorial(int variant) => () => (GlobalVariables.RemoteConfigRecord = RemoteConfigController.Load()).TutorialVariant = variant;

    public static SlotController Slots => TableManager.CurrentSlots!;

    public SlotOpened this[int slot] => Slots.SlotSystems[slot].SlotOpened;

    /// <summary>The numbers on the coins of the slots that the test filled, bottom to top.</summary>
    public string Coins => CoinsOn(filled);

    /// <summary>The numbers on the coins of the first slots, or of all slots.</summary>
    public static string CoinsOn(int slots = int.MaxValue) => string.Join(" | ", Slots.SlotSystems.Take(slots)
        .Select(static slot => string.Join(' ', slot.SlotOpened.GetAllAttachedCoins().Select(static coin => coin.vudoIndex + 1))));

    /// <summary>Like <see cref="Coins"/>, with the signs of special coins.</summary>
    public string CoinsWithSigns => string.Join(" | ", Slots.SlotSystems.Take(filled)
        .Select(static slot => string.Join(' ', slot.SlotOpened.GetAllAttachedCoins().Select(static coin => $"{SignOf(coin)}{coin.vudoIndex + 1}"))));

    /// <summary>The events raised since the last call.</summary>
    public EventTypes[] TakeEvents(params EventTypes[] only)
    {
        EventTypes[] all = [.. raisedEvents.Select(raised => raised.Type).Where(type => only.Length == 0 || only.Contains(type))];
        raisedEvents.Clear();
        return all;
    }

    /// <summary>The payloads of those events.</summary>
    public T[] PayloadsOf<T>() => [.. raisedEvents.Select(raised => raised.Parameter).OfType<T>()];

    /// <summary>Presses the slot; the press is handled in the same frame.</summary>
    public void Press(int slot) => game.Press(Slots.SlotSystems[slot].OnScreen());

    public void Tap(int slot) => game.Tap(Slots.SlotSystems[slot].OnScreen());

    public void Tap(IPlaced thing) => game.Tap(thing);

    /// <summary>Waits for a button with this text, and taps it once it stands still.</summary>
    public void Tap(string text)
    {
        // The home buttons behind a popup may wear the same text.
        CandyButton? Button() => Scenes.All<CandyButton>().OrderBy(static button => button is HomeButton).FirstOrDefault(button =>
            button.Object.IsActive && button.Object.AllInChildren<Label>().Any(label => label.Text == text));

        Assert.True(game.AdvanceUntil(() => Button() is not null), $"There is no button '{text}'.");
        game.Advance(0.6f);
        game.Tap(Button()!);
    }

    /// <param name="place">In units of the screen, y up.</param>
    public void Tap(Vector2 place) => game.Tap(place);

    public void PressBack() => game.Key(InputKey.Back);

    public void Move(int from, int to)
    {
        Tap(from);
        Tap(to);
    }

    public void Advance(float seconds) => game.Advance(seconds);

    public void Frame() => game.Frame();

    /// <summary>Advances until the condition holds, claiming rewards and pressing PLAY on the way.</summary>
    public bool AdvanceUntil(Func<bool> condition)
    {
        const int MaxTaps = 40;
        for (var taps = 0; game.AdvanceUntil(() => condition() || NextButton is not null); taps++)
        {
            if (condition())
                return true;

            Assert.True(taps < MaxTaps, $"Tapping {NextButton!.Object.Path} leads nowhere.");

            game.Advance(1);
            if (NextButton is { } button)
                game.Tap(button);
        }

        return false;
    }

    /// <summary>Completes the level, and waits for the panel with its reward.</summary>
    public void Win()
    {
        LevelUpPointsController.Instance!.CompleteLevelForDevelopers();
        this.WaitFor<CheckPointPanel>();
    }

    /// <summary>Keeps the boosters' unlock popups out of a test that plays through their levels.</summary>
    public static void UnlockBoosters()
    {
        foreach (var booster in BoosterInfo.All)
            booster.SetUnlocked(true);
    }

    /// <summary>Presses MERGE, then continues as <see cref="AdvanceUntil"/> does.</summary>
    public void MergeUntil(Func<bool> condition)
    {
        Tap(GamePlayUIController.Instance!.MergeButton);
        Assert.True(AdvanceUntil(condition));
    }

    /// <summary>Closes the program and opens it again.</summary>
    public void Restart()
    {
        game.Restart();
        game.Advance(2);
    }

    /// <summary>Ends the program as a crash does, and opens it again.</summary>
    public void Kill()
    {
        game.Kill();
        game.Advance(2);
    }

    public void Draw(SkiaSharp.SKCanvas canvas) => game.Runtime.Draw(canvas, 1);

    /// <summary>Forgets the errors logged so far, for tests that provoke them.</summary>
    public void IgnoreErrors() => errors.Clear();

    /// <summary>Fails the test if an error was logged.</summary>
    public void Dispose()
    {
        var unlisted = StoredNames.FindUnlisted();
        game.Dispose();
        errors.Dispose();
        Assert.True(errors.Count == 0, errors.FirstOrDefault());
        Assert.True(unlisted == "", $"{unlisted} would stay for whoever signs in next. List it at the end of EventSnapshotCatalog.AddAll if it goes with the player, else in {nameof(StoredNames)}.");
    }

    /// <summary>The button that continues: on the open panel, otherwise on the home page.</summary>
    static CandyButton? NextButton => PanelButton ?? (MainPageUIController.Instance is { Object.IsActive: true } home ? home.PlayButton : null);

    static CandyButton? PanelButton => (UIShowController.Instance!.GetCurrentShowingUI() as QueuedPanel)?.Object is { IsActive: true } panel
        ? panel.AllInChildren<CandyButton>().LastOrDefault(static button => button.Object.IsActive && button.Object.Get<RewardedAdButtonBase>() is null)
        : null;

    /// <summary>Coins that belong to no slot.</summary>
    public static IEnumerable<VudoBase> CoinsInTheAir =>
        TableManager.Instance!.currentActiveTable!.Object.AllInChildren<VudoBase>().Where(static coin => coin.MemberOfSlotPlacePoint is null);

    /// <summary>Deals onto slots that hold only the given coins, until the condition holds or a level's worth of deals is over.</summary>
    public void DealAnewUntil(string coins, Func<bool> condition)
    {
        const int DealsPerLevel = 20;
        for (var deal = 0; deal < DealsPerLevel && !condition(); deal++)
        {
            for (var slot = 0; slot < filled; slot++)
                Fill(slot, coins);

            ControlAndCheckManager.RecountElements();
            Tap(GamePlayUIController.Instance!.DealButton);
            Advance(2);
        }
    }

    /// <summary>Replaces a slot's coins, opening it if necessary.</summary>
    public void Fill(int slot, string coins)
    {
        if (Slots.SlotSystems[slot].SlotType != SlotType.SlotOpened)
            Slots.SlotSystems[slot].ChangeSlotType(SlotType.SlotOpened, playOpenSequence: false, calledFromLoad: true);

        this[slot].DestroyAllAttachedCoins();
        foreach (var coin in coins.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Place(this[slot].GetAvailableSlotPlacePoint(false)!, coin);

        this[slot].AddAttachments(new SlotVirtual { IcedVudoMoveCounts = [2, 2, 2], BombVudoMoveCounts = [2, 2, 2] });
        this[slot].OnSlotSave();
        Slots.ReSetAllSlotsIsMergeable();
        Slots.HasAnyMergeableSlotSystems();
    }

    static string SignOf(VudoBase coin) => coin.vudoUsageType switch
    {
        VudoUsageType.HiddenVudo => "?",
        VudoUsageType.IcedVudo => "*",
        VudoUsageType.StickedVudo => "~",
        VudoUsageType.BombedVudo => "!",
        VudoUsageType.LockedVudo => "#",
        VudoUsageType.KeyVudo => "@",
        VudoUsageType.ShutteredVudo => coin.shutterState == ShutterState.Open ? "+" : "-",
        _ => "",
    };

    static void Place(SlotPlacePoint place, string coin)
    {
        var type = coin[0] switch
        {
            '?' => VudoUsageType.HiddenVudo,
            '*' => VudoUsageType.IcedVudo,
            '~' => VudoUsageType.StickedVudo,
            '!' => VudoUsageType.BombedVudo,
            '#' => VudoUsageType.LockedVudo,
            '@' => VudoUsageType.KeyVudo,
            '+' or '-' => VudoUsageType.ShutteredVudo,
            '0' => VudoUsageType.Rainbow,
            _ => VudoUsageType.InGameVudo,
        };
        var value = int.Parse(coin.TrimStart('?', '*', '~', '!', '#', '@', '+', '-'), CultureInfo.InvariantCulture);
        SpawnManager.Instance!.SpawnVudo(
            type, value - 1, type == VudoUsageType.InGameVudo ? SpawnManager.NoGroup : coin[0] is '#' or '@' ? "lock" : coin, place,
            coin[0] == '-' ? ShutterState.Closed : ShutterState.Open).SetVudoLocation();
    }
}
