/*
 * Sets up gallery scenes of the pack opening by preparing a save and then opening packs through
 * the real screen. Show first replaces the owned cards, since the draw compares against them to
 * tell new cards from duplicates, and then hands over a payload whose first item is the shown
 * pack. Scenes that open also tap by themselves after a short delay.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The pack opening in the gallery.</summary>
public sealed class PackOpeningExhibits : IExhibits
{
    /// <summary>
    /// OnClickOpenButton ignores a tap while the pack is still entering, so the delay has to
    /// outlast that entry.
    /// </summary>
    const float BeforeOpeningSeconds = 0.4f;

    public IEnumerable<Exhibit> All =>
    [
        Show("pack-closed", opens: false, ItemName.pack_legend, ItemName.pack_green, ItemName.pack_brown),
        Show("pack-welcome", opens: false, ItemName.pack_welcome),
        Show("pack-opening", opens: true, ItemName.pack_purple),
        Show("pack-opening-legend", opens: true, ItemName.pack_legend),
        Show("pack-opening-duplicates", opens: true, ItemName.pack_green, ItemName.pack_brown),
    ];

    static Exhibit Show(string name, bool opens, params ItemName[] items) => Exhibit.InGame(name, new PreparedSave(45, "Monday 12:00"), () =>
    {
        // With the plainer cards owned, a pack holds both new cards and duplicates; the green one finds a full album.
        var cards = CollectionManager.Instance!.ActiveSeason!.AllCards.Where(card => card.starCount < 3 || items[0] == ItemName.pack_green);
        // Must precede the opening call, which draws the cards.
        CollectionSaveManager.Instance!.CurrentData.ownedCardIDs = [.. cards.Select(static card => card.id)];
        List<CollectionPackData> packs = [.. items.Select(CollectionPackData.Of)];
        CollectionUIManager.Instance!.OnPackOpeningDirectly(new CollectionPackOpeningPayload
        {
            PackData = packs[0],
            RemainingPacks = packs[1..],
            IsWelcomePack = items[0] == ItemName.pack_welcome,
        });
        if (opens && CollectionPackOpeningCanvas.Instance is { } screen)
            Tweens.Later(screen, BeforeOpeningSeconds, screen.OnClickOpenButton);
    });
}
