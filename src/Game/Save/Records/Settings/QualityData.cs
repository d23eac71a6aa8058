namespace Quenmarsh.Vellacor.Endless;

/// <summary>The picture quality in force, and when the frame rate is measured to judge it.</summary>
public sealed class QualityData : BaseData
{
    public int AntiAlising = 1;
    public float RenderScale = 1f;
    public int FPS = 60;
    public bool IsFirstInstall = true;
    public bool IsVeryLowQuality;
    public int FpsCalculateStartSecond = 5;
    public int FpsCalculateEndSecond = 35;

    public QualityData() => CheckNewFields();
}
