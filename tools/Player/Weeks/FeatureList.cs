/*
 * Lists what a player should come across, each entry with a name, the day by which it is due and a
 * check that reads the running game. Building the list runs none of the checks; a caller runs them
 * through IsShown whenever it wants to know what is there at that moment. Screen makes the entries
 * that look for an active component, Elements those that look for a kind of board element, and the
 * others bring a check of their own.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>The features that a player must meet, and how to tell that one is on the screen.</summary>
static class FeatureList
{
    /// <summary>
    /// Kept in a field so that the purchase check doesn't build the array again at each call. That
    /// check is met by any one product.
    /// </summary>
    static readonly IAPProductType[] products = Enum.GetValues<IAPProductType>();

    /// <summary>
    /// BoosterInfo.All is read once, as the list is built, but each booster's lock and stock are
    /// read anew at each check. The calendar gift has its own check because the popup must also be
    /// marked as a calendar milestone; being open isn't enough. Several entries can name one event,
    /// as the mission center and the mission pursuit do, so Event doesn't identify an entry. Result
    /// screens such as the hat rush result carry no event.
    /// </summary>
    public static readonly Feature[] All =
    [
        new("tutorial", 1, static () => PlayedGame.Hand is not null),
        Screen<CheckPointPanel>("level reward", 1),
        Screen<TableEndRewardPanel>("table reward", 14),
        Screen<MainPageUIController>("home page", 1),
        .. BoosterInfo.All.Select(static booster => new Feature($"booster {booster.Name}", 2, () => booster.IsUnlocked() && booster.GetStock() > 0)),

        // It opens only for a player without boosters and without the gold for a slot.
        Screen<NoMoreMovesPanel>("stuck panel", byDay: null),
        Screen<RestartUIController>("restart", 14),
        Screen<Quenmarsh.Vellacor.Endless.Ads.PlaceholderAdCard>("ad", 2) with { NeedsTap = true },
        Screen<ShopUIControllerFullPage>("shop", 2) with { NeedsTap = true },
        new("purchase", 3, static () => products.Any(static product => IAPManager.Instance!.HasPurchased(product)), NeedsPurchase: true, NeedsTap: true),
        Screen<PiggyBankPanelUIController>("piggy bank", 3) with { NeedsTap = true },
        new("hot deal", 14, static () => Scenes.Find<HotDealPopup>(hidden: false) is not null, Event: LiveOpKey.HotDeals),
        Screen<DailyBonusUIController>("daily bonus", 3) with { NeedsTap = true },
        Screen<SpinUI>("spin wheel", 3),
        Screen<Quenmarsh.Vellacor.Endless.LoginReward.LoginRewardWindow>("login reward", 14),
        Screen<Quenmarsh.AncientAdventure.AncientAdventureCanvasMain>("adventure", 14, LiveOpKey.AncientAdventure),
        Screen<Quenmarsh.AncientAdventure.AncientAdventureMiniGamePanel>("adventure tiles", 28),
        Screen<UserProfilePopup>("profile", 2),
        Screen<ChallengeModeUI>("challenge", 3) with { NeedsTap = true },
        Screen<ChallengeModeLevelComplete>("challenge won", 14) with { NeedsTap = true },
        new("calendar gift", 14, static () => TheCreated<GiftBox.Common.GiveRewardPopup>() is { Object.IsActive: true, IsCalendarMilestone: true }, NeedsTap: true),
        Screen<Quenmarsh.Vellacor.Endless.Leaderboard.WeeklyRowUI>("leaderboard", 14, LiveOpKey.WeeklyContest),
        Screen<Quenmarsh.Vellacor.Endless.Leaderboard.WeeklyRewardUIHandler>("weekly result", 14),
        Screen<Quenmarsh.Collection.CollectionPackOpeningCanvas>("card pack", 14),
        Screen<Quenmarsh.Collection.CollectionSetPagesCanvas>("card album", 14, LiveOpKey.Collection) with { NeedsTap = true },
        Screen<Quenmarsh.Collection.CollectionSeasonTransitionCanvas>("new card season", 14),
        Screen<Quenmarsh.Vellacor.Endless.WinStreak.WinStreakUI>("win streak", 14, LiveOpKey.WinStreak),
        Screen<Quenmarsh.Vellacor.Endless.HatRush.HatRushPlayPanelUIController>("hat rush", 14, LiveOpKey.HatRush) with { NeedsTap = true },
        Screen<Quenmarsh.Vellacor.Endless.HatRush.HatRushRaceCompletedUIController>("hat rush result", 14),
        Screen<Races.LegacyRace.Runtime.NewRaceMainPopup>("car race", 14, LiveOpKey.LegacyRace),
        Screen<MergeComboRewardsCanvas>("combo rush", 14, LiveOpKey.ComboRush) with { NeedsTap = true },
        Screen<MergeComboRaceCompleteCanvas>("combo rush result", 14),
        Screen<Quenmarsh.RollingOffer.RollingOfferPanel>("rolling offer", 14, LiveOpKey.RollingOffer),
        Screen<DrillOfferMainPopupController>("gold rush", 14, LiveOpKey.DrillOffer),
        Screen<LavaQuest.LavaQuestCanvasMain>("lava quest", 14, LiveOpKey.LavaQuest),
        Screen<MissionCenter.Controllers.MissionCenterPopup>("mission center", 14, LiveOpKey.MissionCenter),
        Screen<MissionCenter.Controllers.MissionPursuitPopup>("mission pursuit", 14, LiveOpKey.MissionCenter),
        Screen<Quenmarsh.SeasonPass.SeasonPassMainCanvas>("season pass", 14, LiveOpKey.SeasonPass),
        Screen<Quenmarsh.SeasonPass.SeasonPassCompleteCanvas>("season end", 28),
        Screen<Races.RaceCommon.Scripts.UI.SpaceRaceMainPopup>("space race", 14, LiveOpKey.SpaceRace),
        Screen<Races.RaceCommon.Scripts.UI.IslandRaceMainPopup>("island race", 14, LiveOpKey.IslandRace),
        Screen<Races.RaceCommon.Scripts.UI.BigRaceMainPopup>("big race", 14, LiveOpKey.BigRace),
        .. Elements("HiddenVudo", "Rainbow", "IcedVudo", "StickedVudo", "ShutteredVudo", "shutter", "frost", "glass", "color", "wood", "rope"),
    ];

    /// <summary>
    /// A component that was not created gives null, which fails the pattern just as an inactive
    /// object does, so both count as not shown.
    /// </summary>
    static bool IsShown<T>() where T : Component => TheCreated<T>() is { Object.IsActive: true };

    /// <summary>
    /// IsShown is handed over as a method and not called here, so each check looks at the screen
    /// afresh. byDay has no default: an entry that may be missed has to say null. NeedsTap stays
    /// false unless the entry sets it through a with expression, which makes a changed copy of the
    /// record.
    /// </summary>
    static Feature Screen<T>(string name, int? byDay, LiveOpKey? liveOp = null) where T : Component => new(name, byDay, IsShown<T>, Event: liveOp);

    /// <summary>
    /// Each kind serves as the label and as the key: "frost" becomes "element frost" and is met
    /// while PlayedGame.ElementKinds contains "frost". The spelling must therefore match that
    /// collection exactly, as a kind it doesn't know would never be met, and the entry is due by
    /// day 14. "shutter" and "ShutteredVudo" are separate kinds, and meeting one doesn't count for
    /// the other.
    /// </summary>
    static IEnumerable<Feature> Elements(params string[] kinds) =>
        kinds.Select(static kind => new Feature($"element {kind}", 14, () => PlayedGame.ElementKinds.Contains(kind)));
}

/// <param name="ByDay">A run of at least this many days fails without it; null for one that a player may never meet.</param>
/// <param name="NeedsTap">It doesn't come by itself, so a player who always goes straight on may never meet it.</param>
/// <param name="Event">The entry in the calendar whose current variant the screen shows.</param>
sealed record Feature(string Name, int? ByDay, Func<bool> IsShown, bool NeedsPurchase = false, bool NeedsTap = false, LiveOpKey? Event = null);
