/*
 * Builds the summit row of the ladder. AddPrize lays out the summit art, the chest with its crown,
 * coins and sparkles, and a gift list that is shown at once. OpenChest adds a crown lift and
 * confetti to what the base row does; the crown field hands the picture from one method to the
 * other.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The last step: the crowned chest on the summit, with its gifts listed beside it.</summary>
public sealed class TopRow : LadderRow
{
    const float ChestY = -248;

    Picture? crown;

    public GiftPopup? PrizeList { get; private set; }

    protected override void AddPrize()
    {
        Kit.Picture(Object, new SummitArt()).CentredAt(0, -76);
        Chest = Kit.Chest(Object, ChestTier.Royal, 350).CentredAt(0, ChestY);
        AddTouchArea(Chest);
        crown = Kit.Picture(Object, new IconArt(Icon.Crown, 150)).CentredAt(-8, -466);
        crown.Object.Transform.Angles = new Vector3(0, 0, 5);
        Kit.Picture(Object, new IconArt(Icon.Coin, 84)).CentredAt(-172, -136);
        Kit.Picture(Object, new IconArt(Icon.Coin, 72)).CentredAt(170, -130);
        Particles.Add(Chest, Effects.PrizeSparkles with { Distance = (190, 260) }).Play();

        PrizeList = GiftPopup.Add(Object, Texts.Get("WinStreak_TopPrize")).CentredAt(453, -260);
        // The lookup can give null, so DisplayLevel must belong to a gift record here, or this
        // line throws.
        PrizeList.SetPopupValues(WinStreakManager.Instance!.GetGiftDataByLevelIndex(DisplayLevel)!.GiftList);
        PrizeList.Object.SetActive(true);
    }

    protected override void OpenChest()
    {
        base.OpenChest();
        crown?.SlideYTo(crown.Object.Transform.AnchoredPosition.Y + 40, 0.6f).With(Ease.OutBack);
        // The layout counts Y downwards and the effect's offset counts it upwards, so the chest at
        // -248 needs 248.
        Particles.PlayOnce(Object, Effects.ConfettiShot, new Vector3(0, -ChestY, 0));
    }
}
