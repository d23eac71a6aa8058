/*
 * Fades the alpha of a Group on its own object: WhenActive starts the fade-in, and WhenInactive
 * stores the fade-out as ClosingTween, so that showing the object again can stop it.
 */
namespace UiKit;

/// <summary>Fades its object in when shown and out when hidden.</summary>
sealed class Fading : Component
{
    public float InSeconds { get; set; }

    public float OutSeconds { get; set; }

    public Group Group { get; private set; } = null!;

    protected override void BuildLook() => Group = Object.Add<Group>(static group => group.FadesWhole = true);

    protected override void WhenActive()
    {
        // It may still be fading out.
        Object.ClosingTween?.Kill();
        Group.Alpha = InSeconds > 0 ? 0 : 1;
        if (InSeconds <= 0)
            return;

        Group.FadeTo(1, InSeconds).UntilTap();
        Screen.ShowWhenPainted(Object);
    }

    protected override void WhenInactive()
    {
        Tweens.KillOf(this);
        // Only an object that was itself switched off fades out; one hidden along with its parent
        // does not.
        if (Object is { ActiveSelf: false, Parent: null or { IsActive: true } })
            Object.ClosingTween = Group.FadeTo(0, OutSeconds).With(Ease.InQuad);
    }
}
