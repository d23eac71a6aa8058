/*
 * Builds a scrollable tower from the gift records and translates win counts into heights on it.
 * Build makes the scenery, one row for each record from the floor up, the flame and a single gift
 * bubble that the rows share. HeightOf adds up the progress of the rows, and both the flame's
 * place and the scroll position come from it, so they need a finished Build. Clear drops the whole
 * tower, and Build starts with it.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The scrolling tower with a row for each gift record, and the flame that stands on it.</summary>
public sealed class LadderView : Component
{
    const float TowerX = 388;
    const float TopRowY = 742;
    const float RoomBelowFloor = 420;
    const float CharacterX = 196;
    const float RowHeight = TowerStoreyArt.Height;

    /// <summary>The height on the screen at which a scroll leaves the win count.</summary>
    const float FocusY = 1150;

    /// <summary>The title would cover half of the top prize if a scroll ended so close to the top.</summary>
    const float TopPrizeHeight = 400;

    ScrollView scroll = null!;
    SceneObject? tower;
    GiftPopup giftPopup = null!;
    /// <summary>
    /// The row whose bubble a tap has opened, or null. PlayRewardAnimation borrows the same bubble
    /// without setting this, so a reward alone doesn't make CloseGiftPopup act.
    /// </summary>
    LadderRow? giftPopupRow;

    /// <summary>From the floor to the top.</summary>
    public List<LadderRow> Rows { get; } = [];

    public WinStreakCharacterAnimatorController Character { get; private set; } = null!;

    public bool CanBeDragged { set => scroll.Enabled = value; }

    float FloorY => TopRowY + RowHeight * (Rows.Count - 1);

    public void Build(List<GiftData> gifts, int winCount)
    {
        Clear();
        // Taken from the records, because FloorY counts Rows, which are still empty here.
        var floorY = TopRowY + RowHeight * (gifts.Count - 1);
        tower = scroll.Content.AddChild("Tower");
        tower.Transform.Size = new Vector2(Screen.Width, Math.Max(Screen.Height, floorY + RoomBelowFloor));
        AddScenery(tower, storeys: gifts.Count, floorY);
        foreach (var (index, gift) in gifts.Index())
        {
            var isTop = index == gifts.Count - 1;
            var place = tower.AddChild($"Step {gift.GiftLevelIndex}").At(TowerX, floorY - index * RowHeight, 0, 0);
            var row = isTop ? place.Add<TopRow>() : place.Add<LadderRow>();
            (row.TowerRadius, row.ChestTapped) = (TowerStoreyArt.RadiusOf(gifts.Count - 1 - index), () => OnClickGiftBox(row));
            // The top row gets its own level as the bar's end, so it has no bar. The radius and
            // the tap action are set before this call, which builds the row.
            row.InitializeStageWithDisplay(gift.GiftLevelIndex, gifts[isTop ? index : index + 1].GiftLevelIndex, gift.IsCheckpoint, index + 1, winCount);
            Rows.Add(row);
        }

        // Clouds, flame and bubble are added after the rows, so that they lie in front of them.
        Kit.Picture(tower, new CloudBankArt(Screen.Width, RoomBelowFloor, Layer: 1)).At(0, floorY + 20);
        Character = tower.AddChild("Flame").Add<WinStreakCharacterAnimatorController>();
        giftPopup = GiftPopup.Add(tower);
        Layout.Now(scroll.Content);
        PlaceCharacter(winCount);
    }

    public void Clear()
    {
        // Rows, flame and bubble go with the tower. The row must be forgotten too, or the next
        // CloseGiftPopup would act for a row that is gone.
        tower?.Destroy();
        (tower, giftPopupRow) = (null, null);
        Rows.Clear();
    }

    /// <summary>
    /// With steps at 0, 5 and 10, the floor is at 742 + 2 * 320 = 1382. Seven wins give a progress
    /// of 1 + 0.4 + 0, so the flame stands at 1382 - 448 = 934.
    /// </summary>
    public void PlaceCharacter(int winCount) => Character.CentredAt(CharacterX, HeightOf(winCount));

    public Tween MoveCharacter(int from, int to, float seconds)
    {
        PlaceCharacter(from);
        // CentredAt counts y downwards and SlideYTo upwards, hence the minus.
        return Character.SlideYTo(-HeightOf(to), seconds).With(Ease.InOutQuad);
    }

    public void JumpToTop() => Jump(1);

    public void JumpTo(int winCount) => Jump(ScrollPositionOf(winCount));

    public Tween ScrollTo(int winCount, float seconds) =>
        Tweens.Value(tower, scroll.PositionY, ScrollPositionOf(winCount), seconds, Jump).With(Ease.InOutQuad);

    /// <summary>Shows paid gifts rising from their chest.</summary>
    public Tween PlayRewardAnimation(LadderRow row, GiftData gift) =>
        ((row as TopRow)?.PrizeList ?? PlaceGiftPopup(row, gift, gap: 140)).PlayRewardAnimation();

    public void CloseGiftPopup()
    {
        if (giftPopupRow is not null)
            giftPopup.Close();

        giftPopupRow = null;
    }

    protected override void BuildLook()
    {
        scroll = Kit.List(Object, Screen.Width, Screen.Height, spacing: 0);
        scroll.Ends = ScrollEnds.Hard;
        scroll.Object.Add<Button>().Clicked = CloseGiftPopup;
    }

    static void AddScenery(SceneObject tower, int storeys, float floorY)
    {
        Kit.Rays(tower, SKColor.Parse("#8FE8FF"), 660, 0.7f, 16).CentredAt(TowerX, 490).Object.Add<UnclippedContent>();
        Kit.Glow(tower, 290, StreakColors.Light, 0.4f).CentredAt(TowerX, 470);
        Kit.Picture(tower, new CloudBankArt(Screen.Width, RoomBelowFloor, Layer: 2)).At(0, floorY - 90);
        // Storeys are added from the bottom up, as each stands on the one below. The top storey's
        // centre is at 742 - 80 + 160 = 822, so its upper edge is 80 above the top plate.
        for (var storey = storeys - 1; storey >= 0; storey--)
            Kit.Picture(tower, new TowerStoreyArt(storey)).CentredAt(TowerX, TopRowY - 80 + (storey + 0.5f) * RowHeight);
    }

    /// <summary>The y in the tower of a win count: on its step's plate, or in proportion between two plates.</summary>
    float HeightOf(int winCount) => FloorY - RowHeight * Rows.Sum(row => row.CalculateStageProgress(winCount));

    float ScrollPositionOf(int winCount)
    {
        // How far the tower must move up to bring the win count to FocusY. Position 1 is the top
        // and 0 the bottom: if the tower is 3000 higher than the screen and 1200 are hidden, the
        // result is 0.6. The lower limit of 1 avoids a division by zero when the tower just fills
        // the screen.
        var hidden = HeightOf(winCount) - FocusY;
        return hidden < TopPrizeHeight ? 1 : 1 - Math.Min(hidden / Math.Max(1, tower!.Transform.Height - Screen.Height), 1);
    }

    void Jump(float position)
    {
        // Ends the list's own motion first, so that it doesn't carry on from the new position.
        // ScrollTo passes through here at each step of its tween.
        scroll.Stop();
        scroll.PositionY = position;
    }

    void OnClickGiftBox(LadderRow row)
    {
        if (row is TopRow top)
            top.PrizeList?.Beat(1.06f);

        // A second tap on the same chest closes its bubble. The top row has its own prize list, so
        // a tap there closes another row's bubble and opens none.
        if (row is TopRow || row == giftPopupRow)
        {
            CloseGiftPopup();
            return;
        }

        giftPopupRow = row;
        // The record exists, since only a step with gifts gets a chest to tap.
        PlaceGiftPopup(row, WinStreakManager.Instance!.GetGiftDataByLevelIndex(row.DisplayLevel)!, gap: 180).Open();
    }

    /// <param name="gap">From the row up to the bubble's lower edge.</param>
    GiftPopup PlaceGiftPopup(LadderRow row, GiftData gift, float gap)
    {
        // The values come first because the bubble's new height is needed for y: half of it is
        // added to the gap, so that the lower edge keeps its distance from the row however many
        // gifts there are.
        giftPopup.SetPopupValues(gift.GiftList);
        var y = FloorY - RowHeight * Rows.IndexOf(row) - gap - giftPopup.Object.Transform.Height / 2;
        return giftPopup.CentredAt(TowerX + LadderRow.IslandX, y);
    }
}
