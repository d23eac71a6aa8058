using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>Explains the page on the first visit: one part after another is lit, and waits for a tap. Nothing counts before it has ended.</summary>
public sealed class MissionTutorial : Component
{
    public const string CompletedKey = "MissionTutorialCompleted";

    const float StartDelaySeconds = 0.6f;
    const float StepLockSeconds = 1;

    /// <summary>Below all parts that are lit.</summary>
    const float PromptY = 1882;

    Spotlight spotlight = null!;
    SpeechBubble bubble = null!;
    Label prompt = null!;
    SceneObject tapArea = null!;
    bool isTapped;

    public static bool IsCompleted => Preferences.GetFlag(CompletedKey);

    public static void Complete()
    {
        Preferences.SetFlag(CompletedKey, true);
        if (!Preferences.Flush())
            Log.Warning("The missions' tutorial will be written with the next save");
    }

    public void Begin(IReadOnlyList<(IPlaced Part, string TextKey)> steps)
    {
        Object.SetActive(true);
        StartSequence(Play(steps));
    }

    /// <summary>The player skips the rest, which then counts as read.</summary>
    public void Skip()
    {
        this.StopSequences();
        End();
    }

    protected override void BuildLook()
    {
        Object.Transform.Fill();
        spotlight = Kit.Spotlight(Object);
        tapArea = Object.AddChild("Tap");
        tapArea.Transform.Fill();
        tapArea.Add<TouchArea>();
        tapArea.Add<Button>().Clicked = () => isTapped = true;
        bubble = Kit.Tooltip(Object, textSize: 46);
        prompt = Kit.Heading(Object, Texts.Get("LiveOps_TapToContinue"), 50, MissionLook.TownNight).At(Screen.Width / 2, PromptY, 900);
        Object.SetActive(false);
    }

    IEnumerator<Wait> Play(IReadOnlyList<(IPlaced Part, string TextKey)> steps)
    {
        spotlight.Hide();
        bubble.Hide();
        prompt.Object.SetActive(false);
        yield return Wait.Unscaled(StartDelaySeconds);

        foreach (var (part, textKey) in steps)
        {
            spotlight.ShowAt(part, margin: 8);
            bubble.Text = Texts.Get(textKey);
            bubble.PointAt(part);
            yield return Wait.Unscaled(StepLockSeconds);

            prompt.Object.SetActive(true);
            prompt.Pop();
            isTapped = false;
            yield return Wait.Until(() => isTapped);

            prompt.Object.SetActive(false);
        }

        End();
    }

    void End()
    {
        Complete();
        Object.SetActive(false);
    }
}

/// <summary>Dims the home page but for the missions' new button, and points at it.</summary>
public sealed class MissionButtonPointer : Component
{
    const float ButtonMargin = 30;

    Spotlight spotlight = null!;
    SpeechBubble bubble = null!;

    /// <summary>The player has tapped the button.</summary>
    public bool IsDone { get; set; }

    public void PointAt(HomePageMissionButton button)
    {
        IsDone = false;
        Object.SetActive(true);
        spotlight.ShowAt(button.Button, ButtonMargin);
        bubble.PointAt(button.Button);
        button.Button.Wiggle();
    }

    public void Hide() => Object.SetActive(false);

    protected override void BuildLook()
    {
        spotlight = Kit.Spotlight(Object);
        bubble = Kit.Tooltip(Object, Texts.Get("Mission_TutorialTap"), textSize: 46);

        // Above, it would cover the button's badge; right below, its time.
        bubble.TopMargin = Screen.Height;
        bubble.Gap = ButtonMargin;
    }
}
