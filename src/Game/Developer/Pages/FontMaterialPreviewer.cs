using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows a sample line per script, in the heading font and the text font, at an adjustable size and spacing.</summary>
public sealed class FontMaterialPreviewer : Component
{
    const float InitialSize = 30;

    static readonly string[] samples =
    [
        "VELLACOR - BONUS LEVEL 123! MERGE / DEAL / START & CONTINUE (99/100)",
        "БОНУСНЫЙ УРОВЕНЬ 123! СЛИЯНИЕ / СДЕЛКА - СТАРТ И ПРОДОЛЖИТЬ (99/100)",
        "ボーナスステージ 123! マージ / ディール - スタート & つづける (99/100)",
        "太空競賽！ 繼續遊戲，領取每日獎勵！ (99/100)",
        "보너스 레벨 123! 머지 / 딜 - 스타트 & 계속하기 (99/100)",
    ];

    static readonly string[] faces = ["display", "text"];

    readonly List<Label> lines = [];

    protected override void WhenCreated()
    {
        SliderBinder.Add(Object, "Font size", InitialSize, new(16, 100), size => lines.ForEach(line => line.FontSize = size));
        SliderBinder.Add(Object, "Spacing", DeveloperKit.Spacing, new(0, 80), spacing => Object.Get<VerticalLayout>()?.Spacing = spacing);
        foreach (var sample in samples)
        {
            foreach (var face in faces)
            {
                lines.Add(DeveloperKit.Paragraph(Object, sample));
                lines[^1].Style = new TextStyle(face, InitialSize, SKColors.White);
            }
        }
    }
}
