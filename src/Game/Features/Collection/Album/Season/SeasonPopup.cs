/*
 * Gives the season popups their shared layout and fills it from a season's data. A subclass calls
 * AddSheet from BuildLook, with its button's text and action, and ShowSeason from OnShown. That
 * order matters, because ShowSeason writes to parts that AddSheet creates.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Base of the popups that begin and end a season: its pop-up book above a sheet with a picture, a sentence and one button.</summary>
public abstract class SeasonPopup : CollectionPanel
{
    const float SheetHeight = 940;

    SeasonBook book = null!;
    SceneObject picture = null!;
    Label descriptionText = null!;

    public CandyButton Button { get; private set; } = null!;

    protected void AddSheet(Phrase buttonText, Action clicked)
    {
        var popup = AddPopup(Texts.Get("Collection_AlbumTitle"), height: SheetHeight, closes: false);
        popup.Title.Upper();
        popup.Dimming = new DimmingArt(DimmingArt.UnderRays);
        popup.Sheet.Transform.AnchoredPosition = new Vector2(0, -240);
        Kit.PrizeGlow(popup.Prize);
        // The book hangs on the popup's prize place and stays empty until ShowSeason.
        book = SeasonBook.Add(popup.Prize, 0, 120);
        picture = popup.Sheet.AddChild("Picture").CentredAt(460, 310);
        descriptionText = Kit.Sentence(popup.Sheet, size: 42).At(65, 535, 790, 170);
        // The button is kept so that a subclass can attach a refusal message to it.
        Button = AlbumKit.MainButton(popup.Sheet, buttonText, clicked).CentredAt(460, 810);
    }

    protected void ShowSeason(CollectionSeasonData season, Phrase description)
    {
        (Popup!.Title.Text, Popup.Ribbon.RibbonColor) = (season.GetLocalizedSeasonName(), season.look.Color.Light(0.12f));
        book.Show(season.look);
        descriptionText.Text = description;
        // A popup can be shown more than once, and the card fans would pile up otherwise.
        picture.DestroyChildren();
        AlbumKit.AddCardFan(picture, season, 250);
    }
}
