using SkiaSharp;

namespace Scripts.Utility;

/// <summary>A picture over an element, whose strength a <see cref="UIEffectTweener"/> animates.</summary>
public sealed class UIEffect : Component
{
    Picture picture = null!;
    float peak = 1;

    /// <summary>From 0, invisible, to 1, the preset's full strength.</summary>
    public float Strength
    {
        set => picture.Color = SKColors.White.WithAlpha((byte)(byte.MaxValue * Math.Clamp(peak * value, 0, 1)));
    }

    /// <summary>Adds an effect that covers its parent.</summary>
    public static UIEffect Add(SceneObject parent)
    {
        var root = parent.AddChild("Effect");
        root.Transform.Fill();
        return root.Add<UIEffect>();
    }

    /// <param name="preset">Null draws the art in its own colours.</param>
    public void LoadPreset(Art? art, UIEffectPreset? preset = null)
    {
        picture.Art = art;
        picture.Silhouette = preset?.color is { } color ? SKColor.Parse(color) : null;
        peak = preset?.strength ?? 1;
        Strength = 0;
    }

    protected override void BuildLook() => picture = Object.Add<Picture>(picture => picture.CatchesTouches = false);
}

/// <summary>The colour and the highest opacity of an effect.</summary>
public sealed class UIEffectPreset
{
    /// <summary>Null keeps the art's own colours.</summary>
    public string? color;

    public float strength = 1;
}
