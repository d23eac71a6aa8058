/*
 * Runs the profile popup and its tutorial as two turns of the home page. Install registers both
 * with the same priority, and the public methods request a turn or act on the tutorial that is
 * showing. A running turn is a coroutine that ends only once the profile has left the popup queue.
 * Two stored flags, one for the finished tutorial and one for a changed name, keep the tutorial
 * from being due again.
 */
using Scripts.Popups;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Opens the profile in its turn on the home page, and points the player to it once.</summary>
public sealed class UserProfileTutorialController : Component
{
    public const string CompletedKey = "isTutorialCompleted";
    public const string NameChangedKey = "isUserNameChanged";

    HomeTurn profileTurn = null!;
    HomeTurn tutorialTurn = null!;

    public static UserProfileTutorialController? Instance => The<UserProfileTutorialController>();

    /// <summary>The tutorial is queued or on screen.</summary>
    public bool IsActive => tutorialTurn.IsQueued && IsDue();

    public bool IsTutorialVisualActive => TheCreated<UserProfileTutorialLayer>() is { Object.IsActive: true };

    static bool IsProfileOpen => TheCreated<UserProfilePopup>() is { } popup && UIShowController.Instance?.IsInQueue(popup) == true;

    public static void Install(Scene scene)
    {
        const int Priority = OfferPriorities.UserProfileShowPriority;
        var controller = scene.Add<UserProfileTutorialController>();
        controller.profileTurn = HomeTurn.Install(scene, "ShowProfile", Priority, forced: false, static () => true, ShowProfile);
        controller.tutorialTurn = HomeTurn.Install(scene, "ShowProfileTutorial", Priority, forced: true, IsDue, controller.ShowTutorial);
    }

    public void ShowProfileIfAvailable()
    {
        // While the tutorial points at the button, its own turn is still running, so the popups
        // are opened directly instead of through profileTurn. ShowTutorial then waits for the
        // profile to close.
        if (IsTutorialVisualActive && !IsProfileOpen)
        {
            PopupActionController.ShowUserProfilePopup();
            PopupActionController.ShowUserProfileCreateNamePopup();
        }
        else if (!IsActive && MainPageEventPipelineManager.Instance is { CanSkip: true })
        {
            // Reached only if no tutorial is pending, so an ordinary visit to the profile can't
            // get ahead of it.
            profileTurn.RequestForThisVisit();
        }
    }

    public void TryToShowTutorial() => tutorialTurn.RequestForThisVisit();

    /// <summary>
    /// Setting the flag makes IsDue false, and with it IsActive.
    /// </summary>
    public void EndTutorial()
    {
        HideLayer();
        Preferences.SetFlag(CompletedKey, true);
    }

    protected override void WhenActive() => this.Listen(EventTypes.ReturnedMainMenuAfterCheckPointReached, TryToShowTutorial);

    /// <summary>
    /// The player must have reached the configured stage, and either flag alone is enough to rule
    /// the tutorial out.
    /// </summary>
    static bool IsDue() => GetSetPlayerDataValues.GetCheckPointRealStage() >= GlobalVariables.RemoteConfigRecord.ProfileOfferLevel
        && !Preferences.GetFlag(CompletedKey) && !Preferences.GetFlag(NameChangedKey);

    static void HideLayer() => TheCreated<UserProfileTutorialLayer>()?.Object.SetActive(false);

    static IEnumerator<Wait> ShowProfile()
    {
        PopupActionController.ShowUserProfilePopup();
        yield return Wait.Until(static () => !IsProfileOpen);
    }

    /// <summary>Saving in the editor ends it too. The turn lasts until the profile that the tutorial opened is closed again.</summary>
    IEnumerator<Wait> ShowTutorial()
    {
        The<UserProfileTutorialLayer>()!.Object.SetActive(true);
        // Ends when the layer is hidden, or when a flag set elsewhere makes IsActive false while
        // the layer still shows. HideLayer covers the second case.
        yield return Wait.Until(() => !IsTutorialVisualActive || !IsActive);
        HideLayer();
        yield return Wait.Until(static () => !IsProfileOpen);
    }
}
