using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A title in a card season's colours that reveals its characters one by one.</summary>
public sealed class MultiTextManager : Component
{
    const float SecondsPerCharacter = 0.05f;
    const float MinFontSize = 18;

    Label label = null!;
    Tween? reveal;

    /// <summary>A text key or a plain text. A new value restarts the reveal.</summary>
    public string Text
    {
        get;
        set
        {
            var isNew = field != value;
            field = value;
            label.Text = Texts.Has(value) ? Texts.Get(value) : (Phrase)value;
            if (isNew)
                PlayAnimation();
        }
    } = "";

    public float FontSize
    {
        get => label.FontSize;
        set => label.FontSize = value;
    }

    public bool UseAnimation { get; set; } = true;

    public void SetTextAndApplyFont(string newText) => Text = newText;

    /// <summary>Sets the colours of the face, of the layer behind it, and of the outline.</summary>
    public void ApplyTheme(SKColor faceColor, SKColor backgroundColor, SKColor outlineColor) =>
        label.Style = label.Style with { Color = faceColor, Shadow = backgroundColor, Outline = outlineColor };

    public void PlayAnimation()
    {
        reveal?.Kill();
        var count = label.Layout.Characters.Length;
        if (!UseAnimation || !Object.IsActive || count == 0)
            return;

        label.ShownCharacters = 0;
        reveal = Tweens.Value(this, 0, count, SecondsPerCharacter * count, shown => label.ShownCharacters = (int)shown)
            .With(Ease.Linear)
            .UntilHidden()
            .OnKill(() => label.ShownCharacters = int.MaxValue);
    }

    protected override void BuildLook()
    {
        label = Kit.Title(this, size: 120, on: Palette.Purple);
        label.Style = label.Style with { ShadowDrop = 14 };
        label.SmallestSize = MinFontSize;
    }

    protected override void WhenActive() => PlayAnimation();
}
