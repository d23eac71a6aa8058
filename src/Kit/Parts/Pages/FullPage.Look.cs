/*
 * Lays out a full-screen page as a backdrop, a scrolling list below the header height, and a
 * header with the title ribbon. The list and header are added after the backdrop to lie in front
 * of it. Slide moves the page through the Shift of the group created here.
 */
namespace UiKit;

partial class FullPage
{
    const float HeadHeight = 136;
    const float Margin = 32;
    const float Spacing = 40;

    Group group;

    public ScrollView List { get; private set; }

    /// <summary>The scrolling column below the header.</summary>
    public SceneObject Content => List.Content;

    /// <summary>The header bar, which can hold resource counters.</summary>
    public SceneObject Head { get; private set; }

    public TitleRibbon Ribbon { get; private set; }

    public Label Title => Ribbon.Title;

    protected override void BuildLook()
    {
        Object.Transform.Fill();
        group = Object.Add<Group>();
        Kit.ContinueScene(Object);
        Picture.Add(Object, new BackdropArt(Screen.Width, Screen.Height), "Backdrop");
        List = Object.AddChild("List").At(0, HeadHeight, Screen.Width, Screen.Height - HeadHeight).Add<ScrollView>();
        List.Content.Add<VerticalLayout>(layout => (layout.Padding, layout.Spacing, layout.Align) = (new Edges(Margin, 60, Margin, 60), Spacing, Align.Top));

        Head = Picture.Add(Object, new PageHeadArt(), "Head").At(0, 0);
        // Centred at 76 with a height of 104, the ribbon spans 24 to 128, inside the 136 kept free
        // above the list.
        Ribbon = Kit.Ribbon(Head, "", width: 300, height: 104).CentredAt(Screen.Width / 2, 76);
    }
}
