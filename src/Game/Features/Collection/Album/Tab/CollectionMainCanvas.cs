using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Collection;

/// <summary>The cards tab of the home page. It shows one of three faces: coming soon, locked, or the album.</summary>
public sealed partial class CollectionMainCanvas : Component
{
    /// <summary>By then the tab has slid in, and the main page below it needn't be drawn.</summary>
    const float CoversHomeAfterSeconds = 1;

    public static CollectionMainCanvas? Instance => The<CollectionMainCanvas>();

    public CollectionTabFace Face { get; private set; }

    public void InitializeUI()
    {
        var setup = GlobalVariables.RemoteConfigRecord?.CollectionSetup;
        if (setup is not { isCollectionActive: true } || AlbumState.Season is null)
            ShowComingSoon();
        else if (AlbumState.Save.IsOfferShown)
            ShowUnlocked();
        else
            ShowLockedScreen(setup);
    }

    /// <summary>Applies the running season's look to the album.</summary>
    public void RefreshUI()
    {
        if (AlbumState.Season is { } season && Object.IsActive)
            ShowSeason(season);
    }

    protected override void WhenActive()
    {
        this.Listen(CollectionEventTypes.NEW_SEASON_STARTED, InitializeUI);
        InitializeUI();
        Tweens.Later(this, CoversHomeAfterSeconds, static () => HomePage.Instance?.SetCovered(true)).Unscaled().UntilHidden();
    }

    protected override void WhenInactive() => HomePage.Instance?.SetCovered(false);

    void ShowComingSoon()
    {
        SetFace(CollectionTabFace.ComingSoon);
        LockedScreen.ShowComingSoon();
    }

    /// <summary>A player past the unlock level sees their own level, which is when the offer comes.</summary>
    void ShowLockedScreen(CollectionSetup setup)
    {
        SetFace(CollectionTabFace.Locked);
        var unlockLevel = LiveOpsStagedUnlockGate.GetCollectionEffectiveUnlockLevel(setup.collectionUnlockLevel);
        LockedScreen.ApplyLevel(Math.Max(GetSetPlayerDataValues.GetCheckPointRealStage(), unlockLevel));
    }

    void ShowUnlocked()
    {
        SetFace(CollectionTabFace.Unlocked);
        RefreshUI();
    }

    void SetFace(CollectionTabFace face)
    {
        Face = face;
        lockedScreenUI?.Object.SetActive(face != CollectionTabFace.Unlocked);
        if (face == CollectionTabFace.Unlocked)
            album ??= AddAlbum();

        album?.SetActive(face == CollectionTabFace.Unlocked);
    }
}

public enum CollectionTabFace { ComingSoon, Locked, Unlocked }
