using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.Collection;

partial class CollectionInfoCanvas
{
    const float FirstStepY = 450;
    const float StepPitch = 340;
    const float PictureX = 265;
    const float SentenceX = 250;

    MultiTextManager seasonNameText;
    SceneObject steps;

    protected override void BuildLook()
    {
        AddBackdrop(0.95f).Object.Add<Button>().Clicked = OnClickContinueButton;
        popUpBackground.Add<Group>().CatchesTouches = false;
        seasonNameText = AlbumKit.SeasonTitle(popUpBackground, y: 180, size: 108, width: 960);
        steps = popUpBackground.AddLayer("Steps");
        Kit.Heading(popUpBackground, Texts.Get("LiveOps_TapToContinue"), 50, Palette.Purple).At(540, 1790);
    }

    void ShowSteps(CollectionSeasonData season, int level)
    {
        seasonNameText.Show(season.GetLocalizedSeasonName(), season);
        steps.DestroyChildren();

        var play = AddStep(Texts.Get("Collection_InfoPacks"));
        Kit.Picture(play, new ItemReward(ItemName.pack_purple, 1).Icon.At(220, SKColors.White)).CentredAt(0, -50);
        Kit.Button(play, Texts.Get("Collection_LevelFormat", level), width: 320, height: 104).CentredAt(0, 80);

        AlbumKit.AddCardFan(AddStep(Texts.Get("Collection_InfoCards")), season, 142);

        var set = AddStep(Texts.Get("Collection_InfoSets"));
        var tile = Kit.Picture(set, new SetTileArt(season.allSets[0], IsClaimed: true, Scale: 0.8f));
        AlbumKit.CompleteChip(tile, 220).CentredAt(126, 202);
        Kit.Picture(set, season.allSets[0].specialVudo.Artwork(116, isCollected: true)).CentredAt(140, -70);

        var prize = AddStep(Texts.Get("Collection_InfoGrandPrize"));
        Kit.Picture(prize, new TrunkArt(250, season.seasonChestData)).CentredAt(50, 10);
        CollectionPremiumBadgeUI.Add(prize, PremiumBadgeTier.Small).CentredAt(-110, 30);
    }

    /// <summary>Adds a step whose picture and sentence change sides from step to step, and returns the place for the picture.</summary>
    SceneObject AddStep(Phrase sentence)
    {
        var index = steps.Children.Count;
        var side = index % 2 == 0 ? -1 : 1;
        var step = steps.AddChild("Step").CentredAt(Screen.Width / 2, FirstStepY + StepPitch * index);
        Kit.Glow(step, 230, Palette.Purple.Fade(0.8f), 0.25f).CentredAt(side * PictureX, 0);
        Kit.Sentence(step, sentence, 46, SKColors.White).At(-side * SentenceX, 0, 470);
        return step.AddChild("Picture").CentredAt(side * PictureX, 0);
    }
}
