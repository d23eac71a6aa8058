using Quenmarsh.Tooltip;
using Quenmarsh.Vellacor.Endless;
using static System.FormattableString;

namespace Quenmarsh.Collection;

/// <summary>Small building blocks that the album's screens share.</summary>
static class AlbumKit
{
    /// <summary>Makes a picture or an area a button that gives way under the finger.</summary>
    public static Button OnTap(this IPlaced target, Action clicked)
    {
        target.Object.Add<TouchArea>();
        var button = target.Object.Add<Button>().SoundsLikeButton();
        button.StateChanged = state => target.Press(state == ControlState.Pressed);
        button.Clicked = clicked;
        return button;
    }

    /// <summary>An info button that toggles a bubble; the text is asked for at each tap.</summary>
    public static CandyButton Hint(SceneObject parent, Func<Phrase> text, float side = 58)
    {
        var button = Kit.IconButton(parent, Glyph.Info, side: side);
        var tooltip = button.Object.Add<TextTooltip>();
        button.Clicked = () =>
        {
            tooltip.Text = text();
            tooltip.ToggleTooltip();
        };
        return button;
    }

    /// <summary>The grand prize's chest; a tap toggles the list of its contents.</summary>
    public static Picture GrandPrizeChest(SceneObject parent, float width)
    {
        var chest = Kit.Picture(parent, new TrunkArt(width, CollectionChestData.GrandPrize));
        var tooltip = chest.Object.Add<CollectionRewardTooltip>();
        chest.OnTap(() => tooltip.ToggleTooltip(AlbumState.Season?.ActiveGrandPrizeRewards));
        return chest;
    }

    /// <summary>The check mark and word that replace a finished progress bar.</summary>
    public static Picture CompleteChip(SceneObject parent, float width)
    {
        var chip = Kit.Chip(parent, Gilding.Bronze, width, 48);
        Kit.Picture(chip, new DoneArt(54)).CentredAt(26, 23);
        var word = Kit.Number(chip, Texts.Get("Collection_Complete"), 33).Upper().At(width / 2 + 22, 24, width - 76);
        word.Style = word.Style with { Color = Palette.Glow };
        return chip;
    }

    /// <summary>A screen's main button. It keeps its colour while it is switched off for an animation.</summary>
    public static CandyButton MainButton(SceneObject parent, Phrase text, Action clicked)
    {
        var button = Kit.Button(parent, text, width: 520, height: 140);
        (button.Clicked, button.StaysBright) = (clicked, true);
        button.Label.Upper();
        return button;
    }

    public static MultiTextManager SeasonTitle(SceneObject parent, float y, float size, float width = 760) =>
        parent.AddChild("Title").At((Screen.Width - width) / 2, y - size, width, 2 * size).Add<MultiTextManager>().WithSize(size);

    public static void Show(this MultiTextManager title, Phrase text, CollectionSeasonData? season)
    {
        title.ApplyGoldTheme(season?.look.TitleOutline ?? Palette.DeepVelvet);
        title.SetText(text);
    }

    /// <summary>Three of a season's cards, spread like a hand.</summary>
    public static void AddCardFan(SceneObject parent, CollectionSeasonData season, float cardWidth)
    {
        var sets = season.allSets;
        foreach (var (side, set) in new[] { (-1, sets[0]), (1, sets[sets.Count / 2]), (0, sets[^1]) })
        {
            var card = CollectionCardItem.Add(parent, cardWidth);
            card.Setup(set, set.Cards[^1], isUnlocked: true, isNew: false);
            card.Object.Transform.AnchoredPosition = cardWidth * new Vector2(0.98f * side, -0.12f * Math.Abs(side));
            card.Object.Transform.Angles = new Vector3(0, 0, -12 * side);
        }
    }

    public static Label Upper(this Label label)
    {
        label.Case = LetterCase.Upper;
        return label;
    }

    public static void ShowCount(this ProgressBar bar, int count, int total)
    {
        bar.Text = Invariant($"{count} / {total}");
        if (total > 0)
            bar.Share = (float)count / total;
    }

    public static void SetScale(this IPlaced target, float scale) => target.Object.Transform.Scale = new Vector3(scale);

    /// <summary>A child that fills its parent.</summary>
    public static SceneObject AddLayer(this SceneObject parent, string name)
    {
        var layer = parent.AddChild(name);
        layer.Transform.Fill();
        return layer;
    }

    public static void DestroyChildren(this SceneObject parent)
    {
        foreach (var child in parent.Children.ToList())
            child.DestroyNow();
    }

    /// <summary>Starts painting the pictures below an object on worker threads.</summary>
    public static void PaintPicturesSoon(this SceneObject parent) =>
        Screen.PaintSoon(parent.AllInChildren<Picture>(hidden: false).Select(static picture => picture.Art).OfType<Art>());

    static MultiTextManager WithSize(this MultiTextManager title, float size)
    {
        title.FontSize = size;
        return title;
    }
}
