using Quenmarsh.Tooltip;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The scrolling standings. While the player's row is out of view, a copy of it is pinned to the lower edge.</summary>
public sealed partial class HatRushPlayPanelOrderUI : Component
{
    const float FirstFocusSeconds = 1.2f;
    const float VisibilityCheckSeconds = 0.1f;
    const float PinSeconds = 0.35f;
    const float UnpinSeconds = 0.245f;
    const float UnpinnedScale = 0.8f;

    readonly List<HatRushPlayPanelOrderItemUI> items = [];

    HatRushPlayPanelOrderItemUI? selectedPlayerItem;
    Tween? pinMotion;
    bool isFocusing;
    float visibilityCheckTimer;

    public bool IsPlayerPinned { get; private set; }

    /// <summary>Fills the rows and scrolls to the player: slowly after the start of a race, otherwise at once.</summary>
    public void SetGamerDatasToUI()
    {
        UpdateRacerData();
        var race = HatRushController.Instance!;
        var seconds = race.justStarted ? FirstFocusSeconds : 0;
        race.justStarted = false;
        FocusToPlayerItem(seconds);
    }

    /// <summary>Rewrites the rows in place, without scrolling.</summary>
    public void UpdateRacerData()
    {
        var race = HatRushController.Instance!;
        foreach (var (index, racer) in race.GetGamerDatas().Index())
        {
            if (index == items.Count)
                items.Add(list.Content.AddChild("Racer").Add<HatRushPlayPanelOrderItemUI>());

            if (!HatRushGamerData.IsPlayer(racer))
            {
                items[index].Show(index + 1, racer);
                continue;
            }

            var player = HatRushRaceCreator.CreatePlayer(race.GetScoreValue());
            (selectedPlayerItem = items[index]).Show(index + 1, player);
            pinnedRow.Show(index + 1, player);
        }
    }

    public void FocusToPlayerItem(float seconds)
    {
        if (selectedPlayerItem is null)
            return;

        Layout.Now(list.Content);
        list.Stop();
        Tweens.KillOf(list);
        var target = list.PositionOf(selectedPlayerItem);
        if (seconds <= 0)
        {
            list.Position = target;
            return;
        }

        (isFocusing, list.PositionY) = (true, 1);
        UnpinAtOnce();
        list.ScrollTo(target, seconds).With(Ease.InOutQuint).UntilHidden().OnKill(() => isFocusing = false);
    }

    protected override void WhenActive() => visibilityCheckTimer = 0;

    protected override void WhenInactive() => UnpinAtOnce();

    protected override void EachFrame()
    {
        if (selectedPlayerItem is null || isFocusing || (visibilityCheckTimer -= Time.Delta) > 0)
            return;

        visibilityCheckTimer = VisibilityCheckSeconds;
        SetPinned(!selectedPlayerItem.ScreenArea().IntersectsWith(list.ScreenArea()));
    }

    void OnScrolled()
    {
        if (list.IsDragged)
            TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
    }

    void SetPinned(bool isPinned)
    {
        if (isPinned == IsPlayerPinned)
            return;

        IsPlayerPinned = isPinned;
        pinMotion?.Kill();
        pinnedRow.Object.SetActive(true);
        pinMotion = isPinned
            ? Tweens.Value(this, 0, 1, PinSeconds, PlacePinnedRow).With(Ease.OutBack)
            : Tweens.Value(this, 1, 0, UnpinSeconds, PlacePinnedRow).With(Ease.InBack).OnComplete(UnpinAtOnce);
    }

    void UnpinAtOnce()
    {
        pinMotion?.Kill();
        IsPlayerPinned = false;
        PlacePinnedRow(0);
        pinnedRow.Object.SetActive(false);
    }
}
