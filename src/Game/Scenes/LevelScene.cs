/*
 * Composes the level scene by running the installers one after another on the same Scene. The
 * remote configuration is loaded first if no earlier scene has left one, so installers can read
 * it. Order matters beyond callbacks: an installer that calls scene.Part finds only components
 * already on root objects and throws if the one it wants is missing. A new installer therefore
 * belongs after those whose parts it looks up.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>The table, the home page and all features. Within one execution order, callbacks run in the order of these lines.</summary>
public static class LevelScene
{
    public static void Build(Scene scene)
    {
        // Tools open the scene without a splash screen before it.
        GlobalVariables.RemoteConfigRecord ??= RemoteConfigController.Load();

        // Comes first because it adds the PoolingManager, which PresentationInstaller later
        // fetches to register its money pools.
        CoreInstaller.Install(scene);
        SaveInstaller.Install(scene);
        AudioInstaller.Install(scene);
        LocalizationInstaller.Install(scene);
        PublisherInstaller.Install(scene);
        AnalyticsInstaller.Install(scene);
        LiveOpsInstaller.Install(scene);
        TutorialInstaller.Install(scene);
        EconomyInstaller.Install(scene);
        AdsInstaller.Install(scene);
        PurchaseInstaller.Install(scene);
        DifficultyInstaller.Install(scene);

        ElementsInstaller.Install(scene);
        BoardInstaller.Install(scene);
        BoostersInstaller.Install(scene);
        LevelInstaller.Install(scene);
        MigrationInstaller.Install(scene);

        // Must stay below CoreInstaller; without a PoolingManager in the scene, its Part call
        // throws InvalidOperationException and the build stops.
        PresentationInstaller.Install(scene);
        HudInstaller.Install(scene);
        HomeInstaller.Install(scene);
        SettingsInstaller.Install(scene);
        SupportInstaller.Install(scene);
        ShopInstaller.Install(scene);

        DailyBonusInstaller.Install(scene);
        SpinInstaller.Install(scene);
        ProfileInstaller.Install(scene);
        LeaderboardInstaller.Install(scene);
        ChallengeInstaller.Install(scene);
        CollectionInstaller.Install(scene);
        WinStreakInstaller.Install(scene);
        HatRushInstaller.Install(scene);
        MergeComboInstaller.Install(scene);
        LavaQuestInstaller.Install(scene);
        AdventureInstaller.Install(scene);
        LoginRewardInstaller.Install(scene);
        GoldRushInstaller.Install(scene);
        SeasonPassInstaller.Install(scene);
        RollingOfferInstaller.Install(scene);
        MissionsInstaller.Install(scene);
        RacesInstaller.Install(scene);
        CloudInstaller.Install(scene);

        RemoteConfigInstaller.Install(scene);
        DeveloperInstaller.Install(scene);
    }
}
