using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The bar of the milestone being filled: points over what it needs.</summary>
public sealed class MergeComboProgressBar : Component
{
    float width;
    float height;
    ProgressBar bar = null!;
    Label text = null!;

    public static MergeComboProgressBar Add(SceneObject parent, float width, float height)
    {
        var holder = parent.AddChild("Progress");
        holder.Transform.Size = new Vector2(width, height);
        return holder.Add<MergeComboProgressBar>(progress => (progress.width, progress.height) = (width, height));
    }

    public void Show(float points, int needed)
    {
        bar.Share = points / needed;
        text.Text = $"{points:0}/{needed}";
    }

    protected override void BuildLook()
    {
        Kit.Picture(Object, new PillArt(height, ComboColors.Night)).At(0, 0, width, height);
        bar = Kit.BackdropBar(Object, width, ComboColors.Amber, height).At(0, 0);
        text = Kit.Number(Object, size: 0.7f * height, on: ComboColors.Night).At(width / 2, 0.48f * height, width - 120);
    }
}
