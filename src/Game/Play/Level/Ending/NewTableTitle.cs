/*
 * Shows a short banner on a canvas of its own while the table change moves the camera. Show needs
 * the labels that BuildLook creates, then fills in the name and starts the animations, the last of
 * which destroys the object.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Announces the new table with its number and name while it slides in. It takes no input and removes itself.</summary>
public sealed class NewTableTitle : Component
{
    const float ShownSeconds = 2.6f;
    const float FadeSeconds = 0.3f;
    const float ConfettiSeconds = 1;

    TitleRibbon ribbon = null!;
    Label name = null!;
    Group group = null!;

    public static NewTableTitle Show(int tableNumber, Theme theme)
    {
        var title = Canvas.Add("New table", CanvasLayers.Tutorial).Object.Add<NewTableTitle>();
        title.name.Text = Texts.Get("Gameplay_TableNameFormat", tableNumber, Texts.Get(theme.NameKey));
        title.ribbon.Unroll();
        title.name.Object.Parent!.Pop();
        // The fade starts after 2.6 s and takes 0.3 s, so the banner outlasts the camera's 1.2 s
        // move.
        title.group.FadeTo(0, FadeSeconds).After(ShownSeconds).OnComplete(() => title.Object.Destroy());
        return title;
    }

    protected override void BuildLook()
    {
        group = Object.Add<Group>(static group => group.CatchesTouches = false);
        Kit.Glow(Object, 420, Palette.Glow.Fade(0.85f), 0.3f).CentredAt(540, 1010);
        Kit.Rays(Object, Palette.Glow, 520).CentredAt(540, 1010);
        Kit.Picture(Object, new IconArt(Icon.Crown, 220)).CentredAt(540, 872);
        var plate = Kit.Picture(Object, new PanelArt(660, 150)).CentredAt(540, 1110);
        // Coordinates are relative to the plate: 330 is half its width, and 100 lies below the
        // part that the ribbon overlaps.
        name = Kit.Sentence(plate, size: 46).At(330, 100, 600);
        name.Wraps = false;
        ribbon = Kit.Ribbon(Object, Texts.Get("Gameplay_NewTable"), Palette.Purple, width: 780, height: 140).CentredAt(540, 1016);
        Kit.Confetti(Object, ConfettiSeconds);
    }
}
