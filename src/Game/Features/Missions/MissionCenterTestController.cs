/*
 * Gives developers buttons that force, advance, finish and reset the missions, and shows their
 * state as text. The buttons act on the running singletons, MissionHandler, MissionsManager and
 * MissionNotificationManager, so these must be in the scene before a button is used. ProgressAll
 * and FinishStage are also the means by which the gallery brings missions to a wanted state.
 * ForcedRotationIndex is only set and shown here.
 */
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The missions' buttons on the developer panel. Gallery and tests use them too.</summary>
public static class MissionCenterTestController
{
    /// <summary>The rotation of the next event, in place of the one whose turn it is.</summary>
    public static int? ForcedRotationIndex { get; set; }

    static MissionHandler Missions => MissionHandler.Instance!;

    /// <summary>
    /// The rotation button steps from null through 0, 1 and 2 and then back to null, which means
    /// that the usual turn applies again.
    /// </summary>
    public static void AddDebugSection(Scene scene) => scene.DebugSection("Missions")
        .Info(Describe)
        .Button("Next rotation", static () => ForcedRotationIndex = ForcedRotationIndex is { } index and < 2 ? index + 1 : ForcedRotationIndex is null ? 0 : null)
        .Button("Start the Center", static () => MissionsManager.Instance!.ForceOfferMissionsFromDevelopmentSettings(MissionVariant.Center))
        .Button("Start the Pursuit", static () => MissionsManager.Instance!.ForceOfferMissionsFromDevelopmentSettings(MissionVariant.Pursuit))
        .Button("Skip the tutorial", MissionTutorial.Complete)
        .Button("Add 1 to each mission", static () => ProgressAll(1))
        .Button("Add 10 to each mission", static () => ProgressAll(10))
        .Button("Add 1000 to each mission", static () => ProgressAll(1000))
        .Button("Finish the open stage", FinishStage)
        .Toggle("Rewards in the shared popup", static () => MissionsManager.Instance!.GivesRewardsFromPopup, static isOn => MissionsManager.Instance!.GivesRewardsFromPopup = isOn)
        .Button("Show a sample banner", static () => MissionNotificationManager.Instance!.TestAnimate())
        .Button("Release held banners", static () => MissionNotificationManager.Instance!.FireAllManualNotifications())
        .Button("Copy the Center's setup", static () => ExportJson(new(MissionVariant.Center, isActive: true, forceOptimized: true), "Center Optimized Config"))
        .Button("Copy the Pursuit's setup", static () => ExportJson(new(MissionVariant.Pursuit, isActive: true, forceOptimized: true), "Pursuit Optimized Config"))
        .Button("Copy the Center's old setup", static () => ExportJson(new(MissionVariant.Center, isActive: true, forceOptimized: false), "Center Live Config"))
        .Button("Copy the Pursuit's old setup", static () => ExportJson(new(MissionVariant.Pursuit, isActive: true, forceOptimized: false), "Pursuit Live Config"))
        .Button("Start over", ClearData);

    public static void ProgressAll(int value)
    {
        // Several cards can share a type, and progress is counted by type. Without Distinct, a
        // type with three cards would get 30 instead of 10. The list is complete before the first
        // call, so progress can't disturb the loop over the cards.
        foreach (var type in Missions.Cards.Select(static card => card.Type).Distinct().ToList())
            Missions.Progress(type, value);
    }

    /// <summary>
    /// Only brings the cards to their targets and claims nothing. Until the stage has been claimed,
    /// another call meets the same stage again.
    /// </summary>
    public static void FinishStage()
    {
        // Passes the target itself as an absolute value, so the outcome doesn't depend on the
        // progress so far.
        foreach (var card in Missions.GetCards(Missions.FirstUnclaimedStage))
            Missions.ProgressAbsolute(card.Type, card.Target, force: true);
    }

    /// <summary>The running game keeps its event until the next start.</summary>
    public static void ClearData()
    {
        Preferences.Delete(MissionCenterSaveController.SaveKey);
        Preferences.Delete(MissionTutorial.CompletedKey);
        // The count of joined events has a key of its own for each variant, apart from the main
        // save.
        foreach (var variant in Enum.GetValues<MissionVariant>())
            Preferences.Delete(MissionCenterSaveController.JoinedCountKey(variant));
    }

    static string Describe()
    {
        var data = MissionCenterSaveController.Instance!.SavedData;
        // Progress is kept by type, not by card, so the cards of the first stage are enough; later
        // ones of the same type would repeat the number.
        var missions = Missions.Cards.Where(static card => card.Stage == 0).Select(static card =>
            $"{card.Type} {MissionCenterSaveController.Instance!.GetMissionProgress(card.Type)}");
        return $"{MissionsManager.Instance!.State}, {data.eventVersion} {data.joinedMissionCount}, {data.lifecycleState}, "
            + $"next rotation: {ForcedRotationIndex?.ToString() ?? "in turn"}\n{string.Join(", ", missions)}";
    }

    /// <summary>Copies a setup to the clipboard, for the configuration service.</summary>
    static void ExportJson(MissionEventSetupData setup, string label)
    {
        // The clipboard gets the compact form and the log the indented one. The label appears only
        // in the log.
        Runtime.Current.Host.Clipboard = Json.Write(setup);
        Log.Info($"[JSON Export] {label} (Pretty Copied to Clipboard):\n{Json.Write(setup, indented: true)}");
    }
}
