/*
 * Shows one reward on a darkened full page and runs the caller's claim action on the first
 * accepted tap. Initialize fills the prize and keeps the action, WhenActive plays the entrance,
 * and OnButtonClick, reached from the shade's button or from the back key, claims and fades out.
 * They share takesTaps, which is true only from the end of the prompt's entrance to that first
 * tap.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>Shows one login reward large, and claims it with a tap anywhere. No page leads here: the boxes show their prize themselves.</summary>
public sealed class LoginRewardCTAWindow : QueuedPanel, IBackPressed
{
    const float ShadeStrength = 0.98f;
    const float ShadeSeconds = 0.25f;
    const float PrizeSeconds = 0.5f;
    const float PrizeScale = 1.4f;
    const float PromptDelaySeconds = 0.2f;
    const float PromptSeconds = 0.5f;
    const float CloseSeconds = 0.25f;

    Picture shade = null!;
    Label title = null!;
    Label prompt = null!;
    LoginRewardPrize prize = null!;
    Action? onClaimButtonClicked;
    bool takesTaps;

    public static LoginRewardCTAWindow? Instance => The<LoginRewardCTAWindow>();

    public override bool IsFullScreen => true;

    /// <summary>Call before showing.</summary>
    public void Initialize(LoginRewardEntry entry, Action claim)
    {
        onClaimButtonClicked = claim;
        prize.Show(entry, SeaColors.Coral);
    }

    public bool BackPressed()
    {
        // Back claims exactly as a tap does, and counts as handled even while taps are still
        // refused.
        OnButtonClick();
        return true;
    }

    protected override void BuildLook()
    {
        shade = Picture.Add(Object, new DimmingArt(1), "Shade");
        shade.Object.Transform.Fill();
        shade.Object.Add<Button>().Clicked = OnButtonClick;
        prize = Object.AddChild("Prize").CentredAt(Screen.Width / 2, 960).Add<LoginRewardPrize>();
        title = Kit.Title(Object, Texts.Get("LoginReward_Caught"), 100, SeaColors.Coral).At(Screen.Width / 2, 300, 980);
        prompt = Kit.Heading(Object, Texts.Get("LiveOps_TapToClaim"), 64, Palette.Purple).At(Screen.Width / 2, 1640, 980);
    }

    protected override void WhenActive()
    {
        takesTaps = false;
        title.Object.SetActive(true);
        shade.Color = SKColors.White.Fade(0);
        shade.FadeTo(ShadeStrength, ShadeSeconds).UntilHidden();
        prize.Object.Transform.Scale = prompt.Object.Transform.Scale = Vector3.Zero;
        prize.ScaleTo(PrizeScale, PrizeSeconds).With(Ease.OutBack).UntilHidden();
        // The prompt is full size after 0.2 + 0.5 = 0.7 seconds, and taps count only from then on.
        prompt.ScaleTo(1, PromptSeconds).With(Ease.OutBack).After(PromptDelaySeconds).UntilHidden().OnComplete(() => takesTaps = true);
        base.WhenActive();
    }

    void OnButtonClick()
    {
        if (!takesTaps)
            return;

        // Cleared before the action runs, so that another tap during the 0.25 seconds of fading
        // can't claim twice.
        takesTaps = false;
        onClaimButtonClicked?.Invoke();
        title.Object.SetActive(false);
        prompt.ScaleTo(0, CloseSeconds).With(Ease.OutQuart).UntilHidden();
        shade.FadeTo(0, CloseSeconds).UntilHidden().OnComplete(() => ChangeActivation(false));
    }
}
