namespace Quenmarsh.Vellacor.Endless;

/// <summary>The number of a limit. It blinks when it changes and turns red when it runs low.</summary>
static class CounterText
{
    const float BlinkSeconds = 0.1f;

    public static Label Add(SceneObject plate, float size) => Kit.Title(plate, size: size, on: Palette.Teal);

    public static void Show(Label label, string text, bool isLow, float blinkScale)
    {
        label.Text = text;
        label.Style = ButtonArt.Text(label.Style.Size, isLow ? Palette.Red : Palette.Teal);
        Tweens.KillOf(label);
        new TweenRow(label).Append(label.ScaleTo(blinkScale, BlinkSeconds)).Append(label.ScaleTo(1, BlinkSeconds));
    }
}
