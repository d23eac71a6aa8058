/*
 * Walks a new player through two highlighted parts of the quest page, then saves that this was
 * done. Begin shows the object and, after a delay, SelectTutorial lights the first part; each
 * accepted tap runs NextTutorial, which either lights the second part or hides the object and
 * calls back. canSkipTutorial decides whether a tap counts, and tutorialIndex says which part is
 * lit.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace LavaQuest;

/// <summary>Explains the first visit: one thing after another is lit. Each waits for a tap.</summary>
public sealed class LavaQuestTutorial : Component
{
    const float StartDelaySeconds = 1.5f;
    const float TapDelaySeconds = 1;

    Spotlight light = null!;
    SpeechBubble bubble = null!;
    Label prompt = null!;
    SceneObject tapArea = null!;
    bool canSkipTutorial;
    int tutorialIndex;
    LavaQuestAnimatedUserMove figures = null!;
    Action finished = null!;

    /// <param name="whenFinished">Called when the last thing was tapped away.</param>
    public void Begin(LavaQuestAnimatedUserMove shownFigures, Action whenFinished)
    {
        (figures, finished, tutorialIndex) = (shownFigures, whenFinished, 0);
        // Activated before the timer starts, because the timer is tied to the object being
        // visible.
        Object.SetActive(true);
        canSkipTutorial = false;
        Tweens.Later(this, StartDelaySeconds, SelectTutorial).UntilHidden();
    }

    public void NextTutorial()
    {
        if (!canSkipTutorial)
            return;

        tutorialIndex++;
        // Index 0 and 1 are the two parts: the first accepted tap gives 1 and lights the prize,
        // the second gives 2 and ends the tutorial.
        if (tutorialIndex < 2)
        {
            SelectTutorial();
            return;
        }

        LavaQuestManagerSaveLoad.Instance!.Change(static quest => quest.tutorialShowed = true);
        Object.SetActive(false);
        finished();
    }

    protected override void BuildLook()
    {
        Object.Transform.Fill();
        light = Kit.Spotlight(Object);
        bubble = Kit.Tooltip(Object, textSize: 48);
        prompt = Kit.Heading(Object, Texts.Get("LiveOps_TapToContinue"), 70, Palette.Purple).At(Screen.Width / 2, 1812, 1000);
        tapArea = Object.AddChild("Tap");
        tapArea.Transform.Fill();
        tapArea.Add<TouchArea>();
        tapArea.Add<Button>().Clicked = NextTutorial;
        Object.SetActive(false);
    }

    protected override void WhenActive()
    {
        light.Hide();
        bubble.Hide();
        prompt.Object.Transform.Scale = Vector3.Zero;
    }

    void SelectTutorial()
    {
        // Locked again for each part, so a quick double tap can't skip one unread; the timer below
        // unlocks it after one second, as the prompt grows in.
        canSkipTutorial = false;
        prompt.Object.Transform.Scale = Vector3.Zero;
        var isFirst = tutorialIndex == 0;
        var area = isFirst ? SKRect.Create(50, 272, 840, 470) : SKRect.Create(370, 1060, 380, 260);
        light.ShowAt(area);
        bubble.Text = isFirst
            ? Texts.Get("LavaQuest_TutorialPlayerChallengeFormat", LavaQuestRun.PlayerCount, LavaQuestStepCountProvider.Get())
            : Texts.Get("LavaQuest_TutorialPrize");
        bubble.PointAt(isFirst ? figures.MySign : figures.Goal);
        Tweens.Later(this, TapDelaySeconds, () =>
        {
            canSkipTutorial = true;
            prompt.ScaleTo(1, 0.5f).With(Ease.OutBack, Motions.Overshoot);
        }).UntilHidden();
    }
}
