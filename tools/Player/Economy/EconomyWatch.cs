using System.Diagnostics;
using System.Text.RegularExpressions;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Records every change of the player's gold, boosters and hearts, with the feature whose code is running.</summary>
sealed partial class EconomyWatch
{
    /// <summary>For a change that raises no event, such as a heart that came back.</summary>
    const string Unannounced = "Other";

    /// <summary>Raised while the code that pays is still running. A level's gold raises only the last one.</summary>
    static readonly EventTypes[] announcing =
        [EventTypes.MONEY_AMOUNT_CHANGED, EventTypes.HEART_ENDLESS_START, EventTypes.HEART_COUNT_CHANGED, EventTypes.LEVELUP_PANEL_CLOSED];

    static readonly int[] watched =
        [.. Holdings.Items.Index().Where(static item => item.Item is not (Holdings.Cards or ItemName.star)).Select(static item => item.Index)];

    readonly EconomyRecord record;
    GameEventManager? bus;
    GameEventManagerBooster? boosterBus;
    int[]? holdings;

    public EconomyWatch(WatchedGame game, EconomyRecord record)
    {
        this.record = record;
        game.Ending += () => holdings = null;
        game.Game.FrameEnded += OnFrameEnded;
    }

    public static int BoostersHeld => BoosterInfo.All.Sum(static booster => booster.GetStock());

    void OnFrameEnded()
    {
        if (!WatchedGame.IsLoaded)
            return;

        Note(Unannounced);
        Listen();
    }

    /// <summary>Subscribes again after a level restart, which creates new buses.</summary>
    void Listen()
    {
        if (GameEventManager.Instance is { } current && current != bus)
        {
            bus = current;
            foreach (var type in announcing)
                bus.Subscribe(type, _ => NoteFromRunningCode());
        }

        if (GameEventManagerBooster.Instance is { } boosters && boosters != boosterBus)
        {
            boosterBus = boosters;
            boosterBus.Subscribe(EventTypesBooster.BOOSTER_UPDATE_BUTTONS, _ => NoteFromRunningCode());
        }
    }

    void NoteFromRunningCode()
    {
        if (WatchedGame.IsLoaded && holdings is not null && !holdings.SequenceEqual(Holdings.Read()))
            Note(FindSource());
    }

    void Note(string source)
    {
        var now = Holdings.Read();
        foreach (var index in holdings is null ? [] : watched)
        {
            var item = Holdings.Items[index];
            var change = Holdings.Change(item, holdings![index], now[index]);
            if (change != 0 && (item != ItemName.heart_with_second || change > 0))
                record.Changes.Add(new EconomyChange { Level = PlayedGame.Level, Item = item, Amount = change, Source = source });
        }

        holdings = now;
    }

    /// <summary>The innermost feature on the call stack, by the folder of its source code.</summary>
    static string FindSource()
    {
        var folders = new StackTrace(fNeedFileInfo: true).GetFrames().Select(static frame => SourceFolder().Match(frame.GetFileName() ?? "")).ToList();
        return (folders.Find(static folder => folder.Groups["feature"].Success) ?? folders.Find(static folder => folder.Success))?.Value.Split('/')[^1] ?? Unannounced;
    }

    /// <summary>A feature, or a part of the game that pays for itself.</summary>
    [GeneratedRegex(@"/Game/(Features/(?<feature>\w+)|Play/\w+|Home/\w+|Platform/Ads)")]
    private static partial Regex SourceFolder();
}
