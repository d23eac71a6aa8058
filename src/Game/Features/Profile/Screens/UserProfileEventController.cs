/*
 * Collects the player's name, avatar, gender and frame into one custom event and logs the same
 * values. The numbers come from the live variables, not from the save, so the edit popup calls
 * this after it has copied them there.
 */
using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports the saved profile to analytics.</summary>
public static class UserProfileEventController
{
    public static void SendSavedProfileData()
    {
        // Without this instance there is no base data to add to, so nothing is sent or logged.
        if (EventFunctions.Instance is null)
            return;

        var (name, identity) = (ProfileUserDataVariableService.UserName.Value, ProfileUserDataVariableService.Identity);
        var gender = UserProfileAssetHolder.Current.avatarAssets.GetGenderByIndex(identity.avatarIndex);
        var data = EventFunctions.Instance.AddFixedEvents([]);
        data["SetNickname"] = name;
        // The invariant culture keeps the text of a number the same in every device language.
        data["SelectedAvatar"] = identity.avatarIndex.ToString(CultureInfo.InvariantCulture);
        data["AvatarGender"] = gender.ToString();
        data["SelectedFrame"] = identity.frameIndex.ToString(CultureInfo.InvariantCulture);
        EventManager.Instance?.SendCustomEvent("Profile_ES", data, sendVrel: true);
        Log.Info($"[Profile_ES] Nickname: {name} | AvatarID: {identity.avatarIndex} | Gender: {gender} | FrameID: {identity.frameIndex}");
    }
}
