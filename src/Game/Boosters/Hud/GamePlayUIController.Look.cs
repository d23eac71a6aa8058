/*
 * Builds the counters, the title and the parts around the board. BuildLook sets the properties for
 * the progress bar and the two buttons, so they are null until it has run.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class GamePlayUIController
{
    Group page;
    Label title;
    ResourcePill hearts;
    ResourcePill coins;

    public CheckPointBarUIController CheckPointBarUIController { get; private set; }

    public DealButton DealButton { get; private set; }

    public MergeButton MergeButton { get; private set; }

    protected override void BuildLook()
    {
        page = Object.Add<Group>();
        hearts = Kit.Resource(Object, Icon.Heart, width: 190).At(24, 29);
        title = Kit.Heading(Object, size: 58).At(540, 62);
        title.Case = LetterCase.Upper;
        coins = Kit.Resource(Object, Icon.Coin).At(758, 29);
        CheckPointBarUIController = AddPart<CheckPointBarUIController>(340, 98, 400, 30);
        // Covers the whole screen, so the positions inside it are screen positions.
        AddPart<TargetBar>(0, 0, Screen.Width, Screen.Height);
        DealButton = AddPart<DealButton>(24, 1552, 506, 132);
        MergeButton = AddPart<MergeButton>(550, 1552, 506, 132);
    }

    /// <summary>
    /// Gives the part an object of its own, named after its type and already placed when the
    /// component is added.
    /// </summary>
    T AddPart<T>(float x, float y, float width, float height) where T : Component, new()
    {
        var at = Object.AddChild(typeof(T).Name);
        at.Transform.PlaceAt(x, y, width, height);
        return at.Add<T>();
    }
}
