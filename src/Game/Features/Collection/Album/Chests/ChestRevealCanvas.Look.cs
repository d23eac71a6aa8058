/*
 * Builds the parts that the rest of the class animates: backdrop, chest, title, a layer for the
 * rewards and two buttons. The chest gets SpawnRewards as its callback, so the rewards start when
 * the chest reports an open lid, not when the button is tapped. Both buttons stand in the same
 * place, which works because the open button is switched off before the continue button appears.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

partial class ChestRevealCanvas
{
    protected const float ButtonY = 1680;

    const float RewardSide = 230;

    protected Picture backdrop;
    protected MultiTextManager title;
    protected CollectionAnimatedChest chest;
    SceneObject rewardsParent;

    public CandyButton OpenButton { get; private set; }

    public CandyButton ContinueButton { get; private set; }

    /// <summary>Where the open chest stands, from the middle of the screen, y up.</summary>
    static Vector2 ChestPlace => new(0, -350);

    protected override void BuildLook()
    {
        backdrop = AddBackdrop(0.95f);
        chest = popUpBackground.AddChild("Chest").Add<CollectionAnimatedChest>();
        chest.OnSpawnRewards = SpawnRewards;
        title = AlbumKit.SeasonTitle(popUpBackground, y: 190, size: 104, width: 980);
        rewardsParent = popUpBackground.AddLayer("Rewards");
        OpenButton = AlbumKit.MainButton(popUpBackground, Texts.Get("Collection_Open"), OnClickOpenButton).CentredAt(540, ButtonY);
        ContinueButton = AlbumKit.MainButton(popUpBackground, Texts.Get("Collection_Continue"), OnClickContinueButton).CentredAt(540, ButtonY);
    }

    CollectionRewardItem AddReward(CollectionReward reward)
    {
        var item = CollectionRewardItem.Add(rewardsParent, RewardSide);
        // As first child of the item, the glow lies behind the reward's own picture.
        Kit.Glow(item, 0.65f * RewardSide, Palette.Glow.Fade(0.7f), 0.25f).Object.SetAsFirstSibling();
        item.Setup(reward);
        return item;
    }
}
