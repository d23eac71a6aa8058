using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>Base of the season pass's pages, which lie in the dragon's treasury.</summary>
public abstract class SeasonPassPage : QueuedPanel
{
    protected const float Middle = 540;

    /// <summary>In steps of the curve's own height.</summary>
    const float TitleArch = 1.9f;

    static readonly SKColor titleInk = SKColor.Parse("#7A2E1C");

    readonly List<(Label Line, Func<Phrase> Text)> lettering = [];

    public override bool IsFullScreen => true;

    protected override void OnOpened()
    {
        foreach (var (line, text) in lettering)
            line.Text = text();

        base.OnOpened();
    }

    /// <summary>Fades the page in, and puts the treasury behind it.</summary>
    protected void AddTreasury(TreasuryView view)
    {
        popUpCanvasGroup = Kit.Fade(this);
        Kit.Surround(Object, TreasuryColors.Violet.Dark(0.4f));
        SeasonPassVisualBinder.Add(Object, theme => new TreasuryArt(view, theme)).At(0, 0).CatchesTouches = true;
    }

    /// <summary>Golden letters on an arch, in a white rim.</summary>
    /// <param name="text">Asked whenever the page opens, as the season may have changed.</param>
    protected SceneObject AddLettering(Func<Phrase> text, float y = 178, float size = 132)
    {
        var title = Object.AddChild("Title").CentredAt(Middle, y);
        AddArched(title, text, TreasuryColors.Golden(size, SKColors.White) with { OutlineWidth = 0.15f * size, Depth = 0.09f * size });
        AddArched(title, text, TreasuryColors.Golden(size, titleInk) with { Depth = 0.09f * size });
        return title;
    }

    /// <param name="x">The middle of the head.</param>
    protected static Picture AddDragon(SceneObject parent, float x, float y, float scale, DragonPose pose)
    {
        var dragon = SeasonPassVisualBinder.Add(parent, theme => new DragonArt(scale, pose, theme)).CentredAt(x, y);
        dragon.ScaleTo(new Vector3(0.985f, 1.015f, 1), 1.1f).With(Ease.InOutSine).Forever(toAndFro: true);
        return dragon;
    }

    protected void AddSparks(params (float X, float Y, float Radius)[] sparks)
    {
        foreach (var (x, y, radius) in sparks)
            Kit.Picture(Object, new SparkArt(radius)).CentredAt(x, y);
    }

    void AddArched(SceneObject title, Func<Phrase> text, TextStyle style)
    {
        var line = Kit.Title(title, text(), style.Size).At(0, 0, 960);
        lettering.Add((line, text));
        (line.Case, line.SmallestSize, line.Style) = (LetterCase.Upper, 0.5f * style.Size, style);
        line.Object.Add<CurveBehavior>(static curve => curve.VertexCurve = static place => 4 * place * (1 - place)).SetModifier("a", TitleArch);
    }
}
