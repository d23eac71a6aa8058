/*
 * Carries one report about a monetization element. The two factory methods fix the action text and
 * pass everything to the constructor, which checks the name and the location. An impression has no
 * UI type, while a click must have one other than none.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>An impression of, or a click on, something that costs money or pays for an ad.</summary>
public sealed class MonetizationUIInteractionEventParameters
{
    public const string DataEventName = "ui_interaction";
    public const string TelemetryEventName = "UIInteractionMonetization_ES";

    public MonetizationUIInteractionEventParameters(
        string uiAction, string uiName, string uiLocation, string? uiType, IReadOnlyDictionary<string, object>? additionalData)
    {
        // Null, empty and blank texts are refused alike, so a report can't be created without
        // saying what was shown and where.
        if (string.IsNullOrWhiteSpace(uiName))
            throw new ArgumentException("Monetization UI name can not be empty.", nameof(uiName));
        if (string.IsNullOrWhiteSpace(uiLocation))
            throw new ArgumentException("Monetization UI location can not be empty.", nameof(uiLocation));

        (UIAction, UIName, UILocation, UIType) = (uiAction, uiName, uiLocation, uiType);
        // A copy, so entries added here later don't reach the caller's dictionary; null stays
        // null.
        AdditionalData = additionalData?.ToDictionary();
    }

    public string UIAction { get; set; }

    public string UIName { get; set; }

    public string UILocation { get; set; }

    public string? UIType { get; set; }

    public EventData? AdditionalData { get; set; }

    public string? VrelOfferWindow { get; set; }

    public static MonetizationUIInteractionEventParameters CreateImpression(
        string uiName, string uiLocation, IReadOnlyDictionary<string, object>? additionalData = null) =>
        new("impression", uiName, uiLocation, null, additionalData);

    /// <summary>
    /// The name of the enum member is what gets reported, so renaming a member changes the data.
    /// </summary>
    public static MonetizationUIInteractionEventParameters CreateClick(
        string uiName, string uiLocation, MonetizationUIType uiType, IReadOnlyDictionary<string, object>? additionalData = null) =>
        uiType == MonetizationUIType.none
            ? throw new ArgumentException("Click event requires a monetization UI type.", nameof(uiType))
            : new("click", uiName, uiLocation, uiType.ToString(), additionalData);
}
