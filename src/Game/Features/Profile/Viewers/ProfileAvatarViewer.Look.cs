/*
 * Creates the three stacked pictures of an avatar, all sized from the root's width, which Add
 * sets. They start without art; SetImage fills or hides them later.
 */
using Scripts.Utility;

namespace Quenmarsh.Vellacor.Endless;

partial class ProfileAvatarViewer
{
    const float BadgeShare = 0.44f;

    Picture avatar;
    Picture frame;
    Picture badge;
    /// <summary>
    /// Stays null until a frame with an effect is first shown, and is then reused.
    /// </summary>
    UIEffect? uiEffect;

    /// <param name="isPlayer">Shows the player's own identity and follows its changes.</param>
    public static ProfileAvatarViewer Add(SceneObject parent, float length, bool isPlayer = false, bool showBadge = false)
    {
        var root = parent.AddChild("Avatar");
        root.Transform.Size = new Vector2(length);
        return root.Add<ProfileAvatarViewer>(viewer => (viewer.setAuto, viewer.showBadge) = (isPlayer, showBadge));
    }

    protected override void BuildLook()
    {
        var length = Object.Transform.Width;
        avatar = AddLayer(Object, length);
        frame = AddLayer(Object, length);
        // At length 100 the badge is 44 wide and centred at 92, 86, so it juts out 14 to the right
        // and 8 below.
        badge = AddLayer(Object, BadgeShare * length).CentredAt(0.92f * length, 0.86f * length);
    }

    /// <summary>An empty square picture for <see cref="SetImage"/>.</summary>
    internal static Picture AddLayer(SceneObject parent, float length)
    {
        var layer = parent.AddChild("Picture");
        layer.Transform.Size = new Vector2(length);
        // Touches pass through to whatever control holds the avatar.
        return layer.Add<Picture>(picture => picture.CatchesTouches = false);
    }
}
