/*
 * Creates the scrolled content and ties its anchors, pivot and fitted size to the scroll
 * directions set by then.
 */
namespace Engine;

partial class ScrollView
{
    /// <summary>The scrolled object, anchored to the viewport's top or left edge.</summary>
    public SceneObject Content { get; private set; }

    protected override void BuildLook()
    {
        Object.Add<TouchArea>();
        Object.Add<Mask>();
        Content = Object.AddChild("Content");
        // Scrolling only vertically, the content spans the viewport's width and hangs from its
        // top; only horizontally, it spans the height and starts at the left.
        var at = Content.Transform;
        at.AnchorMin = new Vector2(0, ScrollsY ? 1 : 0);
        at.AnchorMax = new Vector2(ScrollsX ? 0 : 1, 1);
        at.Pivot = new Vector2(ScrollsX ? 0 : 0.5f, ScrollsY ? 1 : 0.5f);
        Content.Add<ContentFitter>(fitter => (fitter.Width, fitter.Height) = (ScrollsX, ScrollsY));
    }
}
