using Element = Quenmarsh.Vellacor.Endless.InGameBar.IngameElementsEnum;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The reward panel's progress bar towards the next element. When it fills, it queues that element's tutorial.</summary>
public sealed partial class InGameBar : RewardPanelPart
{
    const float FillDelaySeconds = 0.25f;
    const float FullShare = 0.99f;

    Tween? fillBarTween;

    public enum IngameElementsEnum { None, Hidden, Rainbow, Iced, Sticked, ShutteredVudo, ShutteredSlot, FrozenSlot, GlassBlocker, ColoredSlot }

    /// <summary>The element whose icon is shown.</summary>
    public Element NextIngameElement { get; private set; }

    public float Share => bar.Share;

    public override bool CanShow => Milestones().Exists(static milestone => milestone.Stage >= CurrentStage);

    static int CurrentStage => GetSetPlayerDataValues.GetCheckPointRealStage();

    /// <summary>Null for <c>None</c>.</summary>
    public static Func<InGameElementsTutorialBase?>? GetTutorialFactory(Element element) => element switch
    {
        Element.None => null,
        _ when Enum.IsDefined(element) => () => ElementTutorials.GetPanel(element),
        _ => throw new ArgumentOutOfRangeException(nameof(element), "Unknown ingame element tutorial."),
    };

    protected override void WhenActive()
    {
        var milestones = Milestones();
        var previousStage = milestones.LastOrDefault(static milestone => milestone.Stage < CurrentStage).Stage;
        var (nextStage, next) = milestones.FirstOrDefault(static milestone => milestone.Stage >= CurrentStage);
        NextIngameElement = next;
        ShowElement(next, isReached: nextStage == CurrentStage);
        var share = nextStage <= CurrentStage ? 1 : (CurrentStage - previousStage) / (float)(nextStage - previousStage);
        Fill(share, [.. milestones.Where(milestone => milestone.Stage == nextStage).Select(static milestone => milestone.Element)]);
    }

    /// <summary>The level at which each coin element first appears. Of those that share a level, only the first counts.</summary>
    public static IEnumerable<(int Stage, Element Element)> CoinMilestones()
    {
        (int Stage, Element Element)[] coins =
        [
            (HiddenVudoActivationController.Instance?.GetActivationStage() ?? 0, Element.Hidden),
            (RainbowVudoActivationController.Instance?.GetActivationStage() ?? 0, Element.Rainbow),
            (IcedVudoActivationController.Instance?.GetActivationStage() ?? 0, Element.Iced),
            (StickedVudoActivationController.Instance?.GetActivationStage() ?? 0, Element.Sticked),
        ];
        return coins.DistinctBy(static coin => coin.Stage).Where(static coin => coin.Stage > 0);
    }

    /// <summary>The level at which each element first appears, in order.</summary>
    static List<(int Stage, Element Element)> Milestones() =>
        [.. CoinMilestones().Concat(InGameElementTutorialSchedule.BuildCurrent()).Where(static milestone => milestone.Stage > 0).Order()];

    static void QueueTutorials(List<Element> elements)
    {
        foreach (var element in elements)
        {
            if (NewInGameElementTutorialProgress.IsNewElement(element))
                NewInGameElementTutorialProgress.TryQueue(element);
            else
                ElementTutorials.QueueCoin(element);
        }
    }

    /// <summary>The fill runs on when the panel is closed early, so the tutorials are queued all the same.</summary>
    void Fill(float share, List<Element> elements)
    {
        fillBarTween?.Kill(complete: true);
        if (bar.Share >= 1)
            ShowShare(0);

        fillBarTween = Tweens.Value(this, bar.Share, share, GlobalVariables.IGEFillBarDuration, ShowShare).After(FillDelaySeconds).OnComplete(() =>
        {
            if (share >= FullShare)
                QueueTutorials(elements);
        });
    }
}
