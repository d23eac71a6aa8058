using System.Reflection;
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The members of one record type that a <see cref="StrictJson"/> reads and writes, in the order of the text.</summary>
sealed class StrictRecord
{
    readonly string members;
    readonly JObject additions;
    readonly bool additionsBelongTogether;
    readonly string[] omittedDefaults;
    readonly StrictText[] texts;

    StrictRecord(Type type, string members, string additions, bool additionsBelongTogether, string[] omittedDefaults, StrictText[] texts)
    {
        (Type, this.members, this.additions) = (type, members, JObject.Parse(additions));
        (this.additionsBelongTogether, this.omittedDefaults, this.texts) = (additionsBelongTogether, omittedDefaults, texts);
    }

    public Type Type { get; }

    /// <summary>The record can't be null, neither as a member nor in a list.</summary>
    public bool IsRequired { get; private init; }

    /// <param name="members">The names of fields, public or not, with white space between.</param>
    /// <param name="additions">
    /// Members that came after the first release, as a JSON object. A text without them is read with these values, and is rewritten
    /// without them.
    /// </param>
    /// <param name="additionsBelongTogether">The additions came together, so a text has all of them or none.</param>
    /// <param name="omittedDefaults">Members that are left out while they are 0 or false. They need an addition too.</param>
    /// <param name="texts">Members whose limit isn't the format's.</param>
    public static StrictRecord Of<T>(
        string members, string additions = "{}", bool additionsBelongTogether = false, bool isRequired = false, string[]? omittedDefaults = null,
        StrictText[]? texts = null) =>
        new(typeof(T), members, additions, additionsBelongTogether, omittedDefaults ?? [], texts ?? []) { IsRequired = isRequired };

    /// <exception cref="InvalidOperationException">The record has no such field.</exception>
    public FieldInfo[] FindFields(string error) => Array.ConvertAll(
        members.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries),
        name => Type.GetField(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            ?? throw new InvalidOperationException(error.Replace("{0}", Type.Name, StringComparison.Ordinal) + name));

    public StrictText? LimitOf(FieldInfo field) => Array.Find(texts, text => text.Member == field.Name);

    public bool IsOmitted(FieldInfo field, object? value) => value is 0 or 0L or false && omittedDefaults.Contains(field.Name);

    /// <summary>Adds the additions that a text lacks.</summary>
    public void Complete(JObject document)
    {
        var missing = MissingIn(document);
        if (!additionsBelongTogether || missing.Count == additions.Count)
            missing.ForEach(document.Add);
    }

    public List<JProperty> MissingIn(JObject document) => [.. additions.Properties().Where(member => !document.ContainsKey(member.Name))];
}

/// <summary>The limit of one text member.</summary>
/// <param name="CanBeBlank">It can be null too.</param>
/// <param name="Error">The message if the text breaks the limit.</param>
sealed record StrictText(string Member, int MaxLength, bool CanBeBlank, string Error);
