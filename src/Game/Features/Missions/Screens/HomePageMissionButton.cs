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

    public override ButtonAudioType AudioType => ButtonAudioType.MissionCenter;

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
        Button.Alert.Count = MissionTutorial.IsCompleted ? Missions.ClaimableCount : 1;
        var next = (int)MathF.Round(Missions.TotalProgressPercent01 * MissionButtonArt.RingSteps);
        var stages = Missions.GetCompletedStagesCount();
        if (next == steps && stages == arrows)
            return;

        arrows = stages;
        filling?.Kill();
        filling = Tweens.Value(this, steps, next, FillSeconds, value =>
        {
            if ((int)value == steps && steps != next)
                return;

            steps = (int)value;
            ShowHero();
        });
    }

    /// <summary>Flies what a finished mission has brought into the button.</summary>
    public abstract void PopInToken();

    protected override void BuildLook()
    {
        AddButton(Hero(), MissionLook.ColorOf(Variant));
        Button.BodyArt = Button.BodyArt with { Radius = Object.Transform.Height / 2 };
    }

    protected override void OnTapped()
    {
        if (TheCreated<MissionButtonPointer>() is { Object.IsActive: true } pointer)
            pointer.IsDone = true;
        else
            Manager.OpenPage();
    }

    void ShowHero() => Button.Hero = Hero();

    Sign Hero()
    {
        var (filled, stages) = (steps, arrows);
        return new((length, below) => new MissionButtonArt(Variant, length / HeroShare, filled, stages, IsGrey: below == Palette.Disabled));
    }
}

public sealed class HomePageMissionCenterButton : HomePageMissionButton
{
    const float ArrowLength = 96;

    protected override MissionVariant Variant => MissionVariant.Center;

    public override void PopInToken() =>
        PopIn(new ArrowArt(ArrowLength, ArrowArt.InTarget[Missions.LastCompletedMissionStage % ArrowArt.InTarget.Length].Feather),
            LiveOpsPopInAnimation.FlyPositions.TO_LEFT, count: 1, scale: 1, Refresh);
}

public sealed class HomePageMissionPursuitButton : HomePageMissionButton
{
    const float MagnifierLength = 70;
    const int Magnifiers = 3;

    protected override MissionVariant Variant => MissionVariant.Pursuit;

    public override void PopInToken() =>
        PopIn(new IconArt(Icon.Magnifier, MagnifierLength), LiveOpsPopInAnimation.FlyPositions.TO_LEFT, Magnifiers, scale: 1, Refresh);
}
