using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The prize of the player's place, claimed before the race is over. No button of the game leads here; the developer panel does. The
/// rivals wait while it is open.
/// </summary>
public sealed class MergeComboRaceRewardClaimCanvas : QueuedPanel, IBackPressed
{
    const int PanelPriority = 4;
    const float ClaimDelaySeconds = 2.25f;
    const float ChestLength = 460;

    ComboTitle title = null!;
    Picture chest = null!;
    RewardRow rewards = null!;
    Label prompt = null!;
    bool canClaim;

    public static MergeComboRaceRewardClaimCanvas? Instance => The<MergeComboRaceRewardClaimCanvas>();

    public override bool IsFullScreen => true;

    static int Place => MergeComboRaceController.Instance!.PlayerNumber + 1;

    public void OnMergeComboRaceRewardGainImmediately() => UIShowController.Instance?.AddOffer(this, PanelPriority);

    /// <summary>Ends the event for the player. Ignored while the page opens; if the prize can't be paid now, it stays.</summary>
    public void OnClaimClicked()
    {
        if (!canClaim)
            return;

        if (MergeComboRewardController.Instance!.TryClaimRacePrize())
            ChangeActivation(false);
        else
            RefusedClaim.Show(this, prompt, OnClickCloseButton);
    }

    public bool BackPressed()
    {
        OnClaimClicked();
        return true;
    }

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Kit.Surround(Object, ComboColors.Night);
        var sky = Kit.Picture(Object, new StormArt(540, 800, 1500)).At(0, 0);
        sky.CatchesTouches = true;
        sky.Object.Add<Button>().Clicked = OnClaimClicked;
        title = ComboTitle.Add(Object, 146, arch: 34).CentredAt(540, 240);
        Kit.Rays(Object, SKColors.White, 560, 0.4f).CentredAt(540, 800);
        chest = Kit.Picture(Object, new ChestArt(ChestLength, ChestTier.Gold, Open: true)).CentredAt(540, 800);
        var row = Object.AddChild("Rewards").At(0, 1120, Screen.Width, 220);
        rewards = RewardRow.Add(row);
        prompt = Kit.Heading(Object, Texts.Get("LiveOps_TapToClaim"), 56, ComboColors.Storm).At(540, 1720, 900);
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        MergeComboRewardOffered = 1;
        title.Show(Texts.Get("ComboRush_PlaceFormat", Place.ToLocalizedOrdinal()));
        chest.Art = new ChestArt(ChestLength, RankPrize.ChestOf(Place) ?? ChestTier.Wood, Open: true);
        chest.Pop().UntilHidden();
        rewards.Show(MergeComboSettingsProvider.RewardsOf(Place));
        (canClaim, prompt.Object.Transform.Scale) = (false, Vector3.Zero);
        Tweens.Later(this, ClaimDelaySeconds, () =>
        {
            canClaim = true;
            prompt.Pop().UntilHidden();
        }).UntilHidden();
    }

    protected override void OnClosed()
    {
        MergeComboRewardOffered = 0;
        base.OnClosed();
    }
}
