/*
 * Draws the track and the knob for both positions. Show sets the knob directly at build time and
 * lets it glide on each later Turned.
 */
namespace UiKit;

partial class CandyToggle
{
    const float KnobRise = 3;

    Picture track;
    Picture knob;

    protected override void BuildLook()
    {
        track = Object.Add<Picture>();
        knob = Kit.Picture(Object, KnobArt.Toggle);
        Heard = () => this.Sound(IsInteractable ? "button" : "button-closed");
        Turned += isOn => Show(isOn, glides: true);
        Show(IsOn, glides: false);
    }

    void Show(bool isOn, bool glides)
    {
        var look = new ToggleArt(isOn);
        // KnobX counts from the left edge, the position from the centre: 34 on a track 132 wide
        // becomes -32.
        var place = new Vector2(look.KnobX - look.Size.Width / 2, KnobRise);
        track.Art = look;
        if (glides)
            knob.GlideTo(place);
        else
            knob.Object.Transform.AnchoredPosition = place;
    }
}
