using System.Globalization;
using System.Text.RegularExpressions;
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Reads rewards and prices off the screen as a player does: a number, and the icon next to it.</summary>
static partial class ShownAmounts
{
    /// <summary>How many parents up an amount's icon may be.</summary>
    const int IconDepth = 2;

    /// <summary>How many parents up the card may be that says what a button gives.</summary>
    const int CardDepth = 5;

    public static List<ItemReward> Within(SceneObject root) =>
    [
        .. from label in root.AllInChildren<Label>(hidden: false)
           let amount = Parse(label.Text)
           where amount > 0
           let item = ItemNextTo(label, root)
           where item != ItemName.none
           select new ItemReward(item, amount),
    ];

    /// <summary>The amounts on the smallest card around a button, apart from those on the button itself.</summary>
    public static List<ItemReward> Around(SceneObject button)
    {
        var own = Within(button);
        var card = button.Parent;
        for (var depth = 0; depth < CardDepth && card is not null; depth++, card = card.Parent)
        {
            if (Within(card) is var amounts && amounts.Count > own.Count)
                return amounts;
        }

        return own;
    }

    public static int PacksWithin(SceneObject root) => root.AllInChildren<Picture>(hidden: false).Count(static picture => picture.Art is PackArt);

    public static IEnumerable<int> PricesOnLid(SceneObject slot) =>
        slot.AllInChildren<WorldPicture>(hidden: false).Select(static picture => picture.Art).OfType<LidButtonArt>().Select(static art => Parse(art.Text));

    /// <summary>"+30", "2,000" and "x3" as they stand, the first number of "150 / 3,000", "1h 30m" in seconds; 0 for any other text.</summary>
    public static int Parse(string text)
    {
        if (Count().Match(text) is { Success: true } count)
            return NumberOf(count.Groups[1]);

        var time = Duration().Match(text);
        return 3600 * NumberOf(time.Groups[1]) + 60 * NumberOf(time.Groups[2]);
    }

    static int NumberOf(System.Text.RegularExpressions.Group digits) =>
        digits.Success ? int.Parse(digits.Value, NumberStyles.AllowThousands, CultureInfo.InvariantCulture) : 0;

    static ItemName ItemNextTo(Label label, SceneObject root)
    {
        var place = label.MiddleOnScreen();
        var around = label.Object;
        for (var depth = 0; depth < IconDepth && around != root; depth++)
        {
            around = around.Parent!;
            var icons = around.AllInChildren<Picture>(hidden: false).FindAll(static picture => picture.Art is IconArt || ItemOf(picture.Art) is not null);
            if (icons.MinBy(icon => Vector2.Distance(icon.MiddleOnScreen(), place)) is { } nearest)
                return ItemOf(nearest.Art) ?? ItemName.none;
        }

        return ItemName.none;
    }

    static ItemName? ItemOf(Art? art) => art switch
    {
        IconArt { Name: "coin" } or CoinPileArt or ChestArt { Tier: ChestTier.Gold, Open: true } => ItemName.money,
        IconArt { Name: "heart" } => ItemName.heart,
        IconArt { Name: "hammer" } => ItemName.hammer,
        IconArt { Name: "wand" } => ItemName.free_move,
        IconArt { Name: "hourglass" } => ItemName.rent,
        GlyphArt { Glyph: Glyph.Shuffle } => ItemName.shuffle,
        GlyphArt { Glyph: Glyph.Undo } => ItemName.undo,
        GlyphArt { Glyph: Glyph.Reverse } => ItemName.reverse,
        EndlessHeartArt => ItemName.heart_with_second,
        PackArt => ItemName.none,
        _ => null,
    };

    [GeneratedRegex(@"^[+x×]?(\d[\d,]{0,8})(?: / [\d,]+)?$")]
    private static partial Regex Count();

    [GeneratedRegex(@"^\+?(?:(\d+) ?h)? ?(?:(\d+) ?m(?:in)?)?$", RegexOptions.IgnoreCase)]
    private static partial Regex Duration();
}
