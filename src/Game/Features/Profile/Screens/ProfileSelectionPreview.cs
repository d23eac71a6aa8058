/*
 * Draws one catalogue row as a tile and reports clicks to the page that made it. Add fixes the
 * list and the row, BuildLook creates the parts that suit the list's type, and Refresh then sets
 * the tick and the player's current avatar or name. The page calls Refresh after building its
 * tiles and again when the selection or the name changes.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The tile of one avatar, frame, name style or badge, with its tick or lock.</summary>
public sealed class ProfileSelectionPreview : Button
{
    const float PictureShare = 0.76f;
    const float WingedPictureShare = 0.65f;

    UserProfileAssetData list = new();
    Picture tile = null!;
    Picture tick = null!;
    ProfileAvatarViewer? portrait;
    /// <summary>
    /// Name style tiles fill this one, avatar and frame tiles fill the portrait, and badge tiles
    /// leave both null.
    /// </summary>
    UserIdentifyViewer? example;

    /// <summary>The catalogue row.</summary>
    public int Index { get; private set; }

    public bool IsLocked => list.GetIsLockedByIndex(Index);
    /// <summary>
    /// Read from the tick's own active flag, so it means something only after the first Refresh.
    /// </summary>
    public bool IsTicked => tick.Object.ActiveSelf;
    public ProfileContentType BaseContent => list.GetContentByIndex(Index);

    public static ProfileSelectionPreview Add(SceneObject grid, Vector2 size, UserProfileAssetData list, int index, Action<ProfileSelectionPreview> clicked)
    {
        // The index must belong to an existing row, since the row's id names the object.
        var root = grid.AddChild(list.Row(index)!.id);
        root.Transform.Size = size;
        // The list and index are set in this callback because BuildLook needs them to choose the
        // tile's content.
        var preview = root.Add<ProfileSelectionPreview>(preview => (preview.list, preview.Index) = (list, index));
        preview.SoundsLikeButton().Clicked = () =>
        {
            root.Beat(1.05f);
            clicked(preview);
        };
        return preview;
    }

    /// <summary>
    /// An avatar tile shows its own avatar, while a frame tile shows the one the player wears now.
    /// The lock mark is added only in BuildLook, so a changed lock needs a new tile.
    /// </summary>
    public void Refresh(bool isTicked)
    {
        tile.Art = new ProfileTileArt(tile.Object.Transform.Width, tile.Object.Transform.Height, isTicked, IsLocked);
        tick.Object.SetActive(isTicked);
        portrait?.SetAvatarByIndex(list.AssetType == ProfileAssetType.Avatar ? Index : ProfileUserDataVariableService.AvatarID.Value);
        example?.SetNameString(ProfileUserDataVariableService.UserName.Value);
    }

    protected override void BuildLook()
    {
        var size = Object.Transform.Size;
        Object.Add<TouchArea>();
        tile = Kit.Picture(this, new ProfileTileArt(size.X, size.Y));
        AddContent(size);
        tick = Kit.Picture(this, new DoneArt(58)).CentredAt(size.X - 26, size.Y - 24);
        if (IsLocked)
            Kit.Picture(this, new LockMarkArt(74)).CentredAt(size.X - 30, size.Y - 28);
    }

    void AddContent(Vector2 size)
    {
        var sprite = list.GetSpriteByIndex(Index) ?? list.defaultSprite;
        // On a tile 205 high, a picture is 205 × 0.76 = 155.8, rounded to 156, and one with the
        // golden pass frame is 133.
        var length = MathF.Round(size.Y * (sprite?.frame == PortraitFrame.GoldenPass ? WingedPictureShare : PictureShare));
        if (list.AssetType == ProfileAssetType.NameStyle)
        {
            example = UserIdentifyViewer.Add(this, size.X - 50, 68, TextAlign.Centre);
            example.SetNameStyle(Index);
        }
        else if (list.AssetType == ProfileAssetType.Badge)
        {
            ProfileAvatarViewer.SetImage(ProfileAvatarViewer.AddLayer(this, length).CentredAt(size.X / 2, size.Y / 2 - 6), sprite);
        }
        else
        {
            portrait = ProfileAvatarViewer.Add(this, length);
            // An avatar tile passes -1, which is no row's index, so that no frame is chosen for
            // it.
            portrait.SetFrameByIndex(list.AssetType == ProfileAssetType.Frame ? Index : -1);
        }
    }
}
