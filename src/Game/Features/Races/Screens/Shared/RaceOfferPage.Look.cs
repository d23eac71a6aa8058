/*
 * Builds the look of the race offer popup and supplies the pieces that its Show methods fill.
 * BuildLook runs first and creates the window with the vehicle, the empty prize layer, two text
 * lines and the start button. ShowStages and ShowChests then clear the prize layer and refill it
 * through AddWay, AddStage and AddChest, so one display replaces the other. Positions count from
 * the top left of the sheet.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

partial class RaceOfferPage
{
    const float Middle = 460;
    const float Height = 1322;
    const float Frame = 18;
    const float StagesY = 832;
    const float GoldY = 932;

    /// <summary>
    /// Holds nothing but the stages or chests on show, so ClearPrizes can empty it without touching
    /// the rest of the popup.
    /// </summary>
    SceneObject prizes;
    Label aimText;
    Label gainText;

    protected CandyButton StartButton { get; private set; } = null!;

    /// <summary>What is left to take part, or to wait.</summary>
    protected TimeChip TimeChip { get; private set; } = null!;

    protected override void BuildLook()
    {
        var popup = AddPopup(Title, Race.Color, height: Height);
        var scene = popup.Sheet.AddChild("Scene").At(0, 0, popup.Width, Height);
        // Takes the content's place among the siblings, which puts the scene behind the content
        // although it was added later.
        scene.SiblingIndex = popup.Content.SiblingIndex;
        AddWindow(scene);
        prizes = popup.Sheet.AddChild("Prizes").At(0, 0, popup.Width, Height);
        aimText = AddLine(1018, 46, Palette.Ink);
        gainText = AddLine(1076, 40, Palette.SoftInk);
        StartButton = Kit.Button(popup.Sheet, Texts.Get("Race_Start"), width: 480, height: 142, textSize: 78).At(Middle - 240, 1136);
        StartButton.Clicked = OnStartTapped;
    }

    void AddWindow(SceneObject scene)
    {
        var art = new RaceOfferArt(Race);
        Kit.Picture(scene, art).At(Frame, Frame);
        var color = Race.Color;
        Kit.Picture(scene, new LineArt(12, color)).At(Frame, Frame + art.Size.Height - 6, art.Size.Width, 12);
        var (x, y, scale, turn) = art.Hero;
        AddHero(scene, Frame + x, Frame + y, scale, turn);
        TimeChip = Kit.TimeChip(scene, color: Race.Night, height: 54).CentredAt(Middle, 102);
    }

    /// <summary>The player's vehicle reaches out of the window.</summary>
    void AddHero(SceneObject scene, float x, float y, float scale, float turn)
    {
        var art = Race.Vehicle(RacerLook.Mine(Race));
        var holder = scene.AddChild("Hero").CentredAt(x, y);
        holder.Transform.Scale = new Vector3(scale);
        // Angles grow anticlockwise, so the minus makes a positive turn lean to the right.
        holder.Transform.Angles = new Vector3(0, 0, -turn);
        if (Race == RaceKind.Space)
        {
            // Added before the vehicle, so the flame burns behind it. The pivot on its top edge
            // keeps it fixed to the rocket while the scale stretches it downwards.
            var flame = Kit.Picture(holder, new RocketFlameArt());
            flame.Object.Transform.Pivot = new Vector2(0.5f, 1);
            flame.Object.Transform.AnchoredPosition = new Vector2(0, -96);
            flame.ScaleTo(new Vector3(0.92f, 1.1f, 1), 0.16f).With(Ease.InOutSine).Forever(toAndFro: true);
        }

        var vehicle = Kit.Picture(holder, art);
        // Puts the art's origin on the holder's point, so that the vehicle turns and scales around
        // it. The art measures y from the top and the pivot from the bottom, hence 1 minus the
        // share.
        vehicle.Object.Transform.Pivot = new Vector2(art.Origin.X / art.Size.Width, 1 - art.Origin.Y / art.Size.Height);
        vehicle.Object.Transform.AnchoredPosition = Vector2.Zero;
        // The holder's y is negative because it is measured upwards, so this bobs between the
        // resting place and 10 above it.
        holder.SlideYTo(-y + 10, 1.3f).With(Ease.InOutSine).Forever(toAndFro: true);
    }

    Label AddLine(float y, float size, SKColor color)
    {
        // A long translation stays on one line and shrinks, down to 60% of its size: 46 may become
        // 27.6.
        var line = Kit.Sentence(Popup!.Sheet, size: size);
        (line.Wraps, line.Style, line.SmallestSize) = (false, new("name", size, color), 0.6f * size);
        return line.At(Middle, y, 820);
    }

    void ClearPrizes()
    {
        // Works on a copy of the list, because destroying children may change the one being
        // walked.
        foreach (var old in prizes.Children.ToList())
            old.Destroy();
    }

    void AddWay(float from, float to) => Kit.Picture(prizes, new LineArt(18, Palette.Track)).At(from, StagesY - 9, to - from, 18);

    void AddStage(float x, int stage, int current, int gold)
    {
        // Both numbers count from 0, the label from 1. With current 1, stage 0 is done and carries
        // no number, stage 1 is current and reads "2", and stage 2 is ahead and reads "3".
        var state = stage == current ? StageMark.Current : stage < current ? StageMark.Done : StageMark.Ahead;
        var mark = Kit.Picture(prizes, new StageMarkArt(state, Race.Color)).CentredAt(x, StagesY);
        if (state != StageMark.Done)
        {
            var on = state == StageMark.Current ? Race.Color : Palette.Disabled;
            Kit.Title(mark, $"{stage + 1}", state == StageMark.Current ? 66 : 50, on);
        }

        AddGold(x, gold);
    }

    void AddGold(float x, int gold)
    {
        Kit.Picture(prizes, new IconArt(Icon.Coin, 52)).CentredAt(x - 40, GoldY);
        Kit.Number(prizes, Kit.Amount(gold), 44, Palette.Ink).Aligned(TextAlign.Left).At(x - 8, GoldY, 120);
    }

    void AddChest(int rank, float x, List<ItemReward> rewards, Func<List<ItemReward>> current)
    {
        var length = rank == 1 ? 190 : 150;
        var chest = Kit.Picture(prizes, new ChestArt(length, RaceTrack.TierOf(rank))).CentredAt(x, rank == 1 ? 820 : 836).Object;
        chest.Add<TouchArea>();
        // Asks for the rewards at the tap, so the tooltip shows what holds then; the list passed
        // in only serves the gold drawn below.
        chest.Add<Button>().Clicked = () => RewardTooltip.Toggle(chest, current());
        Kit.Picture(prizes, new MedalArt(rank, 62)).CentredAt(x - 72, GoldY);
        var gold = rewards.Find(static reward => reward.Item == ItemName.money);
        if (gold.Amount > 0)
            AddGold(x + 30, gold.Amount);
    }
}
