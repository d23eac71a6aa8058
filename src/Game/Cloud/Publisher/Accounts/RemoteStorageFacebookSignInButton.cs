/*
 * Button that shows and switches the state of the social login. Each click runs SignInOrOut, which
 * goes through VrelAuthManager and then sets the text again from the platform's own state, so a
 * failed attempt leaves the right label.
 */
using Quenmarsh.Vellacor.Endless;

namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>Logs the player in to the social platform, and out again.</summary>
public sealed class RemoteStorageFacebookSignInButton : Component
{
    CandyButton button = null!;

    public static void Add(SceneObject parent)
    {
        var made = Kit.Button(parent, default);
        made.Object.Add<RemoteStorageFacebookSignInButton>().Follow(made);
    }

    void Follow(CandyButton followed)
    {
        button = followed;
        // The task can be dropped because SignInOrOut catches and logs its exceptions itself.
        button.Clicked = () => _ = SignInOrOut();
        UpdateButtonUI();
    }

    void UpdateButtonUI() => button.Text = Texts.Get(ISocialPlatform.Current.IsLoggedIn ? "CloudAccount_FacebookLogout" : "CloudAccount_FacebookLogin");

    async Task SignInOrOut()
    {
        button.Interactable = false;
        try
        {
            // Logging out leaves the cloud's user signed in. For a login, a cloud user must exist
            // first: with one, the social login is linked to it; without one, it would sign in as
            // whichever user it belongs to.
            if (ISocialPlatform.Current.IsLoggedIn)
                VrelAuthManager.AuthSignOutFromFacebook(signOutFromAuthService: false);
            else if ((VrelAuthManager.CurrentUserId ?? await VrelAuthManager.AuthSignInWithEmailPassword()) is null)
                StorageLog.Fail("Email sign-in failed, aborting AuthSignInOut process");
            else if (await VrelAuthManager.AuthSignInWithFacebook() is null)
                StorageLog.Fail("Facebook sign-in failed, aborting AuthSignInOut process");
            else if (!await RemoteStorage.Save())
                StorageLog.Warn("Post sign-in save did not reach the cloud. Data will sync on the next save.");
        }
        catch (Exception error)
        {
            StorageLog.Fail($"Auth sign-in/out failed: {error.Message}");
        }
        finally
        {
            // The component may have been destroyed during the awaits; its button must not be
            // touched then.
            if (this.Exists())
            {
                UpdateButtonUI();
                button.Interactable = true;
            }
        }
    }
}
