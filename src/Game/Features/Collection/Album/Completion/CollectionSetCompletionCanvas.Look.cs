/*
 * Builds the screen for a finished set, fills it with one set and puts it back to its starting
 * state. ShowSet is called with the data before the screen is shown, and ResetLook at the start of
 * each showing. Most parts are in Blocks and grow and shrink by scale; the flying coin is kept
 * apart, because it must stay visible while the others vanish.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.Collection;

partial class CollectionSetCompletionCanvas
{
    const float TileScale = 1.8f;
    const float CoinDiameter = 230;
    const float ProgressY = 912;
    const float ConfettiSeconds = 2;

    Picture backdrop;
    MultiTextManager title;
    SceneObject setArt;
    Picture tile;
    Label setName;
    ProgressBar progress;
    Picture tick;
    Label description;
    SceneObject rewards;
    Picture coin;
    Picture flyingCoin;
    CollectionRewardItem rewardItem;
    Particles confetti;

    public CandyButton ClaimButton { get; private set; }

    /// <summary>
    /// ResetLook sets all of these to scale 0 and the closing animation shrinks them. A part added
    /// here must also be scaled in by OnShown, or it never appears.
    /// </summary>
    IPlaced[] Blocks => [title, setArt, progress, tick, description, rewards, ClaimButton];

    protected override void BuildLook()
    {
        backdrop = AddBackdrop(0.95f);
        var body = popUpBackground;
        setArt = body.AddChild("Set").CentredAt(540, 700);
        Kit.PrizeGlow(setArt);
        tile = Kit.Picture(setArt, new HaloArt(TileScale * SetTileArt.Width, TileScale * SetTileArt.Height));
        setName = Kit.Title(setArt, size: 74, on: Palette.DeepGold).At(0, 76, 510);
        title = AlbumKit.SeasonTitle(body, y: 240, size: 108, width: 980);
        progress = Kit.BackdropBar(body, 470, height: 76).CentredAt(540, ProgressY - 12);
        tick = Kit.Picture(body, new DoneArt(150)).CentredAt(540, ProgressY);
        description = Kit.Sentence(body, Texts.Get("Collection_SetCompletedDescription"), 46, SKColors.White).At(540, 1130, 940);

        rewards = body.AddChild("Rewards").CentredAt(540, 1370);
        coin = Kit.Picture(rewards, new StarArt(CoinDiameter)).CentredAt(-200, 0);
        Kit.Picture(rewards, new GlyphArt(Glyph.Plus, 80, SKColors.White));
        Kit.Glow(rewards, 170, Palette.Glow.Fade(0.7f), 0.25f).CentredAt(200, 0);
        rewardItem = CollectionRewardItem.Add(rewards, 250).CentredAt(200, 0);
        // Claiming and closing are one action on this screen, so the button calls
        // OnClickCloseButton.
        ClaimButton = AlbumKit.MainButton(body, Texts.Get("Collection_Claim"), OnClickCloseButton).CentredAt(540, 1680);
        // A child of the body and not of rewards, so it does not shrink with that block on
        // closing.
        flyingCoin = Kit.Picture(body, new StarArt(CoinDiameter));
        confetti = Kit.Confetti(body, ConfettiSeconds);
        // Keeps the confetti still until OnBarFilled restarts it.
        confetti.PlaysWhenShown = false;
    }

    void ShowSet(CollectionSetData set, CollectionReward? reward)
    {
        tile.Art = new SetTileArt(set, IsClaimed: true, TileScale);
        setName.Text = set.GetLocalizedSetName();
        // Both coins get the same art, so the switch from one to the other on closing does not
        // show.
        coin.Art = flyingCoin.Art = set.specialVudo.Artwork(CoinDiameter, isCollected: true);
        // A set without a reward hides only the item; the coin remains.
        rewardItem.Object.SetActive(reward is not null);
        if (reward is not null)
            rewardItem.Setup(reward);
    }

    void ResetLook()
    {
        // Stays off until the row in OnShown switches it on after its first pause.
        popUpBackground.SetActive(false);
        popUpCanvasGroup.Alpha = 0;
        backdrop.Color = SKColors.White.Fade(DarkAlpha);
        foreach (var block in Blocks)
            block.SetScale(0);

        // Takes the total from the current set, so PrepareData has to come before the screen is
        // shown.
        ShowProgress(0);
        ClaimButton.Interactable = false;
        // Undoes the exchange of coins made by the closing animation.
        coin.Object.SetActive(true);
        flyingCoin.Object.SetActive(false);
        flyingCoin.SetScale(1);
        title.Show(Texts.Get("Collection_SetCompleted"), AlbumState.Season);
    }

    /// <summary>
    /// The position is local to the part's parent, so the part must be a direct child of
    /// popUpBackground, as the bar, the tick and the flying coin are.
    /// </summary>
    void Burst(IPlaced at) => Particles.PlayOnce(popUpBackground, Effects.Sparkles, at.Object.Transform.LocalPosition);
}
