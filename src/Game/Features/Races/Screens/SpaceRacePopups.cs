/*
 * Fits the shared race popups to the space race by naming its manager, kind, texts, track and
 * banner. The start popup only supplies such values, while the main popup also builds the parts
 * that its staged base class then animates and fills.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>Offers the space race.</summary>
public sealed class SpaceRaceStartPopup : RaceStartPopupBase
{
    protected override RaceUIManagerBase UI => SpaceRaceUIManager.Instance!;

    protected override RaceKind Race => RaceKind.Space;

    protected override Phrase Title => Texts.Get("Race_Space_Title");
}

/// <summary>The space race: rockets climb to the planet of the stage, on which the prize waits.</summary>
public sealed class SpaceRaceMainPopup : StagedRaceMainPopupBase
{
    protected override RaceUIManagerBase UI => SpaceRaceUIManager.Instance!;

    protected override RaceKind Race => RaceKind.Space;

    protected override Phrase Title => Texts.Get("Race_Space_Title");

    protected override MissionType MissionType => MissionType.SpaceRaceStageComplete;

    protected override bool ListsEverybody => true;

    protected override RaceTrack AddTrack(SceneObject page) => AddTrack<SpaceTrack>(page);

    protected override Art BannerOf(int stage, int stages) => new SpaceRouteArt(stage, stages);

    protected override (Picture Chest, Label StageText, PrizePlate Prize, SceneObject Pointer) BuildBanner(SceneObject page)
    {
        // Gold is the tier of rank 1, whose chest SpaceTrack leaves out of its lanes. The base
        // class makes it pulse.
        var chest = Kit.Picture(page, new ChestArt(216, ChestTier.Gold)).CentredAt(540, 336);
        var stage = Kit.Number(page, size: 48, on: SKColor.Parse("#14408C")).At(540, 646, 290);
        var prize = PrizePlate.Add(page, 36, 290, isColumn: true);
        // The base class shows the pointer only while the prize plate is active, so it must be
        // returned with the plate.
        return (chest, stage, prize, Kit.Picture(page, new PointerArt(PointsUp: false)).At(238, 352));
    }
}
