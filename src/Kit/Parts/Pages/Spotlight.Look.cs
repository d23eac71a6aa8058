/*
 * Builds the spotlight's group, opening and four touch-catching walls. Open places the opening and
 * walls by their lower left corners, which is why AddArea anchors and pivots them there.
 */
namespace UiKit;

partial class Spotlight
{
    /// <summary>Block input around the opening.</summary>
    SceneObject[] walls;

    Group group;

    /// <summary>The highlighted area.</summary>
    public SceneObject Opening { get; private set; }

    protected override void BuildLook()
    {
        // The visual must not take taps itself, or the lit control would get none.
        CatchesTouches = false;
        group = Object.Add<Group>();
        Opening = AddArea("Opening");
        walls = [AddWall(), AddWall(), AddWall(), AddWall()];
    }

    SceneObject AddWall()
    {
        var wall = AddArea("Wall");
        wall.Add<TouchArea>();
        return wall;
    }

    SceneObject AddArea(string name)
    {
        var area = Object.AddChild(name);
        area.Transform.SetAnchor(0, 0);
        area.Transform.Pivot = Vector2.Zero;
        return area;
    }
}
