namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's portrait in the corner of the home page, which opens the profile.</summary>
public sealed class HomePageProfileButton : Button
{
    public static HomePageProfileButton? Instance => The<HomePageProfileButton>();

    protected override void BuildLook()
    {
        Object.Add<TouchArea>();
        ProfileAvatarViewer.Add(this, Object.Transform.Width, isPlayer: true, showBadge: true);
        this.SoundsLikeButton().Clicked = () =>
        {
            this.Beat(0.92f);
            UserProfileTutorialController.Instance?.ShowProfileIfAvailable();
        };
    }
}
