namespace Quenmarsh.Vellacor.Endless;

partial class GamePlayUIController
{
    Group page;
    Label title;
    ResourcePill hearts;
    ResourcePill coins;

    public DealButton DealButton { get; private set; }

    public MergeButton MergeButton { get; private set; }

    protected override void BuildLook()
    {
        page = Object.Add<Group>();
        hearts = Kit.Resource(Object, Icon.Heart, width: 190).At(24, 29);
        title = Kit.Heading(Object, size: 58).At(540, 62);
        title.Case = LetterCase.Upper;
        coins = Kit.Resource(Object, Icon.Coin).At(758, 29);
        AddTargets();
        DealButton = AddButton<DealButton>(24);
        MergeButton = AddButton<MergeButton>(550);
    }

    void AddTargets()
    {
        var targets = Object.AddChild("Targets");
        targets.Transform.Fill();
        targets.Add<TargetBar>();
    }

    T AddButton<T>(float left) where T : Component, new()
    {
        var at = Object.AddChild(typeof(T).Name);
        at.Transform.PlaceAt(left, 1552, 506, 132);
        return at.Add<T>();
    }
}
