namespace Quenmarsh.Vellacor.Endless;

/// <summary>Lays a short text out as an arch of single letters, and pops them in one after another.</summary>
public sealed class CurvedTextGenerator : Component
{
    public string text = "Merhaba";
    public float fontSize = 36;
    public float anglePerLetter = 10;

    /// <summary>How far a letter drops per squared step from the middle.</summary>
    public float radius = 200;

    public float animationDuration = 0.5f;
    public float animationDelayPerLetter = 0.05f;
    public Ease ease = Ease.OutBack;

    /// <summary>The label whose look the letters copy.</summary>
    public Label? templateText;

    readonly List<SceneObject> letters = [];

    public void GenerateText()
    {
        ClearChildrenImmediate();
        if (templateText is null)
            return;

        foreach (var (index, character) in text.Index())
        {
            var letter = Label.Add(Object, $"{character}", templateText.Style, $"Char_{character}_{index}");
            (letter.FontSize, letter.Align, letter.Color) = (fontSize, templateText.Align, templateText.Color);
            var (at, step) = (letter.Object.Transform, index - (text.Length - 1) / 2);
            at.AnchoredPosition = new Vector2(step * fontSize / 2, -step * step * radius);
            at.Angles = new Vector3(0, 0, anglePerLetter * ((text.Length - 1) / 2f - index));
            at.Scale = Vector3.Zero;
            letter.ScaleTo(1, animationDuration).With(ease).After(animationDelayPerLetter * index);
            letters.Add(letter.Object);
        }
    }

    public void ClearChildrenImmediate()
    {
        letters.ForEach(static letter => letter.Destroy());
        letters.Clear();
    }

    protected override void WhenActive() => GenerateText();

    protected override void WhenInactive() => ClearChildrenImmediate();
}
