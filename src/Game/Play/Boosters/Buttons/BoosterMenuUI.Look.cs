/*
 * Lays out the five tiles in a row, with the hint card and the advice outside the row's group.
 * Locking the bar fades and disables only that group, so the hint's cross can still cancel a
 * booster while the tiles are locked. RefreshClickableState runs after a lock flag is set and
 * brings the group in line with IsClickable.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class BoosterMenuUI
{
    const float FirstTileX = 60;
    const float TileStep = 202;
    const float TileY = 18;
    const float LockedAlpha = 0.6f;
    const float FadeSeconds = 0.15f;

    readonly List<BoosterBarButton> buttons = [];
    Group tiles;

    public ShuffleBoosterButton ShuffleBooster { get; private set; }

    public HammerBoosterButton HammerBooster { get; private set; }

    public FreeMoveBoosterButton FreeMoveBooster { get; private set; }

    public ReverseBoosterButton ReverseBooster { get; private set; }

    public UndoBoosterButton UndoBooster { get; private set; }

    public BoosterHintCard Hint { get; private set; }

    public BoosterAdvice Advice { get; private set; }

    protected override void BuildLook()
    {
        var row = Object.AddChild("Tiles");
        row.Transform.Fill();
        tiles = row.Add<Group>();
        ShuffleBooster = AddButton<ShuffleBoosterButton>();
        HammerBooster = AddButton<HammerBoosterButton>();
        FreeMoveBooster = AddButton<FreeMoveBoosterButton>();
        ReverseBooster = AddButton<ReverseBoosterButton>();
        UndoBooster = AddButton<UndoBoosterButton>();

        Hint = Object.AddChild("Hint").At(24, 4, BoosterHintCard.Width, BoosterHintCard.Height).Add<BoosterHintCard>();
        Hint.Object.SetActive(false);
        Advice = Object.AddChild("Advice").Add<BoosterAdvice>();
    }

    T AddButton<T>() where T : BoosterBarButton, new()
    {
        // The count is read before the button is added, so the order of calls in BuildLook is the
        // order on screen: x is 60, 262, 464, 666 and 868.
        var button = tiles.Object.AddChild(typeof(T).Name).Add<T>().At(FirstTileX + buttons.Count * TileStep, TileY);
        buttons.Add(button);
        return button;
    }

    /// <summary>A locked bar fades a little; greying it would flicker with every deal.</summary>
    void RefreshClickableState()
    {
        // Three flags feed IsClickable, so setting one may leave the result as it was; returning
        // here keeps the fade from restarting.
        if (tiles.Interactable == IsClickable)
            return;

        tiles.Interactable = IsClickable;
        // A fade still running towards the other alpha would work against the new one.
        Tweens.KillOf(tiles);
        tiles.FadeTo(IsClickable ? 1 : LockedAlpha, FadeSeconds);
    }
}
