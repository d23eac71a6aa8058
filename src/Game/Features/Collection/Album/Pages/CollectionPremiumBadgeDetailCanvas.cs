/*
 * Builds a fixed panel in BuildLook and fills its texts in OnShown, so each showing reads the
 * season, the save and the player's stage afresh. A tap on the backdrop or on the main button ends
 * in OnClickCloseButton. OnShown takes its names from AlbumState.Season, so a season must be there
 * before the panel is shown.
 */
using Quenmarsh.Tooltip;
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>Shows the season's badge, whether it is earned, and the profile on which it would be worn.</summary>
public sealed class CollectionPremiumBadgeDetailCanvas : CollectionPanel
{
    const float PulseScale = 1.15f;
    /// <summary>
    /// Time for one half of the pulse; up and back down together take 0.25 seconds.
    /// </summary>
    const float PulseSeconds = 0.125f;

    MultiTextManager titleText = null!;
    Label descriptionText = null!;
    Label levelText = null!;

    protected override void BuildLook()
    {
        AddBackdrop().Object.Add<Button>().Clicked = OnClickCloseButton;
        var prize = popUpBackground.AddChild("Prize").CentredAt(540, 720);
        Kit.PrizeGlow(prize);
        CollectionPremiumBadgeUI.Add(prize, PremiumBadgeTier.Large);
        titleText = AlbumKit.SeasonTitle(popUpBackground, y: 280, size: 100, width: 980);

        var profile = Kit.Chip(popUpBackground, Palette.EventPill, 620, 150).CentredAt(540, 1180);
        ProfileAvatarViewer.Add(profile, 170, isPlayer: true).CentredAt(60, 75);
        levelText = Kit.Number(profile, size: 60).At(300, 75, 250);
        CollectionPremiumBadgeUI.Add(profile, PremiumBadgeTier.Small).CentredAt(556, 70);
        descriptionText = Kit.Sentence(popUpBackground, size: 46, color: SKColors.White).At(540, 1410, 860);
        AlbumKit.MainButton(popUpBackground, Texts.Get("Collection_Continue"), OnClickCloseButton).CentredAt(540, 1640);
    }

    protected override void OnShown()
    {
        var season = AlbumState.Season;
        titleText.Show(season.GetLocalizedBadgeName(), season);
        // The badge counts as earned once the save says that the grand prize is claimed.
        descriptionText.Text = AlbumState.Save.grandPrizeClaimed
            ? Texts.Get("Collection_BadgeEarned")
            : Texts.Get("Collection_BadgeLockFormat", season.GetLocalizedSeasonName());
        levelText.Text = Texts.Get("Collection_LevelFormat", GetSetPlayerDataValues.GetCheckPointRealStage());

        // The pulse runs only until the panel is hidden, so an earlier one may have stopped part
        // way; starting again from 1 keeps a leftover scale from showing.
        popUpBackground.SetScale(1);
        new TweenRow(this)
            .Append(popUpBackground.ScaleTo(PulseScale, PulseSeconds).With(Ease.OutQuad))
            .Append(popUpBackground.ScaleTo(1, PulseSeconds).With(Ease.InQuad))
            .UntilHidden();
        TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
    }
}
