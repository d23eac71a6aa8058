/*
 * Gives a gift step its look on the tower. The base class calls BuildStep once, then UpdateVisuals
 * and ShowProgress with the win count. BuildStep adds the prize only for a step with gifts and the
 * rungs only if a next step follows, so the fields for these parts may stay null. TowerRadius must
 * be set before the row is initialized, because the bridge's length comes from it.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>A step on the tower: its plate, the rungs above it and an island with its chest. The object sits on the plate's centre.</summary>
public class LadderRow : LevelRow
{
    public const float IslandX = 452;

    const float PlateSide = 150;
    const float IslandY = 16;
    const float ChestSide = 196;
    const float EmptyChestSide = 156;
    const float BobHeight = 7;
    const float BobSeconds = 2.2f;

    Picture plate = null!;
    Label number = null!;
    Picture? litRungs;
    SceneObject? light;
    SceneObject? claimed;

    /// <summary>Null on a step without gifts.</summary>
    public TreasureChest? Chest { get; protected set; }

    public Action? ChestTapped { get; set; }

    /// <summary>The radius of the tower at this height, where the bridge begins.</summary>
    public float TowerRadius { get; set; }

    public override void UpdateVisuals(int winCount)
    {
        var art = new StepPlateArt(PlateSide, IsCheckpoint, IsReached: winCount >= DisplayLevel);
        (plate.Art, number.Style) = (art, ButtonArt.Text(62, art.Color));
        // Claimed is null on a step without gifts, and also if a subclass replaces AddPrize
        // without calling this one. Where it is set, light and Chest were set with it.
        if (claimed is null)
            return;

        claimed.SetActive(IsGiftClaimed);
        light!.SetActive(!IsGiftClaimed);
        Chest!.Object.SetActive(!IsGiftClaimed);
    }

    protected override void BuildStep()
    {
        if (HasGifts)
            AddPrize();

        if (HasBar)
        {
            // Dark and lit rungs share one place, half a storey above the plate. The lit ones are
            // uncovered from the bottom as the bar fills.
            Kit.Picture(Object, new RungsArt(EndLevel - DisplayLevel, IsLit: false)).CentredAt(0, -TowerStoreyArt.Height / 2);
            litRungs = Kit.Picture(Object, new RungsArt(EndLevel - DisplayLevel, IsLit: true)).CentredAt(0, -TowerStoreyArt.Height / 2);
            litRungs.FillFrom = FillFrom.Bottom;
        }

        // The plate is added after the rungs, so that it covers their lower end.
        plate = Kit.Picture(Object, new StepPlateArt(PlateSide, IsCheckpoint, IsReached: false)).CentredAt(0, 0);
        number = Kit.Number(plate, $"{DisplayLevel}").At(PlateSide / 2, PlateSide / 2, 104);
    }

    protected virtual void AddPrize()
    {
        // The bridge ends at x 452 - 130 = 322 whatever the tower's radius: a radius of 146 gives
        // a length of 176. The island's turf begins at 290 and, being added later, hides that end.
        Kit.Picture(Object, new RopeBridgeArt(IslandX - 130 - TowerRadius)).At(TowerRadius, IslandY - RopeBridgeArt.Deck);
        var island = Object.AddChild("Island").At(IslandX, IslandY, 0, 0);
        light = Kit.Picture(island, new RaysArt(220, StreakColors.Light, 0.9f)).CentredAt(-6, -84);
        Kit.Picture(island, new SkyIslandArt(IsCheckpoint)).CentredAt(0, 0);
        Chest = Kit.Chest(island, Tier, ChestSide).CentredAt(-6, -0.38f * ChestSide);
        claimed = Kit.Picture(island, new ChestArt(EmptyChestSide, Tier, Open: true) { IsEmpty = true }).CentredAt(-6, -0.38f * EmptyChestSide);
        Kit.Picture(claimed, new DoneArt(58)).CentredAt(150, 124);
        AddTouchArea(island.AddChild("Gift").At(-110, -180, 220, 220));
        // The time differs by StepIndex, 2.5, 2.8 or 2.2 seconds, so neighbouring islands don't
        // bob in step. Chest and touch area move along as children of the island; the bridge stays
        // still.
        island.SlideYTo(island.Transform.AnchoredPosition.Y + BobHeight, BobSeconds + 0.3f * (StepIndex % 3)).With(Ease.InOutSine).Forever(toAndFro: true);
    }

    protected void AddTouchArea(SceneObject area)
    {
        area.Add<TouchArea>();
        area.Add<Button>().Clicked = () => ChestTapped?.Invoke();
    }

    /// <summary>
    /// FillOf allows for the part under the plates: a progress of 0.5 fills (62 + 104) / 320, about
    /// 0.52.
    /// </summary>
    protected override void ShowProgress(float progress) => litRungs?.FillAmount = RungsArt.FillOf(progress);

    protected override void OpenChest() => Chest?.Open();
}
