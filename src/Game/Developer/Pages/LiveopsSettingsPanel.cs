namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The buttons that make a live event offer itself now, whatever the calendar says. A feature supplies its action in its installer:
/// <c>LiveopsSettingsPanel.Register(scene, ForcedOffer.HatRush, ShowOffer);</c>
/// </summary>
public sealed class LiveopsSettingsPanel : Component
{
    static readonly Entry[] entries =
    [
        new(ForcedOffer.HatRush, "HatRush", "HatRush", "HatRushController", static config => config.HatRushSetup?.Active),
        new(ForcedOffer.ComboRush, "ComboRush", "MergeCombo", "MergeComboController", static config => config.MergeComboRemoteSetup?.Enable),
        new(ForcedOffer.Collection, "Collection", "Collection", "CollectionSaveManager", static config => config.CollectionSetup?.isCollectionActive),
        new(ForcedOffer.WinStreak, "WinStreak", "WinStreak", "WinStreakEndlessAdapter", static _ => true),
        new(ForcedOffer.WeeklyContest, "Weekly Contest", "Leaderboard", "LeaderboardWeeklyGateController",
            static config => config.LeaderboardSetup?.isLeaderBoardActive),
        new(ForcedOffer.MissionCenter, "Mission Center", "Mission Center", "MissionsManager", static config => config.MissionCenterSetupData?.IsActive),
        new(ForcedOffer.MissionPursuit, "Mission Pursuit", "Mission Pursuit", "MissionsManager", static config => config.MissionPursuitSetupData?.IsActive),
        new(ForcedOffer.RollingOffer, "Rolling Offer", "Rolling Offer", "RollingOfferManager", static config => config.RollingOfferSetup?.enabled),
        new(ForcedOffer.DrillOffer, "Drill Offer", "Drill Offer", "DrillOfferController", static config => config.DrillOfferSetup?.drill_offer_enabled),
        Quest(ForcedOffer.LavaQuest, "Lava Quest"),
        Quest(ForcedOffer.SkyQuest, "Sky Quest"),
        Quest(ForcedOffer.ForestQuest, "Forest Quest"),
        new(ForcedOffer.SeasonPass, "Season Pass", "Season Pass", "SeasonPassManager", static config => config.SeasonPassSetup?.isActive),
    ];

    readonly Dictionary<ForcedOffer, Action> actions = [];

    /// <param name="force">Runs once the event's setup is known to be active. It reports its own refusals through <see cref="DeveloperLog"/>.</param>
    public static void Register(Scene scene, ForcedOffer offer, Action force) => scene.PartOrNew<LiveopsSettingsPanel>().actions[offer] = force;

    /// <summary>For an action on the component that owns the event. The button reports it if that isn't in the scene.</summary>
    public static void Register<TOwner>(Scene scene, ForcedOffer offer, Action<TOwner> force) where TOwner : Component => Register(scene, offer, () =>
    {
        if (The<TOwner>() is { } owner)
            force(owner);
        else
            ReportMissingOwner(entries.First(entry => entry.Offer == offer));
    });

    public static DebugSection CreatePage() =>
        entries.Aggregate(new DebugSection("Force offers"), static (page, entry) => page.Button(entry.Name, () => Force(entry)));

    static Entry Quest(ForcedOffer offer, string name) =>
        new(offer, name, "LavaQuest remote", "LavaQuestManagerMain", static config => config.LavaQuestRemote is { } setup ? setup.StartLevel >= 1 : null);

    static void Force(Entry entry)
    {
        var isActive = entry.IsActive(GlobalVariables.RemoteConfigRecord);
        if (isActive != true)
            DeveloperLog.Skipped($"{entry.Name} force offer skipped. {entry.SetupName} setup is {(isActive is null ? "missing" : "inactive")}.");
        else if (The<LiveopsSettingsPanel>()?.actions.GetValueOrDefault(entry.Offer) is { } force)
            force();
        else
            ReportMissingOwner(entry);
    }

    static void ReportMissingOwner(Entry entry) => DeveloperLog.Skipped($"{entry.Name} force offer skipped. {entry.Owner} is missing.");

    /// <param name="IsActive">Null if the setup is missing.</param>
    sealed record Entry(ForcedOffer Offer, string Name, string SetupName, string Owner, Func<RemoteConfigData, bool?> IsActive);
}

public enum ForcedOffer
{
    HatRush, ComboRush, Collection, WinStreak, WeeklyContest, MissionCenter, MissionPursuit, RollingOffer, DrillOffer,
    LavaQuest, SkyQuest, ForestQuest, SeasonPass,
}
