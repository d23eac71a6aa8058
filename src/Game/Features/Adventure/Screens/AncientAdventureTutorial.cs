using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>Explains a page the first time it is seen: it dims everything but one place, and says what that is for.</summary>
public sealed class AncientAdventureTutorial : Component
{
    public const string Way = "main";
    public const string Tiles = "tiles";

    const float StartDelaySeconds = 0.5f;
    const float StepLockSeconds = 1;
    const float PromptSeconds = 0.5f;
    const float CloseSeconds = 0.2f;

    Spotlight spotlight = null!;
    SceneObject area = null!;
    SpeechBubble bubble = null!;
    Label prompt = null!;
    Button tapTarget = null!;
    bool isStepDone;
    TutorialStep? step;

    /// <summary>Saves refer to them by these ids.</summary>
    public static IReadOnlyList<string> Ids => [Way, Tiles];

    public bool IsPlaying { get; private set; }

    /// <summary>It lies behind the prompt, so it is hidden meanwhile.</summary>
    public SceneObject? BehindPrompt { get; set; }

    static AncientAdventureSaveManager Save => AncientAdventureSaveManager.Instance!;

    /// <summary>Plays once per player: a page that is closed halfway isn't explained again.</summary>
    public bool TryPlay(string id, IReadOnlyList<TutorialStep> steps)
    {
        if (IsPlaying || Save.CurrentData.CompletedTutorials.Contains(id))
            return false;

        Save.CurrentData.CompletedTutorials.Add(id);
        Save.SaveData();
        StartSequence(Play(steps));
        return true;
    }

    /// <summary>Ends a step that waits for the player to do what it says.</summary>
    public void Advance() => isStepDone |= step is { WaitsForAction: true };

    protected override void BuildLook()
    {
        spotlight = Kit.Spotlight(Object);
        area = Object.AddChild("Area");
        var target = Object.AddChild("Tap");
        target.Transform.Fill();
        target.Add<TouchArea>();
        tapTarget = target.Add<Button>(button => button.Clicked = () => isStepDone = true);
        bubble = Kit.Tooltip(Object, textSize: 46);
        prompt = Kit.Heading(Object, Texts.Get("LiveOps_TapToContinue"), 46, Temple.Deep).At(Screen.Width / 2, 1872, 900);
        Reset();
    }

    protected override void WhenInactive() => Reset();

    IEnumerator<Wait> Play(IReadOnlyList<TutorialStep> steps)
    {
        IsPlaying = true;
        BehindPrompt?.SetActive(false);
        yield return Wait.Unscaled(StartDelaySeconds);
        foreach (var next in steps)
        {
            (step, isStepDone) = (next, false);
            area.At(next.Area.Left, next.Area.Top, next.Area.Width, next.Area.Height);
            spotlight.ShowAt(area.ScreenArea());
            bubble.Text = next.Text;
            bubble.PointAt(area);
            tapTarget.Object.SetActive(!next.WaitsForAction);
            tapTarget.Interactable = false;
            if (!next.WaitsForAction)
            {
                yield return Wait.Unscaled(StepLockSeconds);

                prompt.Object.SetActive(true);
                prompt.Object.Transform.Scale = Vector3.Zero;
                yield return prompt.ScaleTo(1, PromptSeconds).With(Ease.OutBack).Unscaled();

                prompt.Breathe(1.06f);
                (tapTarget.Interactable, isStepDone) = (true, false);
            }

            yield return Wait.Until(() => isStepDone);

            prompt.Object.SetActive(false);
            bubble.Hide();
            yield return Wait.Unscaled(CloseSeconds);
        }

        Reset();
    }

    void Reset()
    {
        (IsPlaying, step) = (false, null);
        BehindPrompt?.SetActive(true);
        spotlight.Hide();
        bubble.Hide();
        prompt.Object.SetActive(false);
        tapTarget.Object.SetActive(false);
    }
}

/// <param name="Area">The place that stays lit, on the page, y down.</param>
/// <param name="WaitsForAction">It ends when the player does what it says, not with a tap.</param>
public sealed record TutorialStep(SKRect Area, Phrase Text, bool WaitsForAction = false);
