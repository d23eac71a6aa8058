/*
 * Builds the button, its title and one mark per listed state, all at the same spot; Refresh then
 * leaves only the current state's mark active.
 */
namespace Quenmarsh.LiveOps;

partial class LiveOpsWidget
{
    HomeButton button;
    Label title;
    (LiveOpState State, SceneObject Mark)[] stateMarks;

    protected override void BuildLook()
    {
        button = Kit.HomeButton(this, Icon.Calendar, Palette.Purple);
        button.Clicked = OnClick;
        title = Kit.Heading(button, size: 30).At(70, -24);
        // A state without an entry here would show no mark.
        stateMarks =
        [
            (LiveOpState.Locked, AddMark(Icon.Lock)),
            (LiveOpState.Upcoming, AddMark(Icon.Hourglass)),
            (LiveOpState.Active, AddMark(Icon.Flame)),
            (LiveOpState.Finished, AddMark(Icon.ChequeredFlag)),
        ];
    }

    SceneObject AddMark(Icon icon) => Kit.Picture(button, new IconArt(icon, 52)).CentredAt(128, 16).Object;
}
