namespace Quenmarsh.Vellacor.Endless;

/// <summary>Slides a tab's content in from the left whenever it becomes active.</summary>
public sealed class MainMenuTabInside : Component
{
    const float StartX = -200;

    public Ease OpenEase { get; set; } = Ease.OutCubic;

    public float Seconds { get; set; } = 0.28f;

    public bool AnimateActive { get; set; } = true;

    protected override void WhenActive()
    {
        if (!AnimateActive)
            return;

        Object.Transform.Position = Object.Transform.Position with { X = StartX };
        this.SlideXTo(0, Seconds).With(OpenEase).UntilHidden();
    }
}
