using Newtonsoft.Json;

namespace Engine;

/// <summary>Reads the text of hand-edited files, in which null and a name that occurs twice are mistakes.</summary>
sealed class AuthoredJsonReader(string text) : JsonTextReader(new StringReader(text))
{
    /// <summary>Those of the objects around the reader's place.</summary>
    readonly Stack<HashSet<string>> names = new();

    public override bool Read()
    {
        var isRead = base.Read();
        Check();
        return isRead;
    }

    /// <summary>The library reads lists of texts with this.</summary>
    public override string? ReadAsString()
    {
        var value = base.ReadAsString();
        Check();
        return value;
    }

    void Check()
    {
        switch (TokenType)
        {
            case JsonToken.StartObject: names.Push([]); break;
            case JsonToken.EndObject: names.Pop(); break;
            case JsonToken.PropertyName when !names.Peek().Add((string)Value!): throw new JsonReaderException($"'{Path}' occurs twice.");
            case JsonToken.Null: throw new JsonReaderException($"'{Path}' is null; leave it out instead.");
            default: break;
        }
    }
}
