using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>
/// The scrolling track. Only the steps in view exist: each row takes the place of the one that has left, so the track's length costs
/// nothing.
/// </summary>
public sealed class SeasonPassScrollController : Component
{
    const float TopMargin = 36;
    const float BankGap = 16;

    /// <summary>The bank's lip ends at the screen's lower edge.</summary>
    const float FootMargin = 8;

    const float IntroPauseSeconds = 1;
    const float IntroScrollSeconds = 1.5f;

    readonly List<SeasonPassStep> rows = [];
    SceneObject holder = null!;
    SceneObject spines = null!;
    SeasonPassStepBonusBank bank = null!;

    /// <summary>From the last coin to the bank.</summary>
    Picture lastSpine = null!;

    float placedAt;

    /// <summary>Called when the player or an animation moves the track.</summary>
    public Action? Scrolled { get; set; }

    public ScrollView List { get; private set; } = null!;

    static SeasonPassSaveData Season => SeasonPassController.Season;

    static SeasonPassRewardSet? Rewards => SeasonPassController.Instance?.RewardSet;

    /// <summary>The step that the keys are filling.</summary>
    static int CurrentStep => Rewards is { } rewards ? SeasonPassProgress.Of(Season).SkipFreeStart(rewards).Step : 0;

    public static SeasonPassScrollController Add(SceneObject page, float x, float y, float width, float height)
    {
        var list = Kit.List(page, width, height, spacing: 0).At(x, y, width, height);
        return list.Object.Add<SeasonPassScrollController>(track => track.List = list);
    }

    /// <summary>Lays the track out for the season's rewards, at the player's step.</summary>
    public void Build()
    {
        if (Rewards is not { } rewards)
            return;

        var bankTop = TopMargin + rewards.Steps.Count * SeasonPassStep.Height + BankGap;
        holder.Transform.Size = new Vector2(SeasonTrackArt.Width, bankTop + BonusBankBoardArt.Height + FootMargin);
        bank.At(0, bankTop);
        lastSpine.At((SeasonTrackArt.Width - SeasonSpineArt.Width) / 2, bankTop - SeasonPassStep.Height, SeasonSpineArt.Width, SeasonPassStep.Height);
        Layout.Now(List.Content);
        List.Stop();
        List.Position = PositionOf(CurrentStep);
        RefreshAllSteps();
    }

    public void RefreshAllSteps()
    {
        foreach (var row in rows)
            row.Forget();

        PlaceRows();
        bank.Refresh();
        lastSpine.Art = new SeasonSpineArt(IsReached: Rewards is { } rewards && CurrentStep >= rewards.Steps.Count);
    }

    /// <summary>The padlocks of the golden track shrink away.</summary>
    public Tween? OpenPadlocks()
    {
        Tween? last = null;
        foreach (var row in rows.Where(static row => row.StepIndex >= 0))
            last = row.GoldenReward.OpenPadlock();

        return last;
    }

    /// <summary>From the bonus bank up to the player's step, so that the player sees what there is to win.</summary>
    public IEnumerator<Wait> ScrollFromEnd()
    {
        List.Enabled = false;
        List.PositionY = 0;
        yield return IntroPauseSeconds;
        yield return List.ScrollTo(PositionOf(CurrentStep), IntroScrollSeconds).With(Ease.InOutQuad).UntilHidden();
        List.Enabled = true;
    }

    /// <summary>The line between the steps grows from one step to another, and the track follows.</summary>
    public IEnumerator<Wait> AnimateStepsSequentially(int from, int to, float stepSeconds)
    {
        const float openSeconds = 0.4f;

        if (to > from)
        {
            List.Stop();
            List.ScrollTo(PositionOf(to), stepSeconds * (to - from + 1) * 1.2f).With(Ease.InOutQuad).UntilHidden();
            for (var step = from + 1; step <= to; step++)
            {
                if (RowOf(step) is { } row)
                    yield return row.GrowSpine(stepSeconds);
            }

            AudioEnum.SeasonPassSeparatorOpen.Raise();
            RowOf(to)?.Coin.Pop(0.7f);
            yield return openSeconds;
        }

        RefreshAllSteps();
        bank.CountUp();
    }

    /// <summary>The free reward of the first step, if it is in view.</summary>
    public SeasonPassRewardCard? GetFirstStepFreeReward() => RowOf(0)?.FreeReward;

    protected override void WhenCreated()
    {
        holder = List.Content.AddChild("Steps");
        spines = holder.AddChild("Spines");
        spines.Transform.Fill();
        lastSpine = Kit.Picture(spines, new SeasonSpineArt(IsReached: false));
        var count = (int)MathF.Ceiling(List.Object.Transform.Height / SeasonPassStep.Height) + 1;
        for (var i = 0; i < count; i++)
            rows.Add(SeasonPassStep.Add(holder, spines));

        bank = holder.AddChild("Bonus bank").Add<SeasonPassStepBonusBank>();
        List.Scrolled = () => Scrolled?.Invoke();
    }

    /// <summary>Also while an animation moves the track, when the list itself is off.</summary>
    protected override void LateInFrame()
    {
        if (ScrolledBy != placedAt)
            PlaceRows();
    }

    /// <summary>Step i always uses row i modulo their number, so a row changes only when its step leaves the view.</summary>
    void PlaceRows()
    {
        if (Rewards is not { } rewards)
            return;

        placedAt = ScrolledBy;
        var first = Math.Max(0, (int)((ScrolledBy - TopMargin) / SeasonPassStep.Height));
        for (var step = first; step < first + rows.Count; step++)
        {
            var row = rows[step % rows.Count];
            if (step < rewards.Steps.Count)
                row.Show(step, TopMargin + step * SeasonPassStep.Height, rewards, CurrentStep);
            else
                row.Hide();
        }
    }

    float Hidden => Math.Max(0, holder.Transform.Height - List.Object.Transform.Height);

    float ScrolledBy => (1 - List.PositionY) * Hidden;

    SeasonPassStep? RowOf(int step) => rows.Find(row => row.StepIndex == step);

    /// <summary>The scroll position with the step in the middle. Near the end it shows the whole bank.</summary>
    Vector2 PositionOf(int step)
    {
        var above = TopMargin + (step + 0.5f) * SeasonPassStep.Height - List.Object.Transform.Height / 2;
        if (Hidden - above < SeasonPassStep.Height)
            above = Hidden;

        return new Vector2(0, Hidden > 0 ? 1 - Math.Clamp(above / Hidden, 0, 1) : 1);
    }
}
