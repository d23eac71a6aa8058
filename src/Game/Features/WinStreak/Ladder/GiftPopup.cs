/*
 * Shows a list of gifts in a panel sized to fit them, either as a bubble that opens and closes or
 * as a reward that rises and fades. SetPopupValues rebuilds the panel and must come before the
 * popup is placed, since its size depends on the gifts. Open and PlayRewardAnimation both start
 * through Show, which undoes what an earlier animation left behind. The popup's object stays alive
 * between uses and is only switched off.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>A bubble that lists gifts, with plus signs between them. Packs that aren't visible yet are left out.</summary>
public sealed class GiftPopup : Component
{
    const float OpenSeconds = 0.2f;
    const float RewardGrowSeconds = 0.3f;
    const float RewardHoldSeconds = 0.3f;
    const float RewardRiseSeconds = 0.5f;
    const float RewardFadeSeconds = 0.3f;
    const float RewardRise = 100;
    const float CellWidth = 136;
    const float CellHeight = 152;
    const float Padding = 14;
    const float TitleRoom = 50;

    Phrase title;
    Group group = null!;
    SceneObject? content;

    /// <summary>Adds a hidden bubble.</summary>
    /// <param name="title">A bubble with a title stands to the right of its chest; one without stands above it.</param>
    public static GiftPopup Add(SceneObject parent, Phrase title = default)
    {
        var popup = parent.AddChild("Gifts").Add<GiftPopup>(created => created.title = title);
        popup.Object.SetActive(false);
        return popup;
    }

    /// <summary>The number of columns for a number of gifts.</summary>
    public static int GetConstraintValue(int count) => count switch
    {
        <= 1 => 1,
        2 or 4 => 2,
        _ => 3,
    };

    public void SetPopupValues(IEnumerable<GiftsInfo> giftList)
    {
        var gifts = giftList.Select(static gift => gift.ToGiftInfos()).Where(static gift => gift.ToReward().IsVisible).ToList();
        var columns = GetConstraintValue(gifts.Count);
        var top = Padding + (title.IsEmpty ? 0 : TitleRoom);
        // The division is between whole numbers and rounds the rows up. Five gifts take 3 columns
        // and (5 + 2) / 3 = 2 rows, so without a title the bubble is 436 wide and 332 high. No
        // gifts give one column and no rows.
        var size = new Vector2(columns * CellWidth + 2 * Padding, top + (gifts.Count + columns - 1) / columns * CellHeight + Padding);
        Object.Transform.Size = size;
        // Cells, tip and ribbon are children of content, so this removes the whole former list at
        // once.
        content?.Destroy();
        content = Kit.Picture(Object, new PanelArt(size.X, size.Y));
        foreach (var (index, gift) in gifts.Index())
        {
            var (row, column) = Math.DivRem(index, columns);
            // A plus stands only between neighbours in a row. With five gifts it follows the
            // indexes 0, 1 and 3, but not 2 at the row's end or 4 at the list's end.
            AddCell(gift, Padding + (column + 0.5f) * CellWidth, top + row * CellHeight, hasPlus: column < columns - 1 && index < gifts.Count - 1);
        }

        if (title.IsEmpty)
        {
            Kit.Picture(content, new BubbleTipArt(PointsLeft: false)).CentredAt(size.X / 2, size.Y);
            return;
        }

        Kit.Picture(content, new BubbleTipArt(PointsLeft: true)).CentredAt(0, size.Y / 2);
        Kit.Ribbon(content, title, Palette.Purple, width: 290, height: 76).CentredAt(size.X / 2, 0);
    }

    public void Open() => Show().ScaleTo(1, OpenSeconds);

    public void Close()
    {
        // An opening that still runs would pull the scale towards 1 while this one pulls it to 0.
        Tweens.KillOf(this);
        this.ScaleTo(0, OpenSeconds).OnComplete(() => Object.SetActive(false));
    }

    /// <summary>Grows, holds, then rises and fades out. It is only a picture of gifts that are already paid.</summary>
    public Tween PlayRewardAnimation()
    {
        Show();
        // The rise starts at 0.6 seconds and ends at 1.1. The fade starts at 0.8, so that both end
        // together.
        var riseStart = RewardGrowSeconds + RewardHoldSeconds;
        // The slide's target is worked out from the position at this moment, so place the popup
        // before the call. Nothing here moves it back down afterwards.
        return new TweenRow(this)
            .Append(this.ScaleTo(1, RewardGrowSeconds).With(Ease.OutBack))
            .Insert(riseStart, this.SlideYTo(Object.Transform.AnchoredPosition.Y + RewardRise, RewardRiseSeconds))
            .Insert(riseStart + RewardRiseSeconds - RewardFadeSeconds, group.FadeTo(0, RewardFadeSeconds))
            .OnComplete(() => Object.SetActive(false));
    }

    protected override void BuildLook() => group = Object.Add<Group>(static group => group.CatchesTouches = false);

    GiftPopup Show()
    {
        // Closing leaves the scale at 0 and a reward leaves the alpha at 0, so both are set anew,
        // after older tweens can no longer change them.
        Tweens.KillOf(this);
        (Object.Transform.Scale, group.Alpha) = (Vector3.Zero, 1);
        Object.SetActive(true);
        return this;
    }

    void AddCell(GiftInfos gift, float x, float top, bool hasPlus)
    {
        Kit.Picture(content!, gift.ToReward().Icon.At(100, SKColors.White)).CentredAt(x, top + 60);
        Kit.Number(content!, GiftItem.CountText(gift.GiftType, gift.GiftAmount), 42, Palette.Ink).At(x, top + 122, CellWidth);
        if (hasPlus)
            Kit.Number(content!, "+").At(x + CellWidth / 2, top + 66).Style = new TextStyle("display", 42, Palette.MapleLip);
    }
}
