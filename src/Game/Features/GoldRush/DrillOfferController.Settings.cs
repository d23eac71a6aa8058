using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the configuration sets, and switches for developers.</summary>
partial class DrillOfferController
{
    const int NmmHighProgressThreshold = 50;
    const int HomePageButtonLimit = 7;
    const int ForcedUnlockLevelForTesting = 35;

    /// <summary>Keeps the gold rush on whatever the configuration and the calendar say.</summary>
    public bool ForceActiveForTesting { get; set; }

    /// <summary>Pauses the running cycle: its time stands still, and nothing shows.</summary>
    public bool IsHolidayOverrideActive { get; set; }

    /// <summary>Hides the home button while many others are showing.</summary>
    public bool IsHomePageClutterControlEnabled { get; set; }

    public static DrillOfferSetup Setup => GlobalVariables.RemoteConfigRecord.DrillOfferSetup;

    public bool IsFeatureEnabled => ForceActiveForTesting || GetConfiguredFeatureEnabled();

    public int UnlockLevel => ForceActiveForTesting
        ? ForcedUnlockLevelForTesting
        : LiveOpsStagedUnlockGate.GetDrillOfferEffectiveUnlockLevel(Setup.drill_offer_unlock_level);

    /// <summary>Asked every second. Most players are below the configured level, which the staged one is never under.</summary>
    internal bool MeetsUnlockLevel(int checkPointRealStage) =>
        (ForceActiveForTesting || checkPointRealStage >= Setup.drill_offer_unlock_level) && checkPointRealStage >= UnlockLevel;

    internal static int LateEntryCutoffHours => Math.Max(1, Setup.drill_offer_late_entry_cutoff_hours);

    /// <summary>In percent. A negative probability leaves it to the priority.</summary>
    static int NmmShowChancePercent => Setup.drill_offer_nmm_show_probability is >= 0 and var probability
        ? (int)Math.Clamp(MathF.Round(probability * 100), 0, 100)
        : Math.Clamp(Setup.drill_offer_nmm_priority, 0, 100);

    /// <summary>Whoever bought a tier gets its gold, even if the gold rush is switched off meanwhile.</summary>
    public bool GetConfiguredFeatureEnabled() =>
        Setup.drill_offer_enabled || record.Data is { PremiumUnlocked: true, IsCycleActive: true } or { PendingExpiredClaimRecovery: true };

    bool IsHomepageClutterLimitReached =>
        IsHomePageClutterControlEnabled
        && Scenes.All<HomeEventButton>().Count(static button => button is not HomePageDrillOfferUIController && button.Face != HomeFace.Hidden)
            >= HomePageButtonLimit;
}
