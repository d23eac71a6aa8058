/*
 * Shows one card of a set and reports taps on it. Add creates the object at its final size, and
 * Setup then fills it with a card and may be called again for another one, since it sets each
 * switch in both directions. The visual parts that Setup changes come from BuildLook, so that has
 * to run first.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>One card, owned or missing, at any size.</summary>
public sealed partial class CollectionCardItem : Component
{
    const float OwnedShine = 0.5f;
    const float MissingShine = 0.25f;

    public CollectionSetData? CurrentSetData { get; private set; }

    public CollectionCardInfo? CurrentCardInfo { get; private set; }

    /// <summary>
    /// The badge's visibility is itself the state, so hiding the badge also ends IsNew and its
    /// rocking.
    /// </summary>
    public bool IsNew => newBadge.Object.ActiveSelf;

    /// <summary>Adds a card of three by four, centred in its parent.</summary>
    public static CollectionCardItem Add(SceneObject parent, float width)
    {
        var card = parent.AddChild("Card");
        // The size must be set before the component is added, because BuildLook takes its measures
        // from the width. A width of 150 gives a height of 200.
        card.Transform.Size = new Vector2(width, width * CardShapedArt.GridHeight / CardShapedArt.GridWidth);
        return card.Add<CollectionCardItem>();
    }

    /// <param name="onClick">Without it, taps pass through the card.</param>
    public void Setup(CollectionSetData set, CollectionCardInfo card, bool isUnlocked, bool isNew, Action<CollectionCardItem>? onClick = null)
    {
        (CurrentSetData, CurrentCardInfo) = (set, card);
        newBadge.Object.SetActive(isNew);
        nameText.Text = card.GetLocalizedCardName();
        if (isUnlocked)
            ShowOwned(new CardFaceArt(Width, set, card));
        else
            ShowMissing(new MissingCardArt(Width, card.starCount, card.isGold));

        // Touches are caught just when there is a handler, so a card without one doesn't block
        // what lies behind it.
        face.CatchesTouches = onClick is not null;
        button.Clicked = onClick is null ? null : () => onClick(this);
        shineWindow.SetActive(card.isGold);
        // A missing gold card shines as well, at half the strength of an owned one.
        shine.Color = SKColors.White.Fade(isUnlocked ? OwnedShine : MissingShine);
    }
}
