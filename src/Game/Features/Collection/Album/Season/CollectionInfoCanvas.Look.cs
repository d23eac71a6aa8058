/*
 * Builds the pictures for the four explanation steps out of real album parts. BuildLook leaves an
 * empty content layer, and ShowSteps fills it anew at each showing that has a season, because the
 * pictures depend on the season and the player's level. It first makes the page with empty
 * windows, then lays a small scene over each window through InWindow.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.Collection;

partial class CollectionInfoCanvas
{
    SceneObject content;
    InfoPage? page;

    protected override void BuildLook()
    {
        AddBackdrop();
        content = popUpBackground.AddLayer("Content");
    }

    void ShowSteps(CollectionSeasonData season, int level)
    {
        content.DestroyChildren();
        var sky = new SeasonSkyArt(season.look.scenery);
        // The order of these steps fixes the indices passed to InWindow below: packs 0, cards 1,
        // sets 2, grand prize 3.
        page = InfoPage.Add(content, new GroundedSceneArt(sky, sky.Foreground), season.GetLocalizedSeasonName(), season.look.Color.Light(0.12f),
        [
            new(EmptyWindow, Texts.Get("Collection_InfoPacks")),
            new(EmptyWindow, Texts.Get("Collection_InfoCards")),
            new(EmptyWindow, Texts.Get("Collection_InfoSets")),
            new(EmptyWindow, Texts.Get("Collection_InfoGrandPrize")),
        ], OnClickContinueButton);

        var play = InWindow(0, 0.9f);
        Kit.Picture(play, new ItemReward(ItemName.pack_purple, 1).Icon.At(220, SKColors.White)).CentredAt(0, -40);
        // This button belongs to the picture and gets no click action.
        Kit.Button(play, Texts.Get("Collection_LevelFormat", level), width: 280, height: 96).CentredAt(0, 96);

        AlbumKit.AddCardFan(InWindow(1, 0.74f), season, 142);

        var set = InWindow(2, 0.86f);
        // The season needs at least one set here. Its tile and coin are drawn as claimed and
        // collected, whatever the save says.
        var tile = Kit.Picture(set, new SetTileArt(season.allSets[0], IsClaimed: true, Scale: 0.8f));
        AlbumKit.CompleteChip(tile, 220).CentredAt(126, 202);
        Kit.Picture(set, season.allSets[0].specialVudo.Artwork(116, isCollected: true)).CentredAt(130, -70);

        var prize = InWindow(3, 0.8f);
        Kit.Picture(prize, new TrunkArt(250, season.seasonChestData)).CentredAt(40, 10);
        CollectionPremiumBadgeUI.Add(prize, PremiumBadgeTier.Small).CentredAt(-110, 40);
    }

    /// <summary>The pictures are made of the album's own parts, which lie over the window.</summary>
    static RoundWindowArt EmptyWindow(SKColor color) => new PictureWindowArt(color, new GlowArt(120, SKColors.White));

    /// <summary>The middle of a step's window.</summary>
    SceneObject InWindow(int index, float scale)
    {
        // The page must exist by now, so ShowSteps assigns it before the first call.
        var step = page!.Steps[index];
        // The picture is a child of its step, so it grows together with the step when OnShown
        // scales that up.
        var place = step.AddChild("Picture").CentredAt(InfoPage.WindowCentre(index, step.Transform.Height), step.Transform.Height / 2);
        place.SetScale(scale);
        return place;
    }
}
