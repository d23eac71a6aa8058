/*
 * Shows a mission event on the home page as hidden, locked or running, and Refresh chooses which.
 * In the running case it tweens steps towards the rounded progress, and ShowHero redraws the art
 * from steps and arrows. PopInToken flies a token in and calls Refresh when it lands, so the ring
 * moves after the flight. The two subclasses supply the variant and the token's art and count.
 */
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The home button of a mission event. A ring fills with the player's progress, and a badge counts what can be claimed.</summary>
public abstract class HomePageMissionButton : HomeEventButton
{
    const float FillSeconds = 1;
    const float HeroShare = 0.88f;

    /// <summary>What the ring shows, in steps of the art.</summary>
    int steps;

    int arrows;
    Tween? filling;
    bool isTokenFlying;

    public override ButtonAudioType AudioType => ButtonAudioType.MissionCenter;

    public override bool IsFeatureOpened => MissionsManager.Instance is { IsLevelReached: true };

    protected abstract MissionVariant Variant { get; }

    protected static MissionHandler Missions => MissionHandler.Instance!;

    static MissionsManager Manager => MissionsManager.Instance!;

    public override void Refresh()
    {
        if (!Manager.IsOffered(Variant))
        {
            ShowHidden();
            return;
        }

        if (Manager.State != MissionsState.Started)
        {
            Button.Alert.Count = 0;
            ShowLocked(MissionsManager.ActivationLevel, "Mission_UnlockAtLevelFormat");
            return;
        }

        ShowTimeLeft(Manager.TimeLeft);
        Button.Alert.Count = Missions.ClaimableCount;
        var next = (int)MathF.Round(Missions.TotalProgressPercent01 * MissionButtonArt.RingSteps);
        var stages = Missions.GetCompletedStagesCount();
        // Stages are compared as well, since a stage can be completed without the rounded ring
        // step changing.
        if (next == steps && stages == arrows)
            return;

        arrows = stages;
        // Two running tweens would both write steps. The new one starts from the step now shown,
        // so an interrupted fill goes on from there.
        filling?.Kill();
        filling = Tweens.Value(this, steps, next, FillSeconds, value =>
        {
            // Skips frames that stay on the same whole step. When steps already equals next, the
            // redraw must go through, or a change in arrows alone would not appear.
            if ((int)value == steps && steps != next)
                return;

            steps = (int)value;
            ShowHero();
        });
    }

    /// <summary>Flies what a finished mission has brought into the button, once for missions that are finished together.</summary>
    public void PopInToken()
    {
        if (isTokenFlying)
            return;

        isTokenFlying = true;
        PopIn(Token, LiveOpsPopInAnimation.FlyPositions.TO_LEFT, TokenCount, scale: 1, () =>
        {
            isTokenFlying = false;
            Refresh();
        });
    }

    protected abstract Art Token { get; }

    protected abstract int TokenCount { get; }

    protected override void WhenActive()
    {
        // Landing is the other place that clears this flag, so a flight that never lands would
        // otherwise block later tokens.
        isTokenFlying = false;
        base.WhenActive();
    }

    protected override void BuildLook()
    {
        AddButton(Hero(), MissionLook.ColorOf(Variant));
        Button.BodyArt = Button.BodyArt with { Radius = Object.Transform.Height / 2 };

        // The tutorial's tap counts even while other pages wait, which would otherwise hold the button back.
        var usual = Button.Clicked;
        // The pointer is looked up at each tap. While it is active the tap marks it done and the
        // usual handler is not called from here.
        Button.Clicked = () =>
        {
            if (TheCreated<MissionButtonPointer>() is { Object.IsActive: true } pointer)
                pointer.IsDone = true;
            else
                usual?.Invoke();
        };
    }

    protected override void OnTapped() => Manager.OpenPage();

    void ShowHero() => Button.Hero = Hero();

    Sign Hero()
    {
        // Copies are captured so that a sign already made keeps its values while the tween changes
        // the fields. Dividing by HeroShare enlarges the art: a length of 88 draws it at 100.
        var (filled, stages) = (steps, arrows);
        return new((length, below) => new MissionButtonArt(Variant, length / HeroShare, filled, stages, IsGrey: below == Palette.Disabled));
    }
}

public sealed class HomePageMissionCenterButton : HomePageMissionButton
{
    const float ArrowLength = 96;

    protected override MissionVariant Variant => MissionVariant.Center;

    /// <summary>
    /// The remainder wraps stages beyond the end of the arrow table back to its start.
    /// </summary>
    protected override Art Token => new ArrowArt(ArrowLength, ArrowArt.InTarget[Missions.LastCompletedMissionStage % ArrowArt.InTarget.Length].Feather);

    protected override int TokenCount => 1;
}

public sealed class HomePageMissionPursuitButton : HomePageMissionButton
{
    const float MagnifierLength = 70;

    protected override MissionVariant Variant => MissionVariant.Pursuit;

    protected override Art Token => new IconArt(Icon.Magnifier, MagnifierLength);

    protected override int TokenCount => 3;
}
