/*
 * Holds starting values for shadows, quality index and render scale, with separate fields for
 * Android and iOS, and two level orders as text; it has no logic of its own.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Quality presets by class of phone. No key fills them, and the desktop renderer doesn't use them.</summary>
public sealed class RemoteConfig
{
    public int ToggleShadowForAll = 2;
    /// <summary>
    /// Fields without an initialiser start at 0, here all but the normal level, which is 1.
    /// </summary>
    public int ToggleShadowForVeryLowEnd, ToggleShadowForLowEnd, ToggleShadowForNormalLevel = 1, ToggleShadowForHighEnd;
    public int QualityIndexForVeryLowEnd, QualityIndexForLowEnd = 1, QualityIndexForNormalLevel = 2, QualityIndexForHighEnd = 3;
    public float RenderScaleForVeryLowEnd = 0.5f, RenderScaleForLowEnd = 0.6f, RenderScaleForNormalLevel = 0.8f, RenderScaleForHighEnd = 1;
    public string AndroidRamValues = "7.3/5.3/3.6";

    public int ToggleShadowForAllIOS = 2;
    /// <summary>
    /// iOS has no very low class, and its high end starts at 2, not 0.
    /// </summary>
    public int ToggleShadowForLowEndIOS, ToggleShadowForNormalLevelIOS = 1, ToggleShadowForHighEndIOS = 2;
    public int QualityIndexForLowEndIOS = 1, QualityIndexForNormalLevelIOS = 2, QualityIndexForHighEndIOS = 3;
    public float RenderScaleForLowEndIOS = 0.5f, RenderScaleForNormalLevelIOS = 0.8f, RenderScaleForHighEndIOS = 1;

    public string DefaultLevelOrder = "1/2/3/4";
    public string CurrentLevelOrder = "";
}
