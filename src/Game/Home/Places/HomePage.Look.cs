namespace Quenmarsh.Vellacor.Endless;

partial class HomePage
{
    const float ColumnTop = 210;
    const float ColumnStep = 204;
    const float ShelfTop = 1226;
    const float ShelfStep = 180;

    readonly Dictionary<HomePlace, HomeButtonGroup> groups = [];
    SceneObject fixedPlaces;
    SceneObject overlay;

    /// <summary>The main sub-page: top bar, buttons and overlays. It slides in as a whole.</summary>
    public SceneObject Content { get; private set; }

    /// <summary>The parent of the other sub-pages; it lies over <see cref="Content"/> and below the footer.</summary>
    public SceneObject TabPages { get; private set; }

    /// <summary>The object whose children are the buttons of a column or of the shelf.</summary>
    public SceneObject GroupOf(HomePlace place) => groups[place];

    protected override void BuildLook()
    {
        Content = AddLayer(Object, "Content");
        AddLayer(Content, "Main page").AddLazy<MainPageUIController>();
        var plank = Kit.Picture(Content, new ShelfArt());
        AddGroup(HomePlace.Shelf, new Vector2(Screen.Width / 2, ShelfTop), new Vector2(ShelfStep, 0)).Plank = plank;
        AddGroup(HomePlace.Left, new Vector2(24, ColumnTop), new Vector2(0, ColumnStep));
        AddGroup(HomePlace.Right, new Vector2(916, ColumnTop), new Vector2(0, ColumnStep));
        Content.Add<MainPageIconAnimationController>();
        fixedPlaces = AddLayer(Content, "Top bar places");
        overlay = AddLayer(Content, "Overlay");
        TabPages = AddLayer(Object, "Tab pages");
    }

    static SceneObject AddLayer(SceneObject parent, string name)
    {
        var layer = parent.AddChild(name);
        layer.Transform.Fill();
        return layer;
    }

    HomeButtonGroup AddGroup(HomePlace place, Vector2 origin, Vector2 step) =>
        groups[place] = AddLayer(Content, place.ToString()).Add<HomeButtonGroup>(group => (group.Origin, group.Step) = (origin, step));

    SceneObject AddCell(HomePlace place, int order, string name) => place switch
    {
        HomePlace.Avatar => fixedPlaces.AddChild(name).At(24, 22, 96, 96),
        HomePlace.TopRight => fixedPlaces.AddChild(name).At(852, 24, 92, 92),
        HomePlace.Banner => fixedPlaces.AddChild(name).At(190, 136, 700, 96),
        HomePlace.Overlay => AddLayer(overlay, name),
        _ => groups[place].AddCell(name, order),
    };
}
