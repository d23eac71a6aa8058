/*
 * Shows a row of stages on a sheet, with the stage view as scenery above it. BuildLook makes the
 * fixed parts once, and WhenActive fills in the stages from the current setup each time the page
 * becomes active. A derived page chooses the marked stage through StageIndex, and gives the
 * sentence and the main button their texts, which are left empty here.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>Base of the pages with the stages on a sheet before the temple: the offer, and the end of the day.</summary>
public abstract class AncientAdventureStagesPage : QueuedPanel, IBackPressed
{
    const float SheetTop = 1200;
    const float DiscY = 116;
    const float StagesWidth = 616;

    static readonly SKColor quietPlate = SKColor.Parse("#5C7F86");

    /// <summary>
    /// Grows to the largest number of stages seen and is reused; entries beyond the current number
    /// are hidden, not removed.
    /// </summary>
    readonly List<(Picture Disc, Picture Glow, Picture Plate, Label Gold)> stages = [];
    AncientAdventureStageView scenery = null!;
    SceneObject row = null!;

    public override bool IsFullScreen => true;

    protected CandyButton MainButton { get; private set; } = null!;

    protected Label Sentence { get; private set; } = null!;

    /// <summary>The stage that is marked.</summary>
    protected abstract int StageIndex { get; }

    public bool BackPressed()
    {
        // The back button takes the same way out as the close button.
        OnClickCloseButton();
        return true;
    }

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Kit.Surround(Object, Temple.Jungle);
        scenery = Object.AddChild("Scenery").At(0, 0, Screen.Width, Screen.Height).Add<AncientAdventureStageView>();
        Object.Add<TouchArea>();
        Kit.Ribbon(Object, Texts.Get("AncientAdventure_Title"), Temple.Jungle, 700).CentredAt(Screen.Width / 2, 88).Title.Case = LetterCase.Upper;
        // Passes a function rather than a value, so that the chip can read the time left again as
        // it runs down.
        Countdown.On(Kit.TimeChip(Object, color: Temple.Deep, height: 52).CentredAt(Screen.Width / 2, 186), static () => AncientAdventureDayWindow.TimeLeft);
        Kit.CloseButton(Object).At(976, 36).Clicked = OnClickCloseButton;

        var sheet = Kit.Picture(Object, new SheetArt(1000, 672)).At(40, SheetTop);
        row = sheet.Object.AddChild("Stages");
        row.Transform.Fill();
        Sentence = Kit.Sentence(sheet, size: 54);
        Sentence.Style = new TextStyle("name", 54, Palette.Ink);
        Sentence.SmallestSize = 34;
        Sentence.At(70, 310, 860, 150);
        MainButton = Kit.Button(sheet, "", width: 560, height: 142, textSize: 80).At(220, 480);
    }

    protected override void WhenActive()
    {
        var setup = AncientAdventureSetup.Current;
        scenery.PrepareOffer(StageIndex);
        while (stages.Count < setup.StageCount)
            AddStage();

        var left = 500 - StagesWidth / 2;
        // The discs spread over 616 around the sheet's middle at 500. Five stages give steps of
        // 154, from x 192 to 808. The minimum of 1 prevents a division by zero when there is a
        // single stage.
        var step = StagesWidth / Math.Max(1, setup.StageCount - 1);
        foreach (var (index, (disc, glow, plate, gold)) in stages.Index())
        {
            var (x, isCurrent) = (left + step * index, index == StageIndex);
            foreach (var part in (Picture[])[disc, glow, plate])
                part.Object.SetActive(index < setup.StageCount);

            // Must follow the loop above, which switches on the glow of every stage in use; this
            // leaves it on only at the marked one.
            glow.CentredAt(x, DiscY).Object.SetActive(isCurrent);
            // Stages before the marked one are done, those after it locked. The disc shows numbers
            // from 1, while the index starts at 0.
            disc.Art = new StageDiscArt(index + 1, index < StageIndex ? StageDiscState.Done : isCurrent ? StageDiscState.Current : StageDiscState.Locked, isCurrent ? 80 : 64);
            // The marked disc is larger, so the size has to follow the new art, or a reused
            // picture would keep its old one.
            disc.Object.Transform.Size = disc.PreferredSize;
            disc.CentredAt(x, DiscY);
            plate.Art = new PillArt(68, isCurrent ? Temple.Deep : quietPlate);
            plate.CentredAt(x + 3, DiscY + 132);
            gold.Text = Texts.Get("AncientAdventure_RewardCoinsFormat", Kit.Amount(setup.GetHighestReward(index)));
        }

        base.WhenActive();
    }

    void AddStage()
    {
        // The rail is added once, before the first disc, so that it lies beneath them all.
        if (stages.Count == 0)
            Kit.Picture(row, new StageRailArt(StagesWidth, 18, Palette.Track)).CentredAt(500, DiscY);

        var plate = Kit.Picture(row, new PillArt(68, Temple.Deep));
        plate.Object.Transform.Size = new Vector2(262, 68);
        Kit.Picture(plate, new IconArt(Icon.Coin, 78)).CentredAt(30, 33);
        var gold = Kit.Number(plate, size: 33).At(158, 34, 184);
        var glow = Kit.Glow(row, 130, Palette.Gold);
        // The disc is created after its glow, and so covers the glow's middle. Number, state and
        // size are placeholders that WhenActive replaces.
        stages.Add((Kit.Picture(row, new StageDiscArt(1, StageDiscState.Locked, 64)), glow, plate, gold));
    }
}
