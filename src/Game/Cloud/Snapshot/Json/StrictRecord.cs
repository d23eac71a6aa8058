using System.Reflection;
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The members of one record type that a <see cref="StrictJson"/> reads and writes, in the order of the text.</summary>
sealed class StrictRecord
{
    const char Optional = '?';

    readonly string[] members;
    readonly string[] optionalMembers;
    readonly JObject additions;
    readonly bool additionsBelongTogether;
    readonly StrictText[] texts;

    StrictRecord(Type type, string members, string additions, bool additionsBelongTogether, StrictText[] texts)
    {
        var names = members.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        (Type, this.members, this.additions) = (type, Array.ConvertAll(names, static name => name.TrimEnd(Optional)), JObject.Parse(additions));
        (this.additionsBelongTogether, this.texts) = (additionsBelongTogether, texts);
        optionalMembers = [.. names.Where(static name => name.EndsWith(Optional)).Select(static name => name.TrimEnd(Optional))];
        foreach (var name in optionalMembers)
            this.additions.Add(name, FindField(name)?.FieldType == typeof(bool) ? new JValue(false) : new JValue(0));
    }

    public Type Type { get; }

    /// <summary>The record can't be null, neither as a member nor in a list.</summary>
    public bool IsRequired { get; private init; }

    /// <param name="members">
    /// The names of fields, public or not, with white space between. Numbers and flags that came after the first release end in "?": a text
    /// leaves them out while they are 0 or false.
    /// </param>
    /// <param name="additions">
    /// Other members that came after the first release, as a JSON object. A text without them is read with these values, and is rewritten
    /// without them.
    /// </param>
    /// <param name="additionsBelongTogether">The additions came together, so a text has all of them or none.</param>
    /// <param name="texts">Members whose limit isn't the format's.</param>
    public static StrictRecord Of<T>(
        string members, string additions = "{}", bool additionsBelongTogether = false, bool isRequired = false, StrictText[]? texts = null) =>
        new(typeof(T), members, additions, additionsBelongTogether, texts ?? []) { IsRequired = isRequired };

    /// <exception cref="InvalidOperationException">The record has no such field.</exception>
    public FieldInfo[] FindFields(string error) => Array.ConvertAll(
        members, name => FindField(name) ?? throw new InvalidOperationException(error.Replace("{0}", Type.Name, StringComparison.Ordinal) + name));

    public StrictText? LimitOf(FieldInfo field) => Array.Find(texts, text => text.Member == field.Name);

    public bool IsOmitted(FieldInfo field, object? value) => value is 0 or 0L or false && optionalMembers.Contains(field.Name);

    /// <summary>Adds the additions that a text lacks.</summary>
    public void Complete(JObject document)
    {
        var missing = MissingIn(document);
        if (!additionsBelongTogether || missing.Count == additions.Count)
            missing.ForEach(document.Add);
    }

    public List<JProperty> MissingIn(JObject document) => [.. additions.Properties().Where(member => !document.ContainsKey(member.Name))];

    FieldInfo? FindField(string name) => Type.GetField(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
}

/// <summary>The limit of one text member.</summary>
/// <param name="CanBeBlank">It can be null too.</param>
/// <param name="Error">The message if the text breaks the limit.</param>
sealed record StrictText(string Member, int MaxLength, bool CanBeBlank, string Error);
