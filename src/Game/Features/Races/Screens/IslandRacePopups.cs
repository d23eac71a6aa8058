/*
 * Supplies the island race's offer page and main page: which screens, texts, track and pictures
 * the shared base classes should use. The main page builds on the staged variant, so it also
 * provides a banner for each stage and the parts laid over it.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>Offers the island race.</summary>
public sealed class IslandRaceStartPopup : RaceStartPopupBase
{
    protected override RaceUIManagerBase UI => IslandRaceUIManager.Instance!;

    protected override RaceKind Race => RaceKind.Island;

    protected override Phrase Title => Texts.Get("Race_Island_Title");
}

/// <summary>The island race: boats sail past the islands of its stages.</summary>
public sealed class IslandRaceMainPopup : StagedRaceMainPopupBase
{
    protected override RaceUIManagerBase UI => IslandRaceUIManager.Instance!;

    protected override RaceKind Race => RaceKind.Island;

    protected override Phrase Title => Texts.Get("Race_Island_Title");

    protected override MissionType MissionType => MissionType.IslandRaceStageComplete;

    protected override RaceTrack AddTrack(SceneObject page) => AddTrack<IslandTrack>(page);

    /// <summary>
    /// The route picture depends on both the stage and the number of stages, so each stage needs
    /// its own.
    /// </summary>
    protected override Art BannerOf(int stage, int stages) => new IslandRouteArt(stage, stages);

    protected override (Picture Chest, Label StageText, PrizePlate Prize, SceneObject Pointer) BuildBanner(SceneObject page)
    {
        // The parts form one column around x 566: chest at 560, stage number at 712, pointer at
        // 772, prize at 862. Moving one means checking the others.
        var chest = Kit.Picture(page, new ChestArt(256, ChestTier.Gold)).CentredAt(568, 560);
        var stage = Kit.Number(page, size: 46, on: SKColor.Parse("#8A4A1E")).At(566, 712, 300);
        var prize = PrizePlate.Add(page, 566, 862);
        return (chest, stage, prize, Kit.Picture(page, new PointerArt(PointsUp: true)).At(536, 772));
    }
}
