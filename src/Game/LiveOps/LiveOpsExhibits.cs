/*
 * Lists gallery entries that open the shared reward, gift box and info popups in a running game
 * from a prepared save. Each entry's action runs the real popup code, except the reward row, which
 * is built on a sheet of its own.
 */
using GiftBox.Common;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The shared popups in the gallery.</summary>
public sealed class LiveOpsExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("reward-popup", new PreparedSave(9), static () => GiveRewardPopup.ShowGranted(Sample)),
        Exhibit.InGame("gift-box", new PreparedSave(9), static () => GiftBoxManager.Instance!.GiveGoldAndHeartReward()),
        Exhibit.InGame("info-popup", new PreparedSave(9), static () => InfoPopup.Instance!.Show(Texts.Get("LiveOps_HowItWorks"), Palette.Purple,
        [
            new(Icon.Star, Texts.Get("HatRush_InfoWin")),
            new(Icon.TopHat, Texts.Get("HatRush_InfoMultiplier")),
            new(Sign.Chest(ChestTier.Gold), Texts.Get("HatRush_InfoRank")),
        ])),
        Exhibit.InGame("reward-row", new PreparedSave(9), static () =>
        {
            // The tooltip opens by itself after 0.6 seconds, with one reward more than the row.
            var sheet = Kit.Popup(Canvas.Add("Sample", CanvasLayers.Popups).Object, Texts.Get("PublisherRewards_Title"));
            RewardRow.Add(sheet.Content).Show(Sample);
            var chest = Kit.Chest(sheet.Content, ChestTier.Royal);
            Tweens.Later(chest, 0.6f, () => RewardTooltip.Toggle(chest, [.. Sample, new(ItemName.undo, 3)]));
        }),
    ];

    /// <summary>
    /// Built anew on each read, so no entry shares its list with another. The 1800 is in seconds,
    /// half an hour of endless hearts.
    /// </summary>
    static List<ItemReward> Sample => [new(ItemName.money, 250), new(ItemName.hammer, 2), new(ItemName.shuffle, 1), new(ItemName.heart_with_second, 1800)];
}
