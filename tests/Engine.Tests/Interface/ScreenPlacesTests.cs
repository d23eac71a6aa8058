/*
 * Checks the conversion between screen positions, canvases and the world. Both tests build a
 * scene, find its objects by name and compare places on a screen of 1080 × 1920, whose middle is
 * (540, 960) and whose y grows upwards. The first converts points there and back, the second moves
 * an object between parents.
 */
namespace Engine.Tests.Interface;

public sealed class ScreenPlacesTests
{
    [Fact]
    public void Positions_convert_between_canvases_and_the_world()
    {
        using var game = Stage.Play(scene =>
        {
            scene.Add<Camera>();
            var card = Canvas.Add("page").Object.AddChild("card");
            card.Transform.Size = new Vector2(200, 100);
            card.Transform.AnchoredPosition = new Vector2(-100, 300);
            card.Transform.Scale = new Vector3(2);
            card.Transform.Angles = new Vector3(0, 0, 90);
            Canvas.Add("above", order: 3).Object.AddChild("flying").Transform.Scale = new Vector3(0.5f);
            Canvas.AddInWorld("at a slot", null, new Vector3(1, 0, 2)).Object.Name = "price";
        });
        var card = Scenes.FindObject("card")!;
        var corner = card.OnScreen(card.Transform.Corner);
        // The card's middle is at (440, 1260). Its lower left corner, (-100, -50), becomes (-200,
        // -100) when doubled and (100, -200) after the quarter turn, which leads to (540, 1060).
        Assert.Equal(new Vector2(540, 1060), corner, Near);

        var area = card.ScreenArea();
        // Doubled and turned, the card is 200 wide and 400 high. Top holds the smaller y, although
        // y grows upwards.
        Assert.Equal(new Vector4(340, 1060, 540, 1460), new Vector4(area.Left, area.Top, area.Right, area.Bottom), (one, other) => Vector4.Distance(one, other) < 0.01f);

        // Each object converts the same point to its own space and back, through a scaled canvas,
        // one in the world and a turned parent.
        foreach (var other in new[] { "flying", "price", "card" }.Select(name => Scenes.FindObject(name)!))
            Assert.Equal(corner, other.OnScreen(other.FromScreen(corner)), Near);
    }

    [Fact]
    public void Reparenting_between_world_and_canvas_keeps_the_screen_position()
    {
        using var game = Stage.Play(scene =>
        {
            scene.Add<Camera>();
            scene.AddObject("coin").Transform.Position = Camera.Ground(300, 500);
            Canvas.Add("page");
        });
        var coin = Scenes.FindObject("coin")!;
        var page = Scenes.FindObject("page")!;

        coin.SetParent(page);
        // Camera.Ground counts y from the top and OnScreen from the bottom, hence 1920 - 500 =
        // 1420.
        Assert.Equal(new Vector2(300, 1420), coin.OnScreen(), Near);
        coin.SetParent(null);
        Assert.Equal(Camera.Ground(300, 500), coin.Transform.Position, (one, other) => Vector3.Distance(one, other) < 0.001f);
        coin.SetParent(page, keepPlace: false);
        // Without keeping the place, the coin keeps its local position, which now counts from the
        // page's middle at x = 540.
        Assert.Equal(coin.Transform.Position.X, 540 + Camera.Ground(300, 500).X, 0.001f);
    }

    static bool Near(Vector2 one, Vector2 other) => Vector2.Distance(one, other) < 0.01f;
}
