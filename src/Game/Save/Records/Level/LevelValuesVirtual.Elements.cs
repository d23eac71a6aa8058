/*
 * Answers how many special elements a deal may bring, from the settings in force at the moment of
 * the call. Hidden, rainbow, iced and sticked coins go through GroupCountOf and NumbersOf, which
 * try the sources in turn until one gives a DealNumbers row. Shutters go through OfShutters, which
 * has no free pass but can be switched off at each step. Glass blockers use the level's own values
 * alone. Nothing is cached, so a change of the remote config or the difficulty shows at the next
 * call.
 */
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Element counts per deal. The first source with a value wins: a free pass, the difficulty engine, the stage balance, the level.
/// </summary>
partial class LevelValuesVirtual
{
    static RemoteConfigData? Config => GlobalVariables.RemoteConfigRecord;

    static DDAFinalConfig? Difficulty => DDAController.ActiveConfig;

    public static int ClampElementCount(InGameElementLimitType type, int configuredCount) =>
        InGameElementPerTypeLimitResolver.Clamp(type, configuredCount);

    /// <summary>All kinds together.</summary>
    public int GetMaxInGameElementGroupCountByDeal()
    {
        // A free pass is returned as it is and goes before the check of the config version.
        if (Difficulty is { } difficulty && difficulty.TryGetFreePassInGameElementGroupLimit(out var limit))
            return limit;

        // With a version other than 0 the limiter balance is out of play: if the engine has no
        // element settings the answer is 0, not the balance's count. A missing config matches
        // neither this pattern nor the next and gives 0 too.
        if (Config is { DDAVersion: not 0 })
            return Difficulty?.IGE?.MaxElementGroupCountByDeal ?? 0;

        return Config is { IngameElementDeal: true }
            ? IngameElementLimiterController.Instance.GetLimiterBalance(CheckpointStage).MaxElementGroupCountByDeal
            : 0;
    }

    /// <summary>
    /// Hidden coins are the one kind here that passes a level value as the last resort; the other
    /// three coin kinds end at 0.
    /// </summary>
    public int GetMaxHiddenVudoGroupCountWithDeal() =>
        GroupCountOf(InGameElementLimitType.HiddenVudo, MaxHiddenVudoGroupCountWithDeal);

    /// <summary>
    /// A source that is present wins even with a 0 in it: a row with percentage 0 gives 0, and the
    /// level's percentage is used only when there is no row.
    /// </summary>
    public float GetPercentageOfHiddenVudoDeal() =>
        NumbersOf(InGameElementLimitType.HiddenVudo)?.Percentage ?? PercentageOfHiddenVudoDeal;

    public int GetMaxHiddenVudoCountWithDeal() =>
        NumbersOf(InGameElementLimitType.HiddenVudo)?.CountInGroup ?? MaxHiddenVudoCountWithDeal;

    public int GetCanDealRainbowVudoAfterSlotX() => 0;
    public int GetMaxRainbowVudoGroupCountWithDeal() => GroupCountOf(InGameElementLimitType.RainbowVudo);
    public float GetPercentageOfRainbowVudoDeal() => NumbersOf(InGameElementLimitType.RainbowVudo)?.Percentage ?? 0;
    public int GetMaxRainbowVudoCountWithDeal() => NumbersOf(InGameElementLimitType.RainbowVudo)?.CountInGroup ?? 0;

    public int GetCanDealIcedVudoAfterSlotX() => 0;
    public int GetMaxIcedVudoGroupCountWithDeal() => GroupCountOf(InGameElementLimitType.IcedVudo);
    public float GetPercentageOfIcedVudoDeal() => NumbersOf(InGameElementLimitType.IcedVudo)?.Percentage ?? 0;
    public int GetMaxIcedVudoCountWithDeal() => NumbersOf(InGameElementLimitType.IcedVudo)?.CountInGroup ?? 0;
    public int GetMaxIcedCounter() => NumbersOf(InGameElementLimitType.IcedVudo)?.IcedCounter ?? 0;

    public int GetCanDealStickedVudoAfterSlotX() => 0;
    public int GetMaxStickedVudoGroupCountWithDeal() => GroupCountOf(InGameElementLimitType.StickedVudo);
    public float GetPercentageOfStickedVudoDeal() => NumbersOf(InGameElementLimitType.StickedVudo)?.Percentage ?? 0;
    public int GetMaxStickedVudoCountWithDeal() => NumbersOf(InGameElementLimitType.StickedVudo)?.CountInGroup ?? 0;

    /// <summary>
    /// The clamp lies around the whole choice, so it limits the level's own count as well as those
    /// of the engine and the balance.
    /// </summary>
    public int GetMaxShutteredVudoGroupCountWithDeal() => ClampElementCount(
        InGameElementLimitType.ShutteredVudo,
        OfShutters(wanted => wanted.MaxGroupCountByDeal, balance => balance.MaxVudoGroupCountByDeal, MaxShutteredVudoGroupCountWithDeal));

    public float GetPercentageOfShutteredVudoDeal() =>
        OfShutters(wanted => wanted.PercentageOfVudoDeal, balance => balance.PercentageOfVudoDeal, PercentageOfShutteredVudoDeal);

    public int GetMaxShutteredVudoCountWithDeal() => OfShutters(
        wanted => wanted.MaxVudoCountInOneGroupByDeal, balance => balance.MaxVudoCountInOneGroupByDeal, MaxShutteredVudoCountWithDeal);

    /// <summary>
    /// A negative minimum from the balance is raised to 0. The level has no minimum of its own, so
    /// the last source is a plain 0.
    /// </summary>
    public int GetMinShutteredVudoCountWithDeal() => OfShutters(
        wanted => wanted.MinVudoCountInOneGroupByDeal, balance => Math.Max(0, balance.MinVudoCountInOneGroupByDeal), 0);

    /// <summary>Never taken from the difficulty engine.</summary>
    public ShutterState GetShutteredVudoInitialState()
    {
        if (!InGameElementsActivation.IsShutterVudoGroupActive)
            return ShutterState.Open;

        // Three cases: without a balance the level decides, a balance that places shutters decides
        // itself, and a balance that places none leaves the coins open.
        return GetCurrentShutterBalance() switch
        {
            null => ShutteredVudoInitialState,
            { PlaceShutteredVudoGroup: true } balance => balance.VudoInitialState,
            _ => ShutterState.Open,
        };
    }

    /// <summary>The shutter balance of the element stage; null when balances don't drive the deal.</summary>
    public ShutterBalance? GetCurrentShutterBalance() =>
        Config is { IngameElementDeal: true }
            ? ShutterBalanceController.Instance.GetBalance(InGameElementStage.GetActiveStage())
            : null;

    /// <summary>The difficulty engine's settings for shuttered coins; null if there are no usable ones.</summary>
    public DDAShutteredVudoSettings? GetCurrentDDAShutteredVudoSettings() =>
        Difficulty?.IGE?.ShutteredVudo is { } settings && settings.IsValid() ? settings : null;

    /// <summary>
    /// The switch for the element is checked first, so a level that asks for glass blockers still
    /// gets none while they are inactive.
    /// </summary>
    public int GetMaxGlassBlockerCountWithDeal() =>
        InGameElementsActivation.IsGlassBlockerActive
            ? ClampElementCount(InGameElementLimitType.GlassBlocker, MaxGlassBlockerCountWithDeal)
            : 0;

    public float GetPercentageOfGlassBlockerDeal() =>
        InGameElementsActivation.IsGlassBlockerActive ? PercentageOfGlassBlockerDeal : 0;

    /// <summary>
    /// Gives -1 while inactive, the same value the level's field begins with, so that it differs
    /// from a real 0 percent.
    /// </summary>
    public float GetGlassBlockerCoveredVudoPercentage() =>
        InGameElementsActivation.IsGlassBlockerActive ? GlassBlockerCoveredVudoPercentage : -1;

    /// <summary>
    /// The stage for coin balances and the limiter. Shutter balances are looked up by the active
    /// element stage instead, so the two numbers need not agree.
    /// </summary>
    static int CheckpointStage => GetSetPlayerDataValues.GetCheckPointStage();

    /// <summary>Free-pass counts ignore the limits; all others are clamped.</summary>
    static int GroupCountOf(InGameElementLimitType kind, int ownCount = 0) =>
        FreePassOf(kind)?.Groups ?? ClampElementCount(kind, DifficultyOf(kind)?.Groups ?? BalanceOf(kind)?.Groups ?? ownCount);

    /// <summary>
    /// The first row found is used whole: percentage, coins per group and ice come from one source
    /// and are never mixed. Later sources aren't asked once a row exists.
    /// </summary>
    static DealNumbers? NumbersOf(InGameElementLimitType kind) => FreePassOf(kind) ?? DifficultyOf(kind) ?? BalanceOf(kind);

    static DealNumbers? FreePassOf(InGameElementLimitType kind)
    {
        if (Difficulty is not { } difficulty)
            return null;

        // Stays null for a kind without a case below, and the search then moves on to the engine
        // and the balance.
        DDA_VudoFreePassEntry? pass = null;
        switch (kind)
        {
            case InGameElementLimitType.HiddenVudo: difficulty.TryGetHiddenVudoFreePass(out pass); break;
            case InGameElementLimitType.RainbowVudo: difficulty.TryGetRainbowVudoFreePass(out pass); break;
            case InGameElementLimitType.StickedVudo: difficulty.TryGetStickyVudoFreePass(out pass); break;
            // An out argument must have exactly the parameter's type, so the iced entry arrives in
            // a variable of its own. It is kept as the base entry and cast back below to read its
            // ice counter.
            case InGameElementLimitType.IcedVudo when difficulty.TryGetIcedVudoFreePass(out var iced): pass = iced; break;
        }

        return pass is null ? null : new(
            pass.MaxVudoGroupCountByDeal,
            pass.PercentageOfVudoDeal,
            pass.MaxVudoCountInOneGroupByDeal,
            (pass as DDA_IcedVudoFreePassEntry)?.MaxIcedCounter ?? 0);
    }

    static DealNumbers? DifficultyOf(InGameElementLimitType kind)
    {
        // No element settings means no row, which lets the balance answer. Once settings exist
        // there is a row for each kind, and the balance isn't reached.
        if (Difficulty?.IGE is not { } wanted)
            return null;

        // The last arm is meant for iced coins: the callers in this class pass only the four coin
        // kinds. Another kind would silently get the iced numbers, so it needs an arm of its own.
        return kind switch
        {
            InGameElementLimitType.HiddenVudo => new(
                wanted.HiddenVudoMaxVudoGroupCountByDeal,
                wanted.HiddenVudoPercentageOfVudoDeal,
                wanted.HiddenVudoMaxVudoCountInOneGroupByDeal),
            InGameElementLimitType.RainbowVudo => new(
                wanted.RainbowVudoMaxVudoGroupCountByDeal,
                wanted.RainbowVudoPercentageOfVudoDeal,
                wanted.RainbowVudoMaxVudoCountInOneGroupByDeal),
            InGameElementLimitType.StickedVudo => new(
                wanted.StickedVudoMaxVudoGroupCountByDeal,
                wanted.StickedVudoPercentageOfVudoDeal,
                wanted.StickedVudoMaxVudoCountInOneGroupByDeal),
            _ => new(
                wanted.IcedVudoMaxVudoGroupCountByDeal,
                wanted.IcedVudoPercentageOfVudoDeal,
                wanted.IcedVudoMaxVudoCountInOneGroupByDeal,
                wanted.MaxIcedCounter),
        };
    }

    static DealNumbers? BalanceOf(InGameElementLimitType kind)
    {
        // Balances count only while the element deal is switched on; a missing config is treated
        // like one that is off.
        if (Config is not { IngameElementDeal: true })
            return null;

        // The declared base type lets the four controllers share one lookup. As above, the last
        // arm takes iced coins.
        VudoBalanceController controller = kind switch
        {
            InGameElementLimitType.HiddenVudo => HiddenVudoBalanceController.Instance,
            InGameElementLimitType.RainbowVudo => RainbowVudoBalanceController.Instance,
            InGameElementLimitType.StickedVudo => StickedVudoBalanceController.Instance,
            _ => IcedVudoBalanceController.Instance,
        };

        // A stage without a balance gives null, and the caller then falls back to the level's
        // count or to 0.
        return controller.GetVudoBalance(CheckpointStage) is { } balance
            ? new(balance.MaxVudoGroupCountByDeal, balance.PercentageOfVudoDeal, balance.MaxVudoCountInOneGroupByDeal, balance.MaxIceCounter)
            : null;
    }

    /// <summary>
    /// Only the delegate of the chosen source is called. The struct constraint makes default a
    /// plain 0 for the int and float callers.
    /// </summary>
    T OfShutters<T>(Func<DDAShutteredVudoSettings, T> fromDifficulty, Func<ShutterBalance, T> fromBalance, T own) where T : struct
    {
        if (!InGameElementsActivation.IsShutterVudoGroupActive)
            return default;

        // Valid settings that are inactive end the search with 0. They don't hand over to the
        // balance, even if that would place shutters.
        if (GetCurrentDDAShutteredVudoSettings() is { } settings)
            return settings.IsActive ? fromDifficulty(settings) : default;

        // The same holds here: a balance that places no shutters means 0, and the level's own
        // value is used only when there is no balance.
        if (GetCurrentShutterBalance() is { } balance)
            return balance.PlaceShutteredVudoGroup ? fromBalance(balance) : default;

        return own;
    }

    /// <summary>How many groups of a special coin a deal may bring, how likely, how many coins each, and how thick their ice.</summary>
    readonly record struct DealNumbers(int Groups, float Percentage, int CountInGroup, int IcedCounter = 0);
}
