using System.Collections;
using Newtonsoft.Json.Serialization;

namespace Services;

/// <summary>Writes event parameters, which can be of any type, alike in every build: see <see cref="JsonShapes"/>.</summary>
sealed class AnalyticsContracts : DefaultContractResolver
{
    // The library would make generic types for the elements of a collection; writing needs none.
    protected override JsonArrayContract CreateArrayContract(Type type) => base.CreateArrayContract(typeof(IEnumerable));

    protected override JsonDictionaryContract CreateDictionaryContract(Type type) =>
        base.CreateDictionaryContract(type.IsAssignableTo(typeof(IDictionary)) ? typeof(IDictionary) : type);

    protected override JsonObjectContract CreateObjectContract(Type type)
    {
        // Reported and not thrown, so that an event can't interrupt what it tells of.
        if (!JsonShapes.KeepsMembers(type))
            Log.Error($"The published game writes an analytics parameter of {type} without its members");

        return base.CreateObjectContract(type);
    }
}
