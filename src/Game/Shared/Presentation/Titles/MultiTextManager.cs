using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A title in a card season's colours that reveals its characters one by one.</summary>
public sealed class MultiTextManager : Component
{
    const float SecondsPerCharacter = 0.05f;
    const float ArcShare = 0.2f;

    TitleText face = null!;
    TitleText? rim;
    Label label = null!;
    Tween? reveal;

    /// <summary>A text key or a plain text. A new value restarts the reveal.</summary>
    public string Text
    {
        get;
        set
        {
            field = value;
            SetText(Texts.Has(value) ? Texts.Get(value) : (Phrase)value);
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

    /// <summary>Gold capitals on an arch, with a coloured outline inside a white rim.</summary>
    public void ApplyGoldTheme(SKColor outlineColor)
    {
        rim ??= AddLayer();
        rim.Object.SetAsFirstSibling();
        var gold = new TextStyle("display", FontSize, SKColor.Parse("#FFFBD8")) { LowerColor = SKColor.Parse("#FFB81F"), Spacing = 3 };
        label.Style = gold with { Outline = outlineColor, OutlineWidth = 0.09f * FontSize, Depth = 0.09f * FontSize };
        rim.Label.Style = label.Style with { Outline = SKColors.White, OutlineWidth = 0.14f * FontSize };
        rim.Label.Text = label.Text;
        face.ArcIntensity = rim.ArcIntensity = ArcShare * FontSize;
        label.Case = rim.Label.Case = LetterCase.Upper;
    }

    /// <summary>A text that reads differently restarts the reveal.</summary>
    public void SetText(Phrase text)
    {
        var isNew = label.Text != text;
        label.Text = text;
        rim?.Label.Text = text;
        if (isNew)
            PlayAnimation();
    }

    public void PlayAnimation()
    {
        reveal?.Kill();
        var count = label.Layout.Characters.Length;
        if (!UseAnimation || !Object.IsActive || count == 0)
            return;

        Reveal(0);
        reveal = Tweens.Value(this, 0, count, SecondsPerCharacter * count, shown => Reveal((int)shown))
            .With(Ease.Linear)
            .UntilHidden()
            .OnKill(() => Reveal(int.MaxValue));
    }

    protected override void BuildLook()
    {
        face = AddLayer();
        label = face.Label;
        label.Style = ButtonArt.Text(120, Palette.Purple) with { ShadowDrop = 14 };
    }

    protected override void WhenActive() => PlayAnimation();

    TitleText AddLayer()
    {
        var layer = Object.AddChild("Layer");
        layer.Transform.Fill();
        return layer.Add<TitleText>();
    }

    void Reveal(int characters)
    {
        label.ShownCharacters = characters;
        rim?.Label.ShownCharacters = characters;
    }
}
