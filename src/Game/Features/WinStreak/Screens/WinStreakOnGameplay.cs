/*
 * Keeps a small pill with the win count in the level's header in step with the streak. Becoming
 * active, a delayed check after the start, a change of the reward profile and four game events
 * lead to the same CheckActivation, which works out the state anew from the adapter and the
 * manager. The pill is built the first time it may show; after that it is only switched on and
 * off.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The chip in the level's header: the win count over the next gift step.</summary>
public sealed class WinStreakOnGameplay : Component
{
    const float FirstCheckSeconds = 0.5f;

    SceneObject? chip;
    Label text = null!;

    static WinStreakEndlessAdapter Adapter => WinStreakEndlessAdapter.Instance!;

    static bool CanShow =>
        Adapter is { HasJoined: true, IsUnlocked: true } && !SaveLoadController.Instance!.IsWinStreakFinishedWaiting()
        && Adapter.WinStreakIsActive(controlForFail: false) && !GameStateManager.IsInChallenge;

    public void CheckActivation()
    {
        // The game data is tested first, so CanShow isn't evaluated while there is none.
        if (GlobalVariables.GameData is null || !CanShow)
        {
            chip?.SetActive(false);
            return;
        }

        (chip ??= AddChip()).SetActive(true);
        var wins = Adapter.GetWinCount();
        // Find takes the first match in list order, so the nearest step is found only if the list
        // ascends. With steps at 8 and 16, 8 wins read 8/16; past the last step the count stands
        // alone.
        var next = WinStreakManager.Instance!.CurrentWinStrikeLevel.GiftList.Find(gift => gift.GiftLevelIndex > wins);
        text.Text = next is null ? $"{wins}" : $"{wins}/{next.GiftLevelIndex}";
    }

    protected override void WhenActive()
    {
        WinStreakManager.Instance!.RewardProfileChanged += CheckActivation;
        foreach (var type in (EventTypes[])[EventTypes.UI_ACTIVATION, EventTypes.LEVEL_COMPLETE, EventTypes.LEVEL_START, EventTypes.GAME_STATE_CHANGED])
            this.Listen(type, CheckActivation);

        CheckActivation();
    }

    protected override void WhenStarted() => Tweens.Later(this, FirstCheckSeconds, CheckActivation).Unscaled();

    protected override void WhenInactive() => WinStreakManager.Instance?.RewardProfileChanged -= CheckActivation;

    SceneObject AddChip()
    {
        var pill = Kit.Picture(Object, new PillArt(56, Palette.Pill)).At(30, 148, 150, 56);
        Kit.Picture(pill, new IconArt(Icon.Flame, 70)).CentredAt(18, 22);
        text = Kit.Number(pill, size: 31).At(94, 29, 92);
        return pill;
    }
}
