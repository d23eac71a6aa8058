using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Engine;

/// <summary>Tells the JSON library which members a record has and how the game reads them.</summary>
sealed class JsonContracts : DefaultContractResolver
{
    protected override JsonContract CreateContract(Type type)
    {
        JsonShapes.Require(type);
        return base.CreateContract(type);
    }

    protected override List<MemberInfo> GetSerializableMembers(Type type)
    {
        var members = new List<MemberInfo>();
        for (var level = type; level is not null; level = level.BaseType)
            members.InsertRange(0, level.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly));

        if (members.Count == 0 && type.GetProperties().Length > 0)
            throw new JsonSerializationException($"{type} has properties only; JSON records are made of public fields.");

        return members;
    }

    protected override JsonObjectContract CreateObjectContract(Type type)
    {
        var contract = base.CreateObjectContract(type);
        contract.Converter ??= new JsonRecordReader();
        return contract;
    }

    protected override JsonDictionaryContract CreateDictionaryContract(Type type)
    {
        var contract = base.CreateDictionaryContract(type);
        if (contract.DictionaryKeyType is { IsEnum: true } keys)
            contract.DictionaryKeyResolver = name => Enum.Format(keys, Enum.Parse(keys, name), "D");

        return contract;
    }

    // Plain reflection: compiled accessors would cost more at start than they ever save on records read once.
    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new ReflectionValueProvider(member);
}
