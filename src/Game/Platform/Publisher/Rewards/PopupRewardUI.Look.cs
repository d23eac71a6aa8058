/*
 * Builds the popup with an empty row, which AddRewardItem fills, and a collect button that calls
 * ClosePopup.
 */
namespace VrelStudios.Ruvar.Core.UICommons;

partial class PopupRewardUI
{
    SceneObject items;

    protected override void BuildLook()
    {
        var popup = Kit.Popup(this, Texts.Get("PublisherRewards_Title"), closes: false);
        items = Kit.Row(popup.Content);
        Kit.Button(popup.Content, Texts.Get("System_Collect")).Clicked = ClosePopup;
    }
}
