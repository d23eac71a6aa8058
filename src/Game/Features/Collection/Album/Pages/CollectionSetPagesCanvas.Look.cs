/*
 * Builds the frame round the carousel and looks after its pages. OnShown calls SizeCarousel first,
 * so that there is a holder for each index. FillPage then calls ShowPage, which reuses the
 * holder's page or adds one, and PageAt finds it again for the rest of the class.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

partial class CollectionSetPagesCanvas
{
    const float NavigationY = 1842;

    CandyButton previousButton;
    CandyButton nextButton;
    Label counter;

    public InfiniteSwipeCarousel Carousel { get; private set; }

    protected override void BuildLook()
    {
        AddBackdrop();
        Kit.Surround(popUpBackground, Palette.Velvet);
        Carousel = popUpBackground.AddLayer("Pages").Add<InfiniteSwipeCarousel>();
        Carousel.PageChanged += OnPageChanged;
        Kit.CloseButton(popUpBackground, 92).At(964, 24).Clicked = OnClickCloseButton;
        previousButton = Kit.IconButton(popUpBackground, Glyph.Back, side: 100).CentredAt(340, NavigationY);
        nextButton = Kit.IconButton(popUpBackground, Glyph.Next, side: 100).CentredAt(740, NavigationY);
        counter = Kit.Number(Kit.Chip(popUpBackground, Palette.Pill.Dark(0.3f), 240, 72).CentredAt(540, NavigationY), size: 46);
    }

    /// <summary>The carousel's children are empty holders; each gets its page when that first comes near the view.</summary>
    void SizeCarousel(int pageCount)
    {
        // With an unchanged count the pages built earlier stay and are filled again. Another count
        // moves the coins' page, which comes last, so everything is rebuilt.
        if (Carousel.PageCount == pageCount)
            return;

        Carousel.Object.DestroyChildren();
        for (var i = 0; i < pageCount; i++)
            Carousel.Object.AddChild("Holder").Transform.Size = Screen.Size;

        // Comes after the loop, so the holders exist when the carousel is set up with its buttons
        // and counter.
        Carousel.Initialize(previousButton, nextButton, counter);
    }

    /// <summary>
    /// Null while the holder is still empty; the index must be below the page count.
    /// </summary>
    AlbumPage? PageAt(int index) => Carousel.Object.Children[index].GetInChildren<AlbumPage>();

    T ShowPage<T>(int index) where T : AlbumPage, new()
    {
        // A missing page, or one of another type, makes the cast give null, and a new page is
        // added.
        var page = PageAt(index) as T ?? Carousel.Object.Children[index].AddLayer("Page").Add<T>();
        page.Object.SetActive(true);
        return page;
    }
}
