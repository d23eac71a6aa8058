/*
 * Builds the HUD's object tree and fills the fields and properties that the rest of the class
 * relies on, so BuildLook has to run before they are used. The tree has a header and a group of
 * buttons as separate branches, which lets each be hidden without the other. The two objective
 * views hang directly below the root and start hidden. AddPart places most of the pieces, and
 * FollowTargetMode ties the plate, title and progress bar to the target mode.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class GamePlayUIController
{
    /// <summary>
    /// Sits on the HUD's root, so its Interactable flag stands for the whole HUD, whatever the
    /// flags of the single buttons say.
    /// </summary>
    Group page;
    SceneObject header;
    SceneObject buttons;
    HeartPill hearts;
    ResourcePill coins;
    TargetUIControllerObjective cardView;
    TargetUIControllerObjective barView;

    public CheckPointBarUIController CheckPointBarUIController { get; private set; }

    public DealButton DealButton { get; private set; }

    public MergeButton MergeButton { get; private set; }

    public CandyButton RestartButton { get; private set; }

    /// <summary>
    /// A variant without a view gives null, so callers have to handle that.
    /// </summary>
    public TargetUIControllerObjective? GetObjectiveView(ObjectiveUIVariant variant) => variant switch
    {
        ObjectiveUIVariant.Card => cardView,
        ObjectiveUIVariant.Bar => barView,
        _ => null,
    };

    /// <summary>The icon of the gold counter. The rest of the counter opens the shop at the gold packs.</summary>
    public Button ShopButton { get; private set; }

    protected override void BuildLook()
    {
        page = Object.Add<Group>();
        header = Object.AddChild("Head");
        header.Transform.Fill();
        // HeaderUIController puts its target strip on this layer plus one, to unfold it above the
        // header. Change the two together.
        header.Add<Canvas>(canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.BehindCoins));
        AddPart<TopShadowUIPanel>(header, 0, 0, Screen.Width, Screen.Height);
        AddPart<HeaderUIController>(header, 24, 22, 84, 84);
        RestartButton = Kit.IconButton(header, Glyph.Restart, side: 84).At(972, 134);
        RestartButton.Clicked = OnClickRestartButton;
        var resources = AddPart<ResourceUIPositioner>(header, 0, 0, Screen.Width, 128);
        hearts = AddPart<HeartPill>(resources, 132, 29, 190, 70);
        var plate = Kit.Picture(header, new PillArt(116, Palette.Pill.Fade(0.6f))).At(290, 112, 500, 116);
        var title = Kit.Heading(header, size: 58).At(540, 62);
        title.Case = LetterCase.Upper;
        coins = Kit.Resource(resources, Icon.Coin, sellsMore: true).At(758, 29);
        coins.Clicked = OnClickShopCoinsButton;
        // The icon must catch touches itself for the Button added to it next. Otherwise a tap on
        // it would count as a tap on the counter, which opens the coin packs.
        coins.Icon.Get<Picture>()!.CatchesTouches = true;
        ShopButton = coins.Icon.Add<Button>(static button => button.Clicked = OnClickShopButton);
        hearts.Pill.Clicked = OnClickShopHeartButton;
        // Takes the first label below the counter, hidden ones included. A label added ahead of
        // the amount would be used in its place.
        resources.moneyText = coins.Object.AllInChildren<Label>(hidden: true)[0];
        hearts.Object.Add<ResourceItemUI>();
        coins.Object.Add<ResourceItemUI>();
        CheckPointBarUIController = AddPart<CheckPointBarUIController>(header, 340, 98, 400, 30);
        CheckPointBarUIController.badgeText = title;
        // Has to follow the creation of the progress bar and the title, because the position
        // settings refer to both.
        FollowTargetMode(plate, title);
        AddPart<TargetUIControllerNew>(header, 0, 0, Screen.Width, Screen.Height);
        cardView = AddObjectiveView(ObjectiveUIVariant.Card);
        barView = AddObjectiveView(ObjectiveUIVariant.Bar);
        buttons = Object.AddChild("Buttons");
        buttons.Transform.Fill();
        // DEAL spans x 24 to 530 and MERGE 550 to 1056, which leaves a gap of 20. A change to one
        // width means moving the other button.
        DealButton = AddPart<DealButton>(buttons, 24, 1552, 506, 132);
        MergeButton = AddPart<MergeButton>(buttons, 550, 1552, 506, 132);
        AddPart<BoosterMenuUI>(buttons, 0, 1702, Screen.Width, 200);
    }

    /// <summary>
    /// The object is switched off before the component is added, so the view is never shown without
    /// its Variant.
    /// </summary>
    TargetUIControllerObjective AddObjectiveView(ObjectiveUIVariant variant)
    {
        var view = Object.AddChild($"Objective {variant}");
        view.Transform.Fill();
        view.SetActive(false);
        return view.Add<TargetUIControllerObjective>(objective => objective.Variant = variant);
    }

    /// <summary>In the mode without a target bar or objectives, the title takes its place above the board.</summary>
    void FollowTargetMode(Picture plate, Label title)
    {
        // The plate starts disabled. The settings below turn ShowHeaderImage off for modes 0, 2
        // and 3 and leave it at its default for mode 1.
        plate.Enabled = false;
        plate.Object.Add<HeaderTargetModeController>(header => header.ModeSettings = [new(1), new(0, 2, 3) { ShowHeaderImage = false }]);
        header.Add<RectPositionTargetModeController>(places => places.PositionSettings =
        [
            new(title, 1) { Y = -150 },
            new(CheckPointBarUIController, 1) { Y = -198 },
        ]);
    }

    /// <summary>
    /// The rectangle is set before the component is added, because a part may read it while it
    /// builds. HeaderUIController, for one, takes the side of its icon from this width, which is
    /// 84.
    /// </summary>
    static T AddPart<T>(SceneObject parent, float x, float y, float width, float height) where T : Component, new()
    {
        var at = parent.AddChild(typeof(T).Name);
        at.Transform.PlaceAt(x, y, width, height);
        return at.Add<T>();
    }
}
