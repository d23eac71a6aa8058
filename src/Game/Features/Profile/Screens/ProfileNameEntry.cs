using Scripts.Utility;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The name field of the profile popups, and the checks that a typed name must pass.</summary>
public static class ProfileNameEntry
{
    const int MaxNameLength = 14;

    public static CandyField AddField(SceneObject parent, float width, float height)
    {
        var field = Kit.Field(parent, Texts.Get("UserProfile_NameHint"), width, height);
        (field.Filter, field.LengthLimit) = (InputTextUtility.ValidateChar, MaxNameLength);
        field.Label.ReadsTags = false;
        field.Label.Style = new TextStyle("name", height / 2, Palette.Ink);
        Kit.Picture(field, new IconArt(Icon.Pencil, 0.66f * height)).CentredAt(width - 0.6f * height, 0.48f * height);

        // A long name scrolls before it reaches the pencil.
        var pencilRoom = 0.75f * height;
        var textWindow = field.Label.Object.Parent!.Transform;
        textWindow.SizeDelta -= new Vector2(pencilRoom, 0);
        textWindow.AnchoredPosition -= new Vector2(pencilRoom / 2, 0);
        return field;
    }

    /// <summary>Makes it the player's name, unless it has forbidden characters or words.</summary>
    public static bool TryApply(string name)
    {
        if (!InputTextUtility.IsValidName(name) || !UsernameBadWordsDatabase.Current.IsValid(name))
            return false;

        ProfileUserDataVariableService.UserName.Value = name;
        GlobalVariables.GameData?.UserName = name;
        SaveLoadController.Instance?.RequestGameDataSave();
        return true;
    }
}
