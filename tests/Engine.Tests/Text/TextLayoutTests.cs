/*
 * Checks the way from a string to placed letters: line breaks, fonts, right-to-left order, tags,
 * shrinking and capitals. Several tests lay a string out with TextLayout.Of in one shared style
 * and compare the lines, characters or letters that come back, while others ask ShapedText,
 * LetterCase or GameFont directly. The line tests measure their room from sample words with
 * TextPainter.Width, so their rows state what fits and need no pixel widths.
 */
using SkiaSharp;

namespace Engine.Tests.Text;

public sealed class TextLayoutTests
{
    /// <summary>
    /// Its size of 40 is the upper end of the range in Fits_its_box, so a change here must be made
    /// there too.
    /// </summary>
    static readonly TextStyle sentence = new("text", 40, SKColors.Black);

    /// <summary>Each row: a text, the words that just fill a line, and the lines that come of it.</summary>
    [Theory]
    [InlineData("Sort all the coins", "Sort all the", "Sort all the|coins")]
    [InlineData("Sort\nall the coins", "Sort all the coins", "Sort|all the coins")]
    [InlineData("Sort   all", "Sort a", "Sort|all")]
    [InlineData("a well-known coin", "a well-know", "a well-|known coin")]
    [InlineData("5-10 coins", "5-10 co", "5-10|coins")]
    [InlineData("abcdefgh", "abc", "abc|def|gh")]
    [InlineData("C'est fini !", "C'est fini", "C'est|fini !")]
    [InlineData("ten <nobr>5 min</nobr>", "ten 5 m", "ten|5 min")]
    [InlineData("数字を集めよう。十枚", "数字を集めよう", "数字を|集めよう。十枚")]
    [InlineData("ありがとうございます。", "ありがとうございます", "ありがとうございま|す。")]
    [InlineData("これは「金貨」です", "これは「", "これは|「金貨」|です")]
    [InlineData("동전을 정리하세요", "동전을 정리하세", "동전을|정리하세요")]
    [InlineData("再贏 12 關", "再贏 12 ", "再贏|12 關")]
    [InlineData("完成第 3 關", "完成第 3", "完成|第 3 關")]
    [InlineData("過關、參加活動，獲得卡包。", "過關、參加活動，獲得", "過關、參加活動，|獲得卡包。")]
    [InlineData("好，打開所有的寶箱", "好，打開所有", "好，打開所有|的寶箱")]
    public void Breaks_lines(string text, string widest, string lines)
    {
        // The room is exactly as wide as the sample words. "Sort   all" gets room for "Sort a", so
        // "all" moves down whole, while "abcdefgh" has no place to break and is split after each
        // three letters that fit.
        var layout = TextLayout.Of(text, sentence, new TextBounds(TextPainter.Width(widest, sentence)));

        // Start and End index the characters without tags. A space or newline at a break belongs
        // to neither line: "Sort all the coins" gives "Sort all the" and "coins".
        Assert.Equal(lines, string.Join('|', layout.Lines.Select(line => layout.Characters[line.Start..line.End])));
    }

    /// <summary>
    /// Filling each line in turn would leave "two" alone under "Connect to the internet to play
    /// level". Centred text breaks earlier, after "internet", so that the lines come closer in
    /// length. A newline in the text still ends its line.
    /// </summary>
    [Theory]
    [InlineData("Connect to the internet to play level two", "Connect to the internet to play level", "Connect to the internet|to play level two")]
    [InlineData("A longer first line\nand a short", "A longer first line", "A longer first line|and a short")]
    [InlineData("過關、參加活動，獲得卡包。", "過關、參加活動，獲得", "過關、參加活動，|獲得卡包。")]
    [InlineData("Congratulations to you", "Congratulations to", "Congratulations|to you")]
    public void Centred_text_evens_out_its_lines(string text, string widest, string lines)
    {
        var layout = TextLayout.Of(text, sentence, new TextBounds(TextPainter.Width(widest, sentence)) { Align = TextAlign.Centre });

        Assert.Equal(lines, string.Join('|', layout.Lines.Select(line => layout.Characters[line.Start..line.End])));
    }

    /// <summary>
    /// A font is chosen for more than the one character that needs it: "ż" moves all of "Sortuj
    /// żetony" to Rubik-Black. For the same two characters "金貨" the language decides between the
    /// Japanese and the Traditional Chinese font. The last row needs four runs, as the space before
    /// the cat returns to Nunito-Black.
    /// </summary>
    [Theory]
    [InlineData("display", "Level 12", "en", "LilitaOne")]
    [InlineData("display", "Niveau 12 à 50\u00A0%", "fr", "LilitaOne")]
    [InlineData("display", "Sortuj żetony", "pl", "Rubik-Black")]
    [InlineData("display", "Уровень", "ru", "Rubik-Black")]
    [InlineData("text", "Cấp độ", "vi", "Nunito-ExtraBold")]
    [InlineData("text", "A <b>b</b>", "en", "Nunito-ExtraBold Nunito-Black")]
    [InlineData("display", "コイン 12", "en", "NotoSansJP-Black")]
    [InlineData("text", "金貨", "ja", "NotoSansJP-Bold")]
    [InlineData("text", "金貨", "zh-Hant", "NotoSansTC-Bold")]
    [InlineData("text", "金币", "zh", "NotoSansSC-Bold")]
    [InlineData("name", "동전", "en", "NotoSansKR-Black")]
    [InlineData("name", "أحمد", "en", "NotoSansArabic-Black")]
    [InlineData("name", "สมชาย", "en", "NotoSansThai-Black")]
    [InlineData("name", "अमित", "en", "NotoSansDevanagari-Black")]
    [InlineData("name", "Łukasz 東京 🐱", "en", "Nunito-Black NotoSansTC-Black Nunito-Black NotoEmoji-Bold")]
    public void Finds_fonts_that_have_every_character(string face, string text, string language, string fonts)
    {
        var shaped = new ShapedText(MarkedText.Read(text), face, language);

        // A bold run keeps its regular font and names the heavier one through Font.Bold, so the
        // look has to be asked first.
        Assert.Equal(fonts, string.Join(' ', shaped.Runs.Select(run => run.Look.IsBold ? run.Font.Bold.Name : run.Font.Name)));
        // Glyph 0 is what a font gives for a character that it lacks.
        Assert.All(shaped.Runs, run => Assert.DoesNotContain(shaped.Glyphs(run).ToArray(), glyph => glyph.Id == 0));
    }

    /// <summary>The second text is the visual order from left to right; its brackets are drawn mirrored.</summary>
    [Theory]
    [InlineData("אבג 12", "12 גבא")]
    [InlineData("אבג 1,250.5", "1,250.5 גבא")]
    [InlineData("Lea אבג 12", "Lea 12 גבא")]
    [InlineData("Lea אבג!", "Lea גבא!")]
    [InlineData("Lea (אבג) 12", "Lea (גבא) 12")]
    [InlineData("אבג Lea Fox דה", "הד Lea Fox גבא")]
    [InlineData("אבג (Lea)", ")Lea( גבא")]
    public void Orders_right_to_left_names(string name, string shown)
    {
        // Names are laid out with tags off, so that whatever a player types is taken as it stands.
        var layout = TextLayout.Of(name, sentence, tags: false);

        var byPlace = layout.Letters.Where(letter => letter.IsVisible).OrderBy(letter => letter.Bounds.MidX);
        // Letters sorted by their middle lead back to the name through their index. This yields
        // the stored bracket and not its mirrored shape, hence ")Lea(" in the last row. Spaces are
        // not visible letters, so they are taken out of the expected text as well.
        Assert.Equal(shown.Replace(" ", ""), string.Concat(byPlace.Select(letter => name[letter.Index])));
    }

    /// <summary>
    /// Tags that are understood vanish and a br becomes a newline. The opening tag with the short
    /// colour stays as text although its closing tag is dropped, and "&lt;3" and "&lt;really&gt;"
    /// stay too.
    /// </summary>
    [Theory]
    [InlineData("<b>Reward</b>", "Reward")]
    [InlineData("<size=112%><b>Two</b></size><br>lines", "Two\nlines")]
    [InlineData("<color=#F00>no colour</color>", "<color=#F00>no colour")]
    [InlineData("I <3 coins <really>", "I <3 coins <really>")]
    public void Reads_tags(string text, string characters)
    {
        Assert.Equal(characters, TextLayout.Of(text, sentence).Characters);
        Assert.Equal(text, TextLayout.Of(text, sentence, tags: false).Characters);
    }

    /// <summary>Rows: a text, its room, and whether it shrinks, overflows or ends with dots there.</summary>
    [Theory]
    [InlineData("Play", 400, 60, false, false, false)]
    [InlineData("Play with friends", 200, 60, true, false, false)]
    [InlineData("Play with a great many friends", 120, 60, true, true, false)]
    [InlineData("Play with a great many friends", 120, 60, true, false, true)]
    public void Fits_its_box(string text, float width, float height, bool shrinks, bool overflows, bool isCut)
    {
        // Without wrapping, a long text can only shrink, down to 20. The last two rows share text
        // and box: still too wide at 20, the text overflows, or with IsCut ends in dots and then
        // no longer counts as overflowing.
        var room = new TextBounds(width, height) { SmallestSize = 20, Wraps = false, IsCut = isCut };
        var layout = TextLayout.Of(text, sentence, room);

        Assert.Equal(shrinks, layout.Size < 40);
        Assert.InRange(layout.Size, 20, 40);
        Assert.Equal(overflows, layout.Overflows);
        Assert.Equal(isCut, layout.Characters.EndsWith('…'));
    }

    /// <summary>
    /// Turkish pairs i with İ and ı with I, which the first row tells apart. Letters inside tags
    /// keep their case, and an unknown language gives plain capitals instead of an exception.
    /// </summary>
    [Theory]
    [InlineData("title ıi", "tr", "TİTLE Iİ")]
    [InlineData("<color=yellow>title</color> <3", "en", "<color=yellow>TITLE</color> <3")]
    [InlineData("title", "no-such-language", "TITLE")]
    public void Changes_case(string text, string language, string upper) =>
        Assert.Equal(upper, LetterCase.Upper.Apply(text, language));

    /// <summary>
    /// Neither creating the font nor asking it for a character may throw; it just has none.
    /// </summary>
    [Fact]
    public void A_font_that_cannot_be_read_leaves_the_text_to_the_others() =>
        Assert.False(new GameFont("NoSuchFont", 1).Has(new System.Text.Rune('a')));
}
