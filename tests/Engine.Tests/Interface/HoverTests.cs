/*
 * Moves a simulated mouse over a grey button in the middle of the page and compares the red value
 * of its centre pixel with the 100 it was painted with.
 */
using SkiaSharp;

namespace Engine.Tests;

public sealed class HoverTests : WithoutErrors
{
    [Fact]
    public void An_enabled_button_brightens_under_the_mouse()
    {
        Button button = null!;
        using var game = Stage.Play(_ => button = Picture.Add(Canvas.Add("Page"), new Block(new SKColor(100, 100, 100), 200, 200)).Object.Add<Button>());
        byte Brightness() => game.ColorAt(540, 960).Red;
        void MoveTo(Vector2 place)
        {
            game.Runtime.HandleInput(new InputEvent(InputKind.Move, place));
            game.Frame();
        }

        MoveTo(Screen.Size / 2);
        Assert.Equal(button.Object, Pointer.Hovered);
        Assert.True(Brightness() > 110);

        // The corner lies outside the button, so its own colour must return.
        MoveTo(Vector2.One);
        Assert.Equal(100, Brightness());

        // Once disabled, the button is not even reported as hovered.
        button.Interactable = false;
        MoveTo(Screen.Size / 2);
        Assert.Null(Pointer.Hovered);
    }
}
