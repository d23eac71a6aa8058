/*
 * Checks the reading and writing of records as JSON in three degrees of strictness: Read and
 * ReadInto forgive much, ReadStrict takes only complete and exact text, and ReadAuthored names the
 * place of a mistake. Defaults is the text of an untouched Offer, and the first and third theories
 * state their cases as a replacement within it. The nested types supply the fields, and their
 * initial values must agree with Defaults.
 */
using Newtonsoft.Json;

namespace Engine.Tests.Storage;

public sealed class JsonTests
{
    // Single quotes stand for double ones in these tables.
    const string Defaults = "{'Id':'','Count':7,'Price':1.5,'When':'noon','Kind':2,'Steps':[1,2],'Shop':{'Name':'Corner','Open':true},'Stock':{'2':1}}";

    /// <summary>
    /// The rows fix these rules: unknown names and names in another case are ignored, null leaves a
    /// number or enum at its default but clears a string, the first of two equal names wins, and
    /// enums are read by name but written as numbers.
    /// </summary>
    [Theory]
    [InlineData("{}", "", "")]
    [InlineData("{'Unknown':[{}],'Count':null,'Price':null,'Kind':null}", "", "")]
    [InlineData("{'count':1,'COUNT':2}", "", "")]
    [InlineData("{'Count':3,'Count':4}", "'Count':7", "'Count':3")]
    [InlineData("{'Steps':[5]}", "[1,2]", "[5]")]
    [InlineData("{'Stock':{'Gold':4}}", "{'2':1}", "{'2':4}")]
    [InlineData("{'Shop':{'Open':false}}", "true", "false")]
    [InlineData("{'When':'2024-05-01T10:00:00+02:00'}", "noon", "2024-05-01T10:00:00+02:00")]
    [InlineData("{'Kind':'Silver'}", "'Kind':2", "'Kind':1")]
    [InlineData("{'Id':null /* a note */,'Price':5}", "'','Count':7,'Price':1.5", "null,'Count':7,'Price':5.0")]
    public void Reading_follows_the_games_json_rules(string given, string part, string changed)
    {
        // An empty part means that the defaults must survive, and it is tested first because
        // Replace throws on an empty search text. With part [1,2] and changed [5], the expected
        // text is Defaults with Steps as [5].
        var expected = Quoted(part == "" ? Defaults : Defaults.Replace(part, changed));
        Assert.Equal(expected, Json.Write(Json.Read<Offer>(Quoted(given))));

        var existing = new Offer();
        // The target already holds its initial values, so a given list must replace the old one:
        // Steps becomes [5], not [1,2,5]. An inner object keeps what is not given, so Shop is
        // still named Corner.
        Json.ReadInto(Quoted(given), existing);
        Assert.Equal(expected, Json.Write(existing));
    }

    /// <summary>
    /// The last two rows are valid JSON of the wrong shape and must raise the same family of errors
    /// as broken text.
    /// </summary>
    [Theory]
    [InlineData("{")]
    [InlineData("{'Count':[]}")]
    [InlineData("{'Shop':'Corner'}")]
    [InlineData("[]")]
    public void Malformed_text_is_one_kind_of_error(string given) =>
        Assert.ThrowsAny<JsonException>(() => Json.Read<Offer>(Quoted(given)));

    /// <summary>
    /// Only a changed value of the right kind passes, and a whole number will do for a float.
    /// Defaults is two levels deep, the record and the list or object in it, which is just what
    /// maxDepth allows.
    /// </summary>
    [Theory]
    [InlineData("'Count':7", "'Count':8", true)]
    [InlineData("'Price':1.5", "'Price':2", true)]
    [InlineData("'Count':7,", "", false)]
    [InlineData("'Count'", "'count'", false)]
    [InlineData("'Count':7", "'Count':7,'Count':7", false)]
    [InlineData("'Count':7", "'Count':7,'More':7", false)]
    [InlineData("'Count':7", "'Count':'7'", false)]
    [InlineData("'Count':7", "'Count':null", false)]
    [InlineData("'Open':true", "'Open':true,'More':7", false)]
    [InlineData("[1,2]", "[1,'2']", false)]
    [InlineData("}}", "}}{}", false)]
    [InlineData("[1,2]", "[[[1,2]]]", false)]
    public void A_strict_read_takes_only_what_the_game_writes(string part, string changed, bool accepted)
    {
        var text = Quoted(Defaults.Replace(part, changed));
        if (accepted)
            Assert.NotNull(Json.ReadStrict<Offer>(text, maxDepth: 2));
        else
            Assert.ThrowsAny<JsonException>(() => Json.ReadStrict<Offer>(text, maxDepth: 2));
    }

    /// <summary>
    /// A null place marks text that must be accepted, comments included. An empty place is
    /// contained in every message, so those rows check the error type alone.
    /// </summary>
    [Theory]
    [InlineData("{ 'Offer': { 'Count': 3 /* a note */, 'Stock': { 'Gold': 4 } } }", null)]
    [InlineData("{ 'Offer': { 'Count': 3, 'Count': 3 } }", "Offer.Count")]
    [InlineData("{ 'Offer': { 'Stock': { 'Gold': 4, 'Gold': 5 } } }", "Offer.Stock.Gold")]
    [InlineData("{ 'Offer': { 'Shop': { 'Nmae': 'Corner' } } }", "Offer.Shop.Nmae")]
    [InlineData("{ 'Offer': { 'Memory': 2 } }", "Offer.Memory")]
    [InlineData("{ 'Offer': { 'Id': null } }", "Offer.Id")]
    [InlineData("{ 'Notes': ['a', null] }", "Notes[1]")]
    [InlineData("{} {}", "")]
    [InlineData("", "")]
    [InlineData("[]", "")]
    public void A_mistake_in_a_hand_edited_file_is_named(string text, string? place)
    {
        if (place is null)
            Assert.Equal((3, 4), (Json.ReadAuthored<Page>(Quoted(text)).Offer.Count, Json.ReadAuthored<Page>(Quoted(text)).Offer.Stock[Metal.Gold]));
        else
            Assert.Contains(place, Assert.ThrowsAny<JsonException>(() => Json.ReadAuthored<Page>(Quoted(text))).Message);
    }

    [Theory]
    [InlineData(typeof(Metal[]))]
    [InlineData(typeof(HashSet<Metal>))]
    [InlineData(typeof(IReadOnlyList<Metal>))]
    [InlineData(typeof(Dictionary<string, (int, int)?>))]
    [InlineData(typeof(List<Crate<KeyValuePair<int, int>>>))]
    public void A_field_that_native_code_cannot_keep_is_refused_even_while_it_is_empty(Type field)
    {
        // The empty object never mentions Content, and a new Crate holds only its default, so the
        // refusal has to come from the declared field type and not from data.
        var record = typeof(Crate<>).MakeGenericType(field);

        Assert.Contains(".Content", Assert.Throws<NotSupportedException>(() => Json.Read("{}", record)).Message);
        Assert.Throws<NotSupportedException>(() => Json.Write(Activator.CreateInstance(record)));
    }

    static string Quoted(string text) => text.Replace('\'', '"');

    enum Metal { Copper, Silver, Gold }

    class Item
    {
        public string? Id = "";
        /// <summary>
        /// Neither this field nor the property below appears in Defaults, so writing either one
        /// would fail the comparisons.
        /// </summary>
        [NonSerialized] public int Memory = 1;

        public int Derived => 5;
    }

    /// <summary>
    /// Defaults lists the inherited Id before the fields declared here, so their order matters as
    /// well as their values. Gold has the number 2, which explains both the Kind of 2 and the Stock
    /// key '2'.
    /// </summary>
    sealed class Offer : Item
    {
        public int Count = 7;
        public float Price = 1.5f;
        public string When = "noon";
        public Metal Kind = Metal.Gold;
        public List<int> Steps = [1, 2];
        public Shop Shop = new() { Name = "Corner" };
        public Dictionary<Metal, int> Stock = new() { [Metal.Gold] = 1 };
    }

    sealed class Page
    {
        public Offer Offer = new();
        public List<string> Notes = [];
    }

    sealed class Crate<T>
    {
        public T? Content = default;
    }

    sealed class Shop
    {
        public string Name = "";
        public bool Open = true;
    }
}
