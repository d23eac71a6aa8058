using Scripts.Utility;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A congratulation title that pops in letter by letter along an arch, with its sound.</summary>
public sealed class CongratulationAnimator : Component
{
    const float Speed = 1.5f;

    Label label = null!;
    CurvedTypewriterText typewriter = null!;

    public void PlayAnim()
    {
        AudioEnum.IAPSuccedWithTextAnimation.Raise();
        typewriter.ShowText(Texts.Get("Reward_CongratulationsTitle"));
    }

    /// <summary>Goes back to the first frame, where no letter shows yet.</summary>
    public void ResetAnim() => label.Text = "";

    protected override void BuildLook()
    {
        label = Kit.Title(this, size: 96, on: Palette.DeepGold);
        typewriter = label.Object.Add<CurvedTypewriterText>(static text => text.SpeedMultiplier = Speed);
    }
}
