/*
 * Builds the pack opening's stage once and supplies the pieces that each pack's reveal uses again.
 * BuildLook fills the fields and a fixed pool of inactive cards. ResetUIStates then prepares the
 * texts, the counter and the waiting pack, and must run after the pack's cards are drawn, because
 * ContentsOf reads activeCards. During the reveal LayOutCards gives the cards their places, and
 * ShowButton brings in a button that stays locked until its caller unlocks it. For the claim,
 * PrepareStarCounter sets the counter back and CountStars raises it again.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.Collection;

partial class CollectionPackOpeningCanvas
{
    const float CentreX = Screen.Width / 2;
    const float CardsCentreY = 760;
    const float ButtonY = 1806;
    const float ThreeRowScale = 0.72f;

    static readonly Vector2 cardSpacing = new(346, 470);
    static readonly Vector2 counterShown = new(900, -110);
    /// <summary>
    /// 400 to the right of the shown place, so (1300, -110). Anchored positions count y upwards and
    /// CentredAt counts it downwards, which is why BuildLook negates Y.
    /// </summary>
    static readonly Vector2 counterHidden = counterShown + new Vector2(400, 0);

    /// <summary>
    /// Filled once by BuildCards. activeCards borrows from its start, and ReleaseCards switches
    /// cards off without removing them here.
    /// </summary>
    readonly List<CollectionAnimatedCard> pooledCards = [];

    MultiTextManager title;
    Label hint;
    CollectionAnimatedPack pack;
    SceneObject cardParent;
    Picture nextPack;
    CountBadge packsLeft;
    ResourcePill starCounter;
    Button packButton;
    CandyButton openButton;
    CandyButton claimButton;

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Picture.Add(Object, new DimmingArt(DimmingArt.UnderRays), "Dimming").Object.Transform.Fill();
        var stage = Object.AddLayer("Stage");
        stage.Add<Mask>();
        BuildScenery(stage);
        pack = stage.AddChild("Pack").Add<CollectionAnimatedPack>();
        // The pack and the open button share one handler. CanOpen looks at the button alone, so
        // the two must be locked and unlocked together.
        packButton = pack.Body.OnTap(OnClickOpenButton);
        nextPack = Kit.Picture(stage, new PackArt(92, ItemName.pack_brown)).CentredAt(930, 1530);
        packsLeft = Kit.Badge(nextPack, color: Palette.Blue, height: 54).CentredAt(88, 126);
        starCounter = Kit.Resource(stage, StarArt.Sign, width: 260, height: 84).CentredAt(counterHidden.X, -counterHidden.Y);
        BuildCards(stage);
        title = AlbumKit.SeasonTitle(stage, 144, 116, 900);
        hint = Kit.Sentence(stage, size: 37, color: SKColors.White).At(CentreX, 1682, 800);
        openButton = AlbumKit.MainButton(stage, Texts.Get("Collection_Open"), OnClickOpenButton).CentredAt(CentreX, ButtonY);
        claimButton = AlbumKit.MainButton(stage, Texts.Get("Collection_Claim"), OnClickClaimButton).CentredAt(CentreX, ButtonY);
    }

    static void BuildScenery(SceneObject stage)
    {
        Kit.Surround(stage, Palette.Purple);
        Kit.Picture(stage, new PackSkyArt());
        Kit.Rays(stage, SKColor.Parse("#FF7AD8"), 1500, 0.36f, 20).CentredAt(CentreX, 1380).Object.Add<UnclippedContent>();
        Kit.Rays(stage, SKColor.Parse("#FFD060"), 620, 0.7f, 20).CentredAt(CentreX, 1380).Object.Add<UnclippedContent>();
        Kit.Picture(stage, new PackGroundArt()).At(0, PackGroundArt.Top);
    }

    /// <summary>The button takes taps only once its caller allows them.</summary>
    static Tween ShowButton(CandyButton button, float seconds)
    {
        // A scale tween still running on the button would work against the new one. Interactable
        // goes off before the button becomes active, so CanOpen and CanClaim stay false while it
        // grows.
        Tweens.KillOf(button);
        button.Interactable = false;
        button.Object.SetActive(true);
        button.SetScale(0);
        return button.ScaleTo(1, seconds).With(Ease.OutBack);
    }

    /// <summary>
    /// The cards are drawn already, so it promises only what they hold: a full album has no missing card, and after packs without a new card
    /// a missing one takes the place of the one with many stars.
    /// </summary>
    Phrase ContentsOf(CollectionPackData data) =>
        data.itemName == ItemName.pack_welcome ? Texts.Get("Collection_PackWelcomeHint", data.cardCount)
        : data.hasMissingCardGuarantee && activeCards.Exists(static card => card.IsNew) ? Texts.Get("Collection_PackMissingCardHint", data.cardCount)
        : data.hasStarGuarantee && activeCards.Exists(card => card.Result.CardInfo.starCount >= data.minGuaranteedStarCount)
            ? Texts.Get("Collection_PackStarsHint", data.cardCount, data.minGuaranteedStarCount)
        : Texts.Get("Collection_PackHint", data.cardCount);

    void BuildCards(SceneObject stage)
    {
        cardParent = stage.AddChild("Cards").CentredAt(CentreX, CardsCentreY);
        var lights = cardParent.AddChild("Lights");
        // The largest pack sets the pool's size; smaller packs and later ones reuse the same
        // cards, as ReleaseCards frees them before each draw.
        for (var i = 0; i < CollectionPackData.LargestCardCount; i++)
        {
            var card = cardParent.AddChild("Card");
            card.SetActive(false);
            pooledCards.Add(card.Add<CollectionAnimatedCard>(added => added.LightLayer = lights));
        }
    }

    void ResetUIStates(CollectionPackData data)
    {
        claimButton.Object.SetActive(false);
        starCounter.Object.Transform.AnchoredPosition = counterHidden;
        // Only the first pack of a welcome payload gets the welcome title; the packs after it are
        // titled as ordinary ones.
        ShowTexts(payload is { IsWelcomePack: true } && packIndex == 0 ? "Collection_WelcomePack" : "Collection_CardPack", ContentsOf(data));
        // The shown pack is PackData at index 0 and RemainingPacks[packIndex - 1] after that, so
        // the waiting ones begin at packIndex. With two remaining packs the badge reads 2, then 1,
        // and at index 2 the slice is empty and the picture hides.
        var waiting = payload!.RemainingPacks[packIndex..];
        nextPack.Object.SetActive(waiting.Count > 0);
        if (waiting.Count > 0)
            (nextPack.Art, packsLeft.Text) = (new PackArt(92, waiting[0].itemName), $"{waiting.Count}");
    }

    void ShowResult(bool hasDuplicates) =>
        ShowTexts("Collection_YourCards", Texts.Get(hasDuplicates ? "Collection_DuplicatesHint" : "Collection_AllNewHint"));

    void ShowTexts(string titleKey, Phrase sentence)
    {
        title.Show(Texts.Get(titleKey), CollectionManager.Instance?.ActiveSeason);
        hint.Text = sentence;
        // Reveal shrinks the hint to 0 and Claim shrinks both texts, so new wording alone would
        // stay unseen.
        title.Pop(0.6f);
        hint.Pop(0.8f);
    }

    /// <summary>Each row is a slight arch whose outer cards lean outwards.</summary>
    List<(Vector2 Place, float Tilt)> LayOutCards(int[] rows)
    {
        cardParent.Transform.Scale = new Vector3(rows.Length > 2 ? ThreeRowScale : 1);
        // Rows [2, 1] give (-173, 240.6) tilted 3 and (173, 240.6) tilted -3, then (0, -219)
        // upright. The rows lie 470 apart around zero with y upwards, and the arch adds 16 in the
        // middle, 5.6 half a column out and -4.8 a whole column out. The order matches
        // activeCards, so the best card comes first.
        return
        [
            .. from row in rows.Index()
               from column in Enumerable.Range(0, row.Item)
               let fromMiddle = column - (row.Item - 1) / 2f
               let y = cardSpacing.Y * (rows.Length - 2 * row.Index - 1) / 2 + 16 * (1 - 1.3f * MathF.Abs(fromMiddle))
               select (new Vector2(cardSpacing.X * fromMiddle, y), -3f * MathF.Sign(fromMiddle)),
        ];
    }

    /// <summary>Shows the balance from before the pack, and returns where the counter's star will be once it has slid in.</summary>
    Vector3 PrepareStarCounter(int earnedStars)
    {
        // The pack is saved before it is shown, so the balance already holds these stars and they
        // are taken off for display.
        starCounter.Value = Math.Max(0, CollectionSaveManager.Instance!.CurrentData.starBalance - earnedStars);
        var at = starCounter.Object.Transform;
        // Must be read while the counter is still hidden, as the point is relative to it: 400 left
        // to the shown place, then (84 - 260) / 2 = -88 to the star at the pill's left end.
        return at.ToWorld(new Vector3(counterShown - counterHidden + new Vector2((at.Height - at.Width) / 2, 0), 0));
    }

    void CountStars(int stars)
    {
        // Raises only the displayed number; the saved balance already includes these stars.
        starCounter.Value += stars;
        starCounter.Receive();
        Particles.PlayOnce(starCounter.Object, Effects.Landing with { Burst = 6, Direction = (0, 360) }, new Vector3(-90, 0, 0));
    }
}
