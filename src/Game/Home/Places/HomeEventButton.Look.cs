using Quenmarsh.Tooltip;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class HomeEventButton
{
    SKColor color;
    Picture padlock;

    /// <summary>The kit's button, for its alert badge, rank tag, scenery and anything drawn on it.</summary>
    public HomeButton Button { get; private set; }

    /// <summary>Builds the button in the feature's colour, with its hero picture. It starts hidden.</summary>
    protected HomeButton AddButton(Sign hero, SKColor featureColor)
    {
        color = featureColor;
        Button = Kit.HomeButton(this, hero, color, side: Object.Transform.Width);
        Button.Clicked = OnClicked;
        padlock = Kit.Picture(Button, new IconArt(Icon.Lock, 58)).CentredAt(Object.Transform.Width - 16, 14);
        ApplyFace();
        return Button;
    }

    /// <summary>Changes the feature's colour, for one that changes with its theme.</summary>
    protected void SetColor(SKColor featureColor)
    {
        color = featureColor;
        ApplyFace();
    }

    /// <summary>Shows a bubble at the button for a few seconds, or closes it if it is open.</summary>
    protected void ShowBubble(Phrase text)
    {
        var tooltip = Object.Get<TextTooltip>() ?? Object.Add<TextTooltip>();
        tooltip.Text = text;
        tooltip.ToggleTooltip();
    }

    void ApplyFace()
    {
        var isLocked = Face == HomeFace.Locked;
        Button.Object.SetActive(Face != HomeFace.Hidden);
        Button.TapSound = isLocked && AudioType == ButtonAudioType.Standard ? "button-closed" : "button";
        Button.IsReady = Face is HomeFace.Ready or HomeFace.Finished;
        Button.IsUrgent &= Face == HomeFace.Running;
        Button.Tint(isLocked ? Palette.Disabled : color);
        padlock.Object.SetActive(isLocked);
    }
}
