/*
 * Draws the page around the queue of cards. BuildLook creates the lasting parts once: four layers
 * from back to front, then the title, clock, sentence and close button. ShowScene runs for each
 * period shown; it empties only the layers behind and before the cards and fills them with the sea
 * or the cave, so the queue and its effects survive. Each hero is split over those two layers,
 * which makes it seem to hold the cards.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;
using static Quenmarsh.RollingOffer.RollingOfferTweenSettings;

namespace Quenmarsh.RollingOffer;

partial class RollingOfferPanel
{
    const float TitleSize = 95;
    const float TitleRadius = 1500;
    const float HeroX = 540;

    /// <summary>They fill the widest screens on each side.</summary>
    const int OuterPieces = 3;

    /// <summary>
    /// The radius also sets the pace of a bubble's bobbing, see AddSea.
    /// </summary>
    static readonly (float X, float Y, float Radius)[] bubbles =
    [
        (60, 300, 20), (96, 360, 12), (44, 410, 9), (1010, 240, 24), (1042, 310, 12), (250, 300, 12), (838, 330, 15), (812, 280, 8),
        (30, 980, 16), (52, 1040, 9), (1046, 1120, 15), (1028, 1180, 8), (36, 1420, 12), (1048, 1500, 13),
    ];

    /// <summary>What grows and swims beside the screen, in wide windows: its distance from the edge, and its size.</summary>
    static readonly (float Distance, float Height, string Color)[] outerCorals =
        [(230, 250, "#C65CF0"), (420, 150, "#FF8A3A"), (700, 290, "#FF6A94"), (930, 170, "#C65CF0"), (1200, 240, "#FF8A3A"), (1500, 200, "#FF6A94")];

    static readonly (float Distance, float Y, string Color)[] outerFish = [(260, 760, "#FFC62B"), (620, 430, "#FF8A3A"), (860, 1120, "#FFC62B"), (1340, 640, "#FF8A3A")];

    RollingOfferLayoutHandler queue;
    SceneObject behind;
    SceneObject front;
    Label title;
    Label sentence;
    TimeChip time;

    protected override void BuildLook()
    {
        // The order of the layers is the order of drawing: flying rewards and hints must come
        // after the hero's front part, or it would cover them.
        popUpCanvasGroup = Kit.Fade(this, PanelTransition, PanelTransition);
        behind = AddLayer("Behind the cards");
        queue = AddLayer("Queue").Add<RollingOfferLayoutHandler>(created => created.ClaimShown = OnClaimShown);
        front = AddLayer("Before the cards");
        queue.Effects = AddLayer("Effects");
        title = Kit.Title(Object, size: TitleSize).At(518, 108, 870);
        (title.Case, title.Pose) = (LetterCase.Upper, OnArch);
        time = Kit.TimeChip(Object, height: 54).CentredAt(HeroX, 212);
        Countdown.On(time, static () => Offer.GetRemainingTime(), "RollingOffer_Finished");
        sentence = Kit.Sentence(Object, size: 44).At(HeroX, 1836, 730);
        sentence.Wraps = false;
        Kit.CloseButton(Object).At(968, 36).Clicked = OnClickCloseButton;
    }

    SceneObject AddLayer(string name)
    {
        var layer = Object.AddChild(name);
        layer.Transform.Fill();
        return layer;
    }

    /// <summary>Bends the title's line around a point far below it.</summary>
    LetterPose OnArch(Letter letter)
    {
        // Distance of the letter from the title's middle. At 300 to the right the angle is 0.2, so
        // the letter moves 2 back and 30 down and turns by about 11.5 degrees; the middle letter
        // stays as it is.
        var x = letter.Bounds.MidX - title.Object.Transform.Width / 2;
        var angle = x / TitleRadius;
        var offset = new SKPoint(TitleRadius * MathF.Sin(angle) - x, TitleRadius * (1 - MathF.Cos(angle)));
        return LetterPose.Around(new(letter.Bounds.MidX, letter.Baseline), offset, degrees: angle * 180 / MathF.PI);
    }

    void ShowScene(TreasureColors colors, RollingOfferLayoutType layout)
    {
        // Copied to a list first, so that destroying pieces can't disturb the enumeration.
        foreach (var piece in behind.Children.Concat(front.Children).ToList())
            piece.Destroy();

        var isSea = layout == RollingOfferLayoutType.RowThree;
        title.Text = Texts.Get(isSea ? "Product_HiddenTreasure" : "Product_GoldTreasure");
        title.Style = title.Style with
        {
            Color = SKColor.Parse("#FFF9C4"), LowerColor = Palette.Gold, Outline = colors.Title, OutlineWidth = 0.1f * TitleSize, Depth = 0.09f * TitleSize,
            Spacing = 5,
        };
        time.Color = colors.Ground.Foot;
        sentence.Style = new TextStyle("name", 44, isSea ? SKColor.Parse("#6E3420") : SKColors.White);
        if (isSea)
            AddSea(colors);
        else
            AddCave(colors);
    }

    /// <summary>
    /// Counts the steps still to claim: with 10 steps and index 9 one is left, and at index 10 all
    /// are taken.
    /// </summary>
    void ShowSentence() => sentence.Text = Texts.Get((Offer.Config.Steps.Count - Offer.CurrentClaimIndex) switch
    {
        0 => "RollingOffer_AllTaken",
        1 => "RollingOffer_LastGift",
        _ => "RollingOffer_Sentence",
    });

    /// <summary>
    /// Must be added before the other pieces of its scene, because it fills the layer and would
    /// hide them. A tap that reaches it closes open tooltips.
    /// </summary>
    void AddGround(Art art)
    {
        SceneObject ground = Picture.Add(behind, art, "Ground");
        ground.Transform.Fill();
        ground.Add<Button>().Clicked = CloseTooltips;
    }

    void AddSea(TreasureColors colors)
    {
        AddGround(new SeaArt(colors));
        // Each bubble rises 14 and sinks again. The remainder applies to the product alone, so a
        // radius of 12 gives 2.88, then 0.88, and a time of 2.48; different radii keep the bubbles
        // out of step.
        foreach (var (x, y, radius) in bubbles)
            Kit.Picture(behind, new BubbleArt(radius)).CentredAt(x, y).SlideYTo(-y + 14, 1.6f + 0.02f * radius * radius % 1).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden();

        AddFish(116, 470, Palette.Gold, isMirrored: false);
        AddFish(966, 470, SKColor.Parse("#FF8A3A"), isMirrored: true);
        AddCoral(behind, 74, 742, 212, Palette.Orange);
        AddCoral(behind, 1006, 748, 204, SKColor.Parse("#C65CF0"));
        // This picture and the one in the front layer put their head centres on the same point, so
        // they must be moved together.
        AddHero(behind, new OctopusHoardArt(colors), OctopusHoardArt.HeadCentre, 492);
        foreach (var x in (float[])[190, 890])
            Kit.Picture(behind, new GoldenChainArt(980, colors.Ink.Dark(0.2f))).At(x - 23, 800);

        // The floor's own height is subtracted so that it ends at the bottom of the screen.
        Kit.Picture(behind, new SeaFloorArt()).At(0, Screen.Height - new SeaFloorArt().Size.Height);
        AddCoral(behind, 60, 1790, 136, SKColor.Parse("#FF6A94"));
        AddCoral(behind, 1020, 1790, 136, Palette.Orange);
        AddHero(front, new OctopusArt(colors), OctopusArt.HeadCentre, 492);
        foreach (var isRight in (bool[])[false, true])
        {
            foreach (var (distance, height, color) in outerCorals)
                AddCoral(behind, Beside(distance, isRight), 1810, height, SKColor.Parse(color));

            // The right side's fish swim 130 lower, so the two sides don't look like mirror
            // images.
            foreach (var (distance, y, color) in outerFish)
                AddFish(Beside(distance, isRight), isRight ? y + 130 : y, SKColor.Parse(color), isRight);
        }
    }

    /// <summary>
    /// A distance of 230 gives -230 on the left and the screen's width plus 230 on the right.
    /// </summary>
    static float Beside(float distance, bool isRight) => isRight ? Screen.Width + distance : -distance;

    void AddCave(TreasureColors colors)
    {
        AddGround(new CaveArt(colors));
        Kit.Rays(behind, SKColor.Parse("#FFFBC8"), 640, 0.6f, 16).CentredAt(HeroX, 420);
        Kit.Picture(behind, new CaveWallsArt(colors)).At(0, 0);
        AddHero(behind, new DragonArt(colors), DragonArt.HeadCentre, 452);
        // Measured from the centre with y upwards, so the sparkles lie 640 below the top edge.
        var sparkles = Particles.Add(behind, Effects.Twinkling with { Area = new Vector2(940, 260) }, new Vector3(0, Screen.Height / 2 - 640, 0));
        sparkles.PlaysWhenShown = true;
        sparkles.Play();
        Kit.Picture(front, new DragonPawsArt(colors)).CentredAt(HeroX, 708);
        AddAtEdge(front, new GoldHeapArt(360, 130, 3), -190, 1800);
        AddAtEdge(front, new GoldHeapArt(360, 130, 5), 910, 1800);
        for (var i = 0; i < OuterPieces; i++)
        {
            // The middle of piece i, counted from the edge: the first piece touches the screen's
            // edge and the next ones follow without a gap.
            var distance = (i + 0.5f) * CreepersArt.Width;
            foreach (var isRight in (bool[])[false, true])
            {
                // Seeds 0 to 2 go right and 3 to 5 left, so no two pieces share one.
                var seed = isRight ? i : i + OuterPieces;
                AddAtEdge(behind, new CreepersArt(seed), Beside(distance, isRight) - CreepersArt.Width / 2, 0);
                // An odd seed makes the heap 60 higher and starts it 60 further up: 1780 + 150 and
                // 1720 + 210 both end at 1930.
                AddAtEdge(behind, new GoldHeapArt(620, 150 + 60 * (seed % 2), seed), Beside(distance + 120, isRight) - 310, 1780 - 60 * (seed % 2));
            }
        }
    }

    /// <summary>
    /// Places the picture by its head and not its corner, so pictures of different sizes can share
    /// one head position.
    /// </summary>
    static void AddHero(SceneObject layer, Art art, SKPoint headCentre, float y) => Kit.Picture(layer, art).At(HeroX - headCentre.X, y - headCentre.Y);

    /// <summary>
    /// Takes the middle and the foot of the coral. Its top is set 0.91 of the height above the
    /// foot, so a height of 212 on foot 742 starts at about 549.
    /// </summary>
    static void AddCoral(SceneObject layer, float x, float foot, float height, SKColor color)
    {
        var art = new CoralArt(height, color);
        AddAtEdge(layer, art, x - art.Size.Width / 2, foot - 0.91f * height);
    }

    /// <summary>A wide window also shows the part beyond the edge of the screen.</summary>
    static void AddAtEdge(SceneObject layer, Art art, float x, float y) => Kit.Picture(layer, art).At(x, y).Object.Add<UnclippedContent>();

    /// <summary>
    /// A mirrored fish is flipped and drifts left first, so it sets out the way it faces: from 116
    /// to 142, or mirrored from 966 to 940.
    /// </summary>
    void AddFish(float x, float y, SKColor color, bool isMirrored)
    {
        var fish = Kit.Picture(behind, new FishArt(114, color)).CentredAt(x, y);
        fish.Object.Add<UnclippedContent>();
        fish.Object.Transform.Scale = new Vector3(isMirrored ? -1 : 1, 1, 1);
        fish.SlideXTo(x + (isMirrored ? -26 : 26), 2.4f).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden();
    }
}
