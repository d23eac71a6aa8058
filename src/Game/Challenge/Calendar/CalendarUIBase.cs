using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.Calendar;

/// <summary>A calendar popup without a sheet: a prize in rays of light on the dimmed page, and a button below it.</summary>
public abstract class CalendarUIBase : QueuedPanel
{
    protected const float Middle = Screen.Width / 2;

    /// <summary>Creates the dimming, and the body with its rays.</summary>
    protected void AddStage(float prizeY, SKColor? rays = null)
    {
        popUpCanvasGroup = Kit.Fade(this);
        Picture.Add(Object, new DimmingArt(DimmingArt.UnderRays), "Dimming").Object.Transform.Fill();
        popUpBackground = Object.AddChild("Body");
        popUpBackground.Transform.Fill();
        Kit.PrizeGlow(popUpBackground.AddChild("Light").CentredAt(Middle, prizeY), rays);
    }

    protected CandyButton AddButton(Phrase text, Action onClick)
    {
        var button = Kit.Button(popUpBackground, text, width: 520, height: 142, textSize: 72).CentredAt(Middle, 1530);
        button.Clicked = onClick;
        return button;
    }
}
