/*
 * Draws a title as two text layers with the same words and arch: a white rim below, and the
 * coloured letters with a thin dark outline above. Add hands over the size and arch while the
 * component is being added, because BuildLook derives each layer from them. Show then fills the
 * layers that BuildLook has made.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gold or silver lettering on an arch, in a white rim.</summary>
public sealed class ComboTitle : Component
{
    const float RimShare = 0.2f;
    const float InkShare = 0.11f;

    TitleText rim = null!;
    TitleText face = null!;

    public static ComboTitle Add(SceneObject parent, float size, float arch)
    {
        var holder = parent.AddChild("Title");
        holder.Transform.Size = new Vector2(Screen.Width - 120, 1.4f * size);
        return holder.Add<ComboTitle>(title => (title.Size, title.Arch) = (size, arch));
    }

    public float Size { get; private set; }

    public float Arch { get; private set; }

    /// <param name="isFestive">Otherwise the letters are silver.</param>
    public void Show(Phrase text, bool isFestive = true)
    {
        // Both layers need the same text, or the rim would no longer follow the letters.
        rim.Label.Text = face.Label.Text = text;
        var (upper, lower) = isFestive ? ("#FFFBD8", "#FFB81F") : ("#FFFFFF", "#A9C4EC");
        face.Label.Style = face.Label.Style with { Color = SKColor.Parse(upper), LowerColor = SKColor.Parse(lower) };
    }

    protected override void BuildLook()
    {
        var style = new TextStyle("display", Size, SKColors.White) { Depth = 0.06f * Size };
        // Wider than the dark outline, so that white shows beyond it: 27.6 against 15.18 at size
        // 138.
        rim = AddLayer(style with { Outline = SKColors.White, OutlineWidth = RimShare * Size });
        face = AddLayer(style with { Outline = ComboColors.Night, OutlineWidth = InkShare * Size });
    }

    TitleText AddLayer(TextStyle style)
    {
        var layer = Object.AddChild("Layer");
        layer.Transform.Fill();
        var title = layer.Add<TitleText>(title => title.ArcIntensity = Arch);
        (title.Label.Style, title.Label.Case) = (style, LetterCase.Upper);
        return title;
    }
}
