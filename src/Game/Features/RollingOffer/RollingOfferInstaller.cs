/*
 * Wires the rolling offer into a level scene. Install creates the manager first, then gives it the
 * payout and the two home turns, which the manager uses without null checks, and then adds the
 * panel, the home button, the debug tools and the registrations that lead back to the manager. The
 * turns and debug buttons hold on to the manager created here, while the session start callbacks
 * look it up through its static instance at each call.
 */
using LiveOpCalendar;
using Quenmarsh.RollingOffer;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the rolling offer to the level scene.</summary>
public static class RollingOfferInstaller
{
    public static void Install(Scene scene)
    {
        var offer = scene.Add<RollingOfferManager>();
        offer.Payout = EventPayout.Install(scene, RollingOfferManager.PayoutOwner, offer.MarkPaid, offer.ReportRecovered);
        // The two turns differ in priority, in being forced and in their show routine:
        // ShowByItself also tells the session start pool once the panel shows.
        offer.AutoTurn = InstallTurn(scene, offer, OfferPriorities.RollingOfferPriority, forced: true, RollingOfferManager.ShowByItself);
        offer.AutoTurn.CanWait = static () => true;
        // Without this, TryAutoOpen would request a turn only until the panel has been shown for
        // the first time.
        offer.AutoOpensInMainMenu = true;
        offer.AutoTurn.Introduces = LiveOpKey.RollingOffer;
        offer.ButtonTurn = InstallTurn(
            scene, offer, OfferPriorities.RollingOfferButtonClickOfferPriority, forced: false, RollingOfferManager.ShowForButton);
        scene.AddPanel<RollingOfferPanel>();
        HomePage.AddButton<RollingOfferButton>(HomePlace.Shelf, order: 3);
        AddDebugSection(scene, offer);
        // The first callback only asks and the second one queues. Comparing with true makes a
        // missing manager count as a no.
        SessionStartOfferPool.Register(
            SessionStartOfferType.RollingOffer,
            static () => RollingOfferManager.Instance?.CanQueueForSessionStart() == true,
            static () => RollingOfferManager.Instance?.TryQueueForSessionStart() == true);
        LiveopsSettingsPanel.Register<RollingOfferManager>(
            scene, new("Rolling Offer", 7) { IsActive = static config => config.RollingOfferSetup?.enabled },
            static offer => offer.ForceOfferRollingOfferFromDevelopmentSettings());
    }

    static void AddDebugSection(Scene scene, RollingOfferManager offer) => scene.DebugSection("Rolling offer")
        .Info(offer.Describe)
        .Button("Skip step", offer.SkipStepForTesting)
        .Button("Restart chain", offer.ResetOfferProgressForTesting)
        .Button("Low chain", () => offer.ForceSegmentForTesting(RollingOfferSegmentType.Low))
        .Button("High chain", () => offer.ForceSegmentForTesting(RollingOfferSegmentType.High))
        .Toggle("Open once a week", () => offer.AutoOpensInMainMenu, value => offer.AutoOpensInMainMenu = value);

    /// <summary>Both turns share an id, so that only one of them is ever queued.</summary>
    static HomeTurn InstallTurn(Scene scene, RollingOfferManager offer, int priority, bool forced, Func<IEnumerator<Wait>> show) => HomeTurn.Install(
        scene, RollingOfferManager.RollingOfferPipelineActionId, priority, forced, () => offer.CanOpenPanel, show);
}
