/*
 * Builds a small headless game with 15 slots, fills them from short texts and records what the
 * event bus says, so board tests can act on real slots and coins. The constructor runs Build
 * through the game definition, prepares the global state, places the coins and only then starts to
 * listen. Tests then tap or spawn, let time pass with Advance, and read the result through CoinsOf
 * and Heard. Dispose ends the game.
 */
using System.Globalization;
using Quenmarsh.PoolingSystem;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

/// <summary>
/// A table in play, with the coins that a test names, bottom to top: "1 1 3". A sign before the number makes a coin special:
/// ? hidden, * iced, ~ tied, ! bomb, # lock, @ key, % behind an open shutter, % with a minus behind a closed one; 0 is a rainbow.
/// </summary>
sealed class CoinTable : IDisposable
{
    readonly HeadlessGame game;
    readonly List<(EventTypes Type, object? Parameter)> heard = [];

    /// <summary>
    /// A slot with an empty or null text is open but has no coins; slots beyond the given texts are
    /// locked.
    /// </summary>
    public CoinTable(params string?[] slots)
    {
        // Build fills Slots and creates the managers while the game starts, so nothing below may
        // move above this line.
        game = new(new GameDefinition("Test", [new SceneRecipe("Table", Build)], typeof(SlotSystem).Assembly));
        GlobalVariables.GameData.GameSettingsData.SpawnDecoratorType = SpawnDecoratorType.ScaleUpAndDown;
        GlobalVariables.RemoteConfigRecord = new RemoteConfigData { IngameElementDeal = true, NewInGameElementsActive = true };
        // The level needs an entry for each slot, because slots are saved under their index.
        GlobalVariables.CurrentLevelData = new LevelValuesVirtual { Slots = [.. Slots.Select(_ => new SlotVirtual())] };
        SaveLoadController.Instance!.CompleteStartupPreparation();
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);

        for (var i = 0; i < Slots.Count; i++)
        {
            // Both kinds learn the index, not just the one shown, since a test can switch the slot
            // to the other kind later.
            foreach (var kind in (SlotBase[])[Slots[i].SlotOpened, Slots[i].SlotLocked])
                kind.SetSlotSystemIndex(i);

            Slots[i].ChangeSlotType(i < slots.Length ? SlotType.SlotOpened : SlotType.SlotLocked, false, true);
            foreach (var coin in slots.ElementAtOrDefault(i)?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [])
                Place(Slots[i].SlotOpened, coin);
        }

        // Listening begins after this second, so events from the setup never reach Heard.
        game.Advance(1);
        foreach (var type in Enum.GetValues<EventTypes>())
            GameEventManager.Instance!.Subscribe(type, parameter => heard.Add((type, parameter)));
    }

    public List<SlotSystem> Slots { get; } = [];

    public SlotOpened this[int slot] => Slots[slot].SlotOpened;

    /// <summary>What the main bus has told since the last look, in order.</summary>
    public object[] Heard()
    {
        // The list is copied before it is cleared. An event without a parameter is represented by
        // its type.
        object[] all = [.. heard.Select(told => told.Parameter ?? told.Type)];
        heard.Clear();
        return all;
    }

    /// <summary>
    /// Values count from 1 as in the texts, while the game's indexes count from 0: value 2 becomes
    /// index 1.
    /// </summary>
    public void Spawn(int slot, int value, int count, VudoUsageType type = VudoUsageType.InGameVudo)
    {
        SpawnManager.Instance!.Run(SpawnManager.Instance!.COR_Spawn(Slots[slot], type, VudoSpawnReason.ByDeal, value - 1, count));
        game.Advance(1);
    }

    /// <summary>The numbers on the coins of a slot, bottom to top.</summary>
    public string CoinsOf(int slot) => string.Join(' ', this[slot].GetAllAttachedCoins().Select(coin => coin.vudoIndex + 1));

    public void Advance(float seconds) => game.Advance(seconds);

    public void Draw(SkiaSharp.SKCanvas canvas) => game.Runtime.Draw(canvas, 1);

    public void Dispose() => game.Dispose();

    void Build(Scene scene)
    {
        scene.Add<GameEventManager>();
        scene.Add<SaveLoadController>();
        scene.Add<AudioEventManager>();
        scene.Add<GameStateManager>();
        scene.Add<PoolingManager>().WithVudos();
        scene.Add<MoneyManager>();
        scene.Add<SpawnManager>();
        scene.Add<Camera>();
        var table = scene.Add<TableController>();
        table.slotController = table.Object.Add<SlotController>();
        // Slots are numbered along a row first, then row by row; tests rely on this index.
        for (var i = 0; i < 15; i++)
            Slots.Add(SlotSystem.Add(table, i % BoardPlan.Columns, i / BoardPlan.Columns));

        table.slotController.SlotSystems = Slots;
        scene.Add<TableManager>().currentActiveTable = table;
    }

    static void Place(SlotOpened slot, string coin)
    {
        // The first character alone decides the kind. A rainbow is written 0 and so gets the index
        // -1.
        var type = coin[0] switch
        {
            '?' => VudoUsageType.HiddenVudo,
            '*' => VudoUsageType.IcedVudo,
            '~' => VudoUsageType.StickedVudo,
            '!' => VudoUsageType.BombedVudo,
            '#' => VudoUsageType.LockedVudo,
            '@' => VudoUsageType.KeyVudo,
            '%' => VudoUsageType.ShutteredVudo,
            '0' => VudoUsageType.Rainbow,
            _ => VudoUsageType.InGameVudo,
        };
        // The minus of a closed shutter is stripped too, so "%-3" gives 3 and not -3.
        var value = int.Parse(coin.TrimStart('?', '*', '~', '!', '#', '@', '%', '-'), CultureInfo.InvariantCulture);
        // A special coin takes its own text as its id, so "~1 ~1" yields two coins with one shared
        // id, while plain coins get "Null". Each coin asks for the next available place, which
        // stacks them in the order of the text.
        SpawnManager.Instance!.SpawnVudo(
            type, value - 1, type == VudoUsageType.InGameVudo ? "Null" : coin, slot.GetAvailableSlotPlacePoint(false)!,
            coin.StartsWith("%-", StringComparison.Ordinal) ? ShutterState.Closed : ShutterState.Open).SetVudoLocation();
    }
}
