using Quenmarsh.Core.EventBasedSystem;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A scrolling grid with one tile per visible row of a catalogue list. Its tiles are built when it is first shown.</summary>
public sealed partial class UserProfileNavigationPage : Component
{
    readonly List<ProfileSelectionPreview> previews = [];
    Action<ProfileAssetType> chosen = null!;
    bool isStale = true;

    public ProfileAssetType AssetType { get; private set; }

    /// <summary>The tiles in display order.</summary>
    public IReadOnlyList<ProfileSelectionPreview> Previews => previews;

    /// <summary>The level from which the badge page shows its tiles.</summary>
    public static int UnlockLevel =>
        LiveOpsStagedUnlockGate.GetCollectionEffectiveUnlockLevel(GlobalVariables.RemoteConfigRecord.CollectionSetup.collectionUnlockLevel);

    bool IsBadgeTab => AssetType == ProfileAssetType.Badge;
    UserProfileAssetData AssetData => UserProfileAssetHolder.Current.GetDataset(AssetType)!;

    IntegerVariable SelectedIndex => AssetType switch
    {
        ProfileAssetType.Avatar => ProfileUserDataVariableService.AvatarID,
        ProfileAssetType.Frame => ProfileUserDataVariableService.FrameID,
        ProfileAssetType.Badge => ProfileUserDataVariableService.BadgeID,
        _ => ProfileUserDataVariableService.NameStyleID,
    };

    public bool ShouldShowTab() => IsBadgeTab
        ? GlobalVariables.RemoteConfigRecord?.CollectionSetup?.isCollectionActive == true
        : AssetData.Indices(includeHidden: false).Any();

    /// <summary>Makes the next <see cref="Show"/> build the tiles again.</summary>
    public void Invalidate() => isStale = true;

    public void Show()
    {
        if (isStale)
            RebuildPreviews();

        RefreshPreviews();
        if (IsBadgeTab)
            CheckUnlock();
    }

    /// <summary>Ticks the tile that the player wears and redraws the examples with their current name and avatar.</summary>
    public void RefreshPreviews()
    {
        foreach (var preview in previews)
            preview.Refresh(isTicked: IsWorn(preview.Index));
    }

    /// <summary>Whoever hasn't chosen yet wears the default, which is also one of the tiles.</summary>
    bool IsWorn(int index) => AssetData.Row(SelectedIndex.Value) is null
        ? AssetData.defaultSprite is { } worn && AssetData.GetSpriteByIndex(index) == worn
        : index == SelectedIndex.Value;

    void RebuildPreviews()
    {
        isStale = false;
        foreach (var preview in previews)
            preview.Object.Destroy();

        previews.Clear();
        var list = AssetData;
        foreach (var index in list.Indices(includeHidden: false).OrderByDescending(index => list.Row(index)!.priority))
            previews.Add(ProfileSelectionPreview.Add(scroll.Content, CellSize, list, index, OnClickPreview));

        scroll.Stop();
        scroll.Position = new Vector2(0, 1);
    }

    void CheckUnlock()
    {
        var isLocked = GetSetPlayerDataValues.GetCheckPointRealStage() < UnlockLevel;
        scroll.Object.SetActive(!isLocked);
        ShowBadgeNotes(isLocked, isEmpty: previews.Count == 0);
    }

    void OnClickPreview(ProfileSelectionPreview preview)
    {
        if (!preview.IsLocked)
        {
            SelectedIndex.Value = preview.Index;
            RefreshPreviews();
            chosen(AssetType);
        }
        else if (preview.BaseContent == ProfileContentType.None)
        {
            Log.Info("Base content is empty!");
        }
        else
        {
            UserProfileLockedTooltipController.Show(preview, preview.BaseContent, isUpperHalf: preview.ScreenArea().MidY > scroll.ScreenArea().MidY + 1);
        }
    }
}
