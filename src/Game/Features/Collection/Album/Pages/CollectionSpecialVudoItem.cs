/*
 * Shows a coin whose parts are all sized from its diameter, so the same item serves the small
 * coins of the album's page and the large one of the close-up. Add creates it, and Setup may then
 * be called again whenever the set's state changes.
 */
namespace Quenmarsh.Collection;

/// <summary>One special coin with its name, or the socket that waits for it.</summary>
public sealed class CollectionSpecialVudoItem : Component
{
    Picture artwork = null!;
    Label nameText = null!;
    CountBadge newBadge = null!;
    Button button = null!;

    public CollectionSetData? CurrentSetData { get; private set; }

    public bool IsNew => newBadge.Object.ActiveSelf;

    /// <summary>
    /// BuildLook measures its parts by this width, which is why Add sets the size before it adds
    /// the component.
    /// </summary>
    float Diameter => Object.Transform.Width;

    public static CollectionSpecialVudoItem Add(SceneObject parent, float diameter)
    {
        var coin = parent.AddChild("Coin");
        coin.Transform.Size = new Vector2(diameter);
        return coin.Add<CollectionSpecialVudoItem>();
    }

    public void Setup(CollectionSetData set, bool isUnlocked, bool isNew, Action<CollectionSpecialVudoItem>? onClick = null)
    {
        CurrentSetData = set;
        nameText.Text = set.specialVudo.GetLocalizedSpecialVudoName();
        newBadge.Object.SetActive(isNew);
        artwork.Art = set.specialVudo.Artwork(Diameter, isUnlocked);
        // Without a handler, as in the close-up, the picture doesn't catch touches.
        artwork.CatchesTouches = onClick is not null;
        // Assigned rather than added, so repeated calls of Setup don't pile up handlers.
        button.Clicked = onClick is null ? null : () => onClick(this);
    }

    protected override void BuildLook()
    {
        button = Object.Add<Button>();
        artwork = Kit.Picture(this, new StarArt(Diameter));
        // For a diameter of 156 the name is about 281 wide, which fits the page's column step of
        // 310.
        nameText = Kit.Number(this, size: 0.2f * Diameter, on: Palette.DeepVelvet).At(Diameter / 2, 1.16f * Diameter, 1.8f * Diameter);
        newBadge = Kit.Badge(this, Texts.Get("Collection_New"), Palette.Green, 0.28f * Diameter).CentredAt(0.95f * Diameter, 0.12f * Diameter);
    }
}
