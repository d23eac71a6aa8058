namespace Quenmarsh.Vellacor.Endless;

/// <summary>While the player can neither move, deal nor merge, a hand and a sentence at the booster in stock that frees the board.</summary>
public sealed partial class BoosterAdvice : Component
{
    /// <summary>The button that it points at.</summary>
    public BoosterButtonBase? Target { get; private set; }

    static bool IsWanted => NoMoreMovesController.Instance is { IsPointingAtRescue: true }
        && GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) == true
        && UIShowController.Instance is not { IsShowingUI: true }
        && ControlAndCheckManager.Instance is { CanDeal: false, CanMerge: false, GetIsBoardActionInProgress: false }
        && TutorialController.Instance is not { IsHomePageTutorialActive: true }
        && ArmedBoosterController.Armed is null;

    /// <summary>A booster that was just bought pulses too, but needn't free the board.</summary>
    static bool FreesBoard(BoosterButtonBase? button) =>
        button is { IsIndicating: true, BoosterType: BoosterTypes.RENT or BoosterTypes.SHUFFLE or BoosterTypes.HAMMER };

    protected override void EachFrame()
    {
        var wanted = IsWanted ? BoosterInfo.All.Select(static booster => BoosterButtonBase.Of(booster.Type)).FirstOrDefault(FreesBoard) : null;
        if (wanted == Target)
            return;

        Target = wanted;
        if (wanted is null)
            Hide();
        else
            ShowAt(wanted, Texts.Get($"Booster_{BoosterInfo.Of(wanted.BoosterType).Name}_Advice"));
    }

    protected override void WhenInactive()
    {
        Target = null;
        Hide();
    }
}
